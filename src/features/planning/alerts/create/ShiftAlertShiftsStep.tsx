/*
 * Lets staff tick the shifts that the alert is for. The list's selection goes through
 * AtomSelectionProvider into the wizard's selectedShiftIds atom, with the ids of the listed shifts
 * as the allowed keys. The footer reads the resulting selection to decide whether staff may
 * continue.
 */
import { SimpleShiftList } from '@/blocks/shifts/summaries/SimpleShiftList'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { AtomSelectionProvider } from './AtomSelectionProvider'
import { useCreateShiftAlert } from './alertWizard'
import { ShiftAlertStepFooter } from './ShiftAlertStepFooter'

/**
 * Defined outside the component so that the list gets the same array on every render.
 */
const hideAttributes = ['worker_id']

export function ShiftAlertShiftsStep() {
  const t = useBundleTranslator('modules.shift-alerts.create.shifts')
  const { shifts, hiddenCount, atoms } = useCreateShiftAlert()
  return (
    <Panel padding={3} gap={3} footer={<ShiftAlertStepFooter />}>
      <Markdown source={t('intro')} />
      {hiddenCount > 0 && (
        <Callout icon="info-circle" message={t('not-listed', { count: hiddenCount })} padding={2} />
      )}
      <AtomSelectionProvider atom={atoms.selectedShiftIds} allowedKeys={shifts.map(({ id }) => id)}>
        <SimpleShiftList shifts={shifts} groupBy="LocationAndRole" hideAttributes={hideAttributes} />
      </AtomSelectionProvider>
    </Panel>
  )
}
