import { useSelection } from '../table/useSelection'
import { selectionBarHeight } from './selectionAction'

/** Keeps the foot of what stands above it in view while the bar of the selection shows. */
export const SelectionBarRoom = () =>
  useSelection().selection.length > 0 && (
    <div data-selection-room style={{ flex: 'none', height: selectionBarHeight }} />
  )
