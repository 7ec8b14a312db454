/*
 * Draws the inside of a selected cell: an icon for the kind of selection, the price figure that
 * the user has chosen to see, and a block icon if the worker is blocked. The colour warns of a
 * poor match even though the cell is selected. Rates are asked for per cell, so each cell shows
 * its own progress or error.
 */
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { leavesTo } from '@/ui/layout/leaveAnimation'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { usePlanning } from '../board/planningContext'
import type { PlanningCellInfo } from '../cell/cellInfo'
import { usePlanningCellRate } from '../rates/usePlanningCellRate'
import type { PlanningSelectionCell } from '../selection/selection'
import { getBlockMark } from './blockMark'
import { PlanningCellMetaData } from './cellMeta'
import type { CellColor } from './cellStyles'
import { usePlanningCellMeta } from './usePlanningCellMeta'

interface PlanningSelectedCellProps {
  /**
   * The grid cell names this id in its aria-labelledby, so what is shown here becomes part of its
   * label.
   */
  id: string
  selection: PlanningSelectionCell
  info: PlanningCellInfo
}

/** A chosen worker, with what the planner wants to know of the price. */
export function PlanningSelectedCell({ id, selection, info }: PlanningSelectedCellProps) {
  const icon = selection.isConceptBooking ? modelIcons.conceptBooking.icon : 'check'
  return (
    // one that becomes a concept booking comes in anew
    <div key={icon} id={id} ref={shrinks} className={`selected ${getSelectedColor(info)}`}>
      <IconGlyph icon={icon} size="lg" />
      <CellMeta selection={selection} />
      {info.isBlocked && (
        <span className="block">
          <IconGlyph icon={getBlockMark(info.isBlocked).icon} />
        </span>
      )}
    </div>
  )
}

/**
 * Made once, outside the component: a new ref function on each render would make React detach and
 * attach it every time.
 */
const shrinks = leavesTo({ opacity: 0, transform: 'scale(0.85)' }, 300)

/**
 * A block or unavailability outweighs partial availability. Without any of them the colour is
 * success, also when nothing is known of the worker's availability. The setting for partial
 * availability plays no part here.
 */
function getSelectedColor({ isBlocked, isUnavailable, isPartlyAvailable }: PlanningCellInfo): CellColor {
  if (isBlocked || isUnavailable) return 'danger'
  return isPartlyAvailable ? 'warning' : 'success'
}

function CellMeta({ selection }: { selection: PlanningSelectionCell }) {
  const rates = usePlanningCellRate(selection)
  const [choice] = usePlanningCellMeta()
  const { viewIsCompact } = usePlanning()
  // Without a choice of figure the cell shows neither progress nor an error of the rates.
  if (!choice) return null
  if (rates.state === 'Calculating') return <LoadingIndicator />
  if (rates.state === 'Error') {
    return <IconGlyph icon="exclamation-circle" color="danger" className="danger" />
  }
  // Progress and errors have returned above, so the rates are there to read from.
  const value = PlanningCellMetaData.enum[choice].getValue(rates)
  if (value === 0) return <EmptyValue color="body" />
  // A compact view leaves out the decimals, so 12.5 gets none there and two in the normal view.
  return formatCurrency(value, { precision: viewIsCompact ? 0 : 2 })
}
