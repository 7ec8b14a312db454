/*
 * Draws one cell of the board, either as a selected cell with its price or as a single mark for
 * how worker and shift stand to each other. What getCellInfo finds feeds the mark, the colour and
 * the spoken label alike. Where several things hold at once, a fixed order picks the one to show,
 * and availability comes last.
 */
import { memo } from 'react'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { type PlanningShift, usePlanning } from '../board/planningContext'
import { getCellInfo, type PlanningCellInfo } from '../cell/cellInfo'
import { usePlanningCellSelection } from '../selection/usePlanningCellSelection'
import { getBlockMark } from './blockMark'
import type { CellColor } from './cellStyles'
import { PlanningSelectedCell } from './PlanningSelectedCell'
import { toCellId } from './toCellId'
import type { DescribeCell } from './useDescribeCell'

interface PlanningGridCellProps {
  gridId: string
  worker: PlanningWorker
  shift: PlanningShift
  /**
   * Counts from 0, while aria-colindex counts from 1.
   */
  column: number
  isOdd: boolean
  describeCell: DescribeCell
}

/** How a worker stands to a shift, at a glance. */
export const PlanningGridCell = memo(function PlanningGridCell({
  gridId,
  worker,
  shift,
  column,
  isOdd,
  describeCell,
}: PlanningGridCellProps) {
  const { columnWidth } = usePlanning().sections.shifts
  const selection = usePlanningCellSelection({ shiftId: shift.id, workerId: worker.id })
  const info = getCellInfo(worker, shift)
  const id = toCellId(gridId, worker, shift)
  // A selected cell is labelled by itself and its price: its own id brings in its aria-label, and
  // this id the content of the selected cell inside. Without a selection the aria-label stands
  // alone.
  const priceId = `${id}-price`
  return (
    // biome-ignore-start lint/a11y: the grid has the focus and points to its active cell
    <div
      id={id}
      className={isOdd ? 'cell odd' : 'cell'}
      role="gridcell"
      aria-colindex={column + 1}
      aria-selected={Boolean(selection)}
      aria-label={describeCell(worker, shift, info)}
      aria-labelledby={selection && `${id} ${priceId}`}
      style={{ width: columnWidth }}
    >
      {selection ? (
        <PlanningSelectedCell id={priceId} selection={selection} info={info} />
      ) : (
        <CellState info={info} />
      )}
    </div>
    // biome-ignore-end lint/a11y: as above
  )
})

/** The first that applies says most. */
function CellState({ info }: { info: PlanningCellInfo }) {
  // A worker who answered and is also blocked gets only the block mark here; the badges in the
  // details show both.
  const { isBlocked, optation, cancelledOptation } = info
  const { icon } = modelIcons.optation
  if (isBlocked) return <CellMarker {...getBlockMark(isBlocked)} isTransparent />
  // Has to come before the plain answer, which would otherwise hide that the shift has changed
  // since.
  if (optation?.shift_changed_after_optation) {
    return <CellMarker icon="message-exclamation" color="attention" />
  }
  if (optation) return <CellMarker icon={icon} color="secondary" />
  if (cancelledOptation) return <CellMarker icon={icon} color="muted" isTransparent />
  // Reached only without a block or an answer, so availability never competes with those marks.
  return <AvailabilityMark info={info} />
}

interface CellMarkerProps {
  icon: IconName
  color: CellColor
  isTransparent?: boolean
}

/**
 * A transparent marker is used for blocks and cancelled answers, a full one for answers that still
 * stand.
 */
const CellMarker = ({ icon, color, isTransparent }: CellMarkerProps) => (
  <div className={`marker ${color} ${isTransparent ? 'transparent' : ''}`}>
    {/* most cells of a large board have a dash, and text is quicker to draw */}
    {icon === 'dash' ? '–' : <IconGlyph icon={icon} />}
  </div>
)

/**
 * Only cells that get this far read the setting for partial availability, so a change of it leaves
 * the other marks alone.
 */
function AvailabilityMark({ info }: { info: PlanningCellInfo }) {
  const showsPartly = usePlainAtomValue(usePlanning().atoms.showPartialAvailabilityAtom)
  const color = getAvailabilityColor(info, showsPartly)
  return color && <div className={`availability ${color}`} />
}

/**
 * Fully available wins over unavailable, and that over partly. Someone partly available is a
 * warning while the setting is on and counts as unavailable when it is off. With no flag set the
 * result is undefined, and the cell stays empty.
 */
function getAvailabilityColor(info: PlanningCellInfo, showsPartly: boolean): CellColor | undefined {
  if (info.isAvailable) return 'success'
  if (info.isUnavailable) return 'danger'
  if (info.isPartlyAvailable) return showsPartly ? 'warning' : 'danger'
}
