/*
 * Lists the alerts of the shifts on the board and offers a button to create one for those same
 * shifts. The button goes through leaveFor of the board, with the shifts worked into the route,
 * instead of being a plain link.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ShiftAlertsList } from '../alerts/ShiftAlertsList'
import { usePlanning } from '../board/planningContext'
import { useLeaveBoard } from '../selection/useLeaveBoard'
import { PlanningPanel } from './PlanningPanel'

/** The calls for help that went out for the board's shifts. */
export function PlanningCommunicationPanel() {
  const { t, word } = useI18n('modules.planning.panels.communication')
  const { shifts } = usePlanning()
  const { leaveFor } = useLeaveBoard()
  // Without shifts the button is disabled, as there would be nothing to create an alert for.
  return (
    <PlanningPanel title={t('shift-alerts.title')} icon="messages">
      <ShiftAlertsList shifts={shifts} margin={0} />
      <Button
        plain
        icon={modelIcons.shiftAlert.icon}
        label={word('create-shift-alert')}
        disabled={!shifts.length}
        onClick={() => void leaveFor(staffRoutes.shifts.alerts.create(shifts))}
      />
    </PlanningPanel>
  )
}
