/*
 * Shows the details of the cell at the planning cursor, or instructions while there is none. The
 * content keeps a height of at least 150 pixels, so the panels below move less when the two take
 * turns.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { PlanningCellDetails } from '../cell/PlanningCellDetails'
import { usePlanningCursorCell } from '../cell/usePlanningCursorCell'
import { PlanningPanel } from './PlanningPanel'

/** What there is to know about the cell under the pointer. */
export function PlanningCursorPanel() {
  const { t } = useI18n('modules.planning.panels.cursor')
  // Only tested for presence here: PlanningCellDetails gets no props.
  const { worker, shift } = usePlanningCursorCell()
  return (
    <PlanningPanel title={t('title')} icon="crosshairs" contentHeight={150}>
      {worker && shift ? <PlanningCellDetails /> : <NoContent message={t('instructions')} icon="mouse" />}
    </PlanningPanel>
  )
}
