import { useMemo, useState } from 'react'
import { ShiftListItems } from '@/blocks/shifts/summaries/ShiftListItems'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useTenantLocales } from '@/core/tenant/useTenantLocales'
import type { CreateShiftAlertRequest } from '@/domain/actions/shiftAlerts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { buildShiftAlertMessage } from './buildShiftAlertMessage'
import { MissingRecipients } from './MissingRecipients'
import { ShiftAlertWorkerList } from './ShiftAlertWorkerList'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'
import { useSelectedAlertWorkers } from './useSelectedAlertWorkers'

/** In pixels. */
const listHeight = 400

/** What the recipients read, and the button that sends it. */
export function ShiftAlertMessageStep() {
  const { t, word } = useI18n('modules.shift-alerts.create.message')
  const { shifts } = useSelectedAlertShifts()
  const listedWorkers = useSelectedAlertWorkers()
  // once they are called they leave the list, just before this page makes place for the alert's
  const [calledWorkers, setCalledWorkers] = useState<typeof listedWorkers>()
  const workers = calledWorkers ?? listedWorkers
  const locales = useTenantLocales()
  const isSmall = useIsTouchOrSmallScreen()
  const initialData = useMemo(() => ({ message: buildShiftAlertMessage(shifts, locales) }), [shifts, locales])
  const [numberOfShifts] = useState(shifts.length)
  const numberOfMissingShifts = numberOfShifts - shifts.length
  const sendAlert = useServerAction({
    action: 'create_shift_alert',
    // those who are listed now: someone may have responded, or a shift been booked, since they were chosen
    prepareData: ({ message }: Pick<CreateShiftAlertRequest, 'message'>) => ({
      worker_ids: workers.map(({ id }) => id),
      shift_ids: shifts.map(({ id }) => id),
      message,
    }),
    deserialize: true,
    toastMessage: t('sent'),
    redirectTo: ({ records: [alert] }) => alert && staffRoutes.shifts.alerts.show(alert.id),
  })
  const form = useForm<Pick<CreateShiftAlertRequest, 'message'>>({
    initialData,
    onSubmit: async (data) => {
      setCalledWorkers(workers)
      try {
        await sendAlert(data)
      } catch (error) {
        setCalledWorkers(undefined)
        throw error
      }
    },
  })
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
        {!calledWorkers && <MissingRecipients />}
        <TranslatableField name="message">
          <TextArea />
        </TranslatableField>
        {!isSmall && (
          <FieldRow>
            <FormSection sub icon="calendar" title={`${word('shifts')} (${shifts.length})`}>
              <ShiftListItems shifts={shifts} maxHeight={listHeight} />
            </FormSection>
            <FormSection sub icon={modelIcons.worker.icon} title={`${word('workers')} (${workers.length})`}>
              <ShiftAlertWorkerList workers={workers} showAvatars maxHeight={listHeight} />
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
