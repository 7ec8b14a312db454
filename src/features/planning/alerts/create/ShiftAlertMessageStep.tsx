/*
 * Shows the form in which the message is edited and sent, with the chosen shifts and workers
 * listed below it on larger screens. Form, shifts and workers come from useShiftAlertMessage: its
 * provider holds the text and does the sending, so the text survives when this step is unmounted.
 * Submitting is blocked as soon as either the shifts or the workers run out.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { ShiftListItems } from '@/blocks/shifts/summaries/ShiftListItems'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { useI18n } from '@/core/i18n/useI18n'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useShiftAlertMessage } from './alertMessage'
import { MissingRecipients } from './MissingRecipients'
import { ShiftAlertWorkerList } from './ShiftAlertWorkerList'

/** In pixels. */
const listHeight = 400

/** What the recipients read, and the button that sends it. */
export function ShiftAlertMessageStep() {
  const { t, word } = useI18n('modules.shift-alerts.create.message')
  // While isCalling is true, workers is the list as it was at the moment of sending, so the
  // numbers shown don't drop when those workers leave the candidates.
  const { form, shifts, workers, isCalling } = useShiftAlertMessage()
  // they may have left the list because they were called after all
  const mayBeCalled = useAtomValue(form.atoms.submitErrorAtom) instanceof UnansweredWrite
  const isSmall = useIsTouchOrSmallScreen()
  // useState keeps the number from the first render, while shifts may shrink afterwards. Opened
  // with 5 shifts of which 3 are left, the step warns about 2. The count starts afresh each time
  // the step is mounted, and a negative difference shows nothing.
  const [numberOfShifts] = useState(shifts.length)
  const numberOfMissingShifts = numberOfShifts - shifts.length
  return (
    <Form form={form}>
      <FormSection transparent>
        {numberOfMissingShifts > 0 && (
          <Callout
            variant="warning"
            icon="exclamation-triangle"
            message={t('missing-shifts', { count: numberOfMissingShifts })}
            padding={2}
          />
        )}
        {!isCalling && !mayBeCalled && <MissingRecipients />}
        <TranslatableField name="message">
          <TextArea />
        </TranslatableField>
        {!isSmall && (
          <FieldRow>
            <FormSection sub icon="calendar" title={`${word('shifts')} (${shifts.length})`}>
              <ShiftListItems shifts={shifts} maxHeight={listHeight} />
            </FormSection>
            <FormSection sub icon={modelIcons.worker.icon} title={`${word('workers')} (${workers.length})`}>
              <ShiftAlertWorkerList workers={workers} showAvatars maxHeight={listHeight} virtualize />
            </FormSection>
          </FieldRow>
        )}
      </FormSection>
      <FormActions
        submit={{
          icon: modelIcons.shiftAlert.icon,
          label: t('submit', { count: workers.length }),
          disabled: !workers.length || !shifts.length,
        }}
      />
    </Form>
  )
}
