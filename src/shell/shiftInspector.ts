import { createContext, useContext } from 'react'
import type { RecordId } from '@/domain/records/values'

export interface ShiftInspector {
  /** Opens the shifts over the page; gives whether one was changed, once they are closed. */
  showInspector: (shiftIds: RecordId | readonly RecordId[]) => Promise<boolean>
}

export const ShiftInspectorContext = createContext<ShiftInspector | null>(null)

/** The window with all there is to know about a shift; null where the app has none. */
export const useShiftInspectorDialog = (): ShiftInspector | null => useContext(ShiftInspectorContext)
