/*
 * Turns the ids in the route into shifts and sets up the providers around the steps. The wizard
 * provider is the outer one: if no shift can be used it shows an error in place of everything
 * inside it.
 */
import { usePageRoute } from '@/core/routes/pageRoute'
import { Page } from '@/shell/page/Page'
import { CreateShiftAlertProvider } from './CreateShiftAlertProvider'
import { ShiftAlertMessageProvider } from './ShiftAlertMessageProvider'
import { ShiftAlertSteps } from './ShiftAlertSteps'
import { useShiftsToFill } from './useShiftsToFill'

/** Calls workers for the shifts in the address. */
export function CreateShiftAlertPage() {
  const shifts = useShiftsToFill(usePageRoute()?.match.params.ids ?? '')
  return (
    <Page type="Form" scroll={false}>
      <CreateShiftAlertProvider shifts={shifts}>
        <ShiftAlertMessageProvider>
          <ShiftAlertSteps />
        </ShiftAlertMessageProvider>
      </CreateShiftAlertProvider>
    </Page>
  )
}
