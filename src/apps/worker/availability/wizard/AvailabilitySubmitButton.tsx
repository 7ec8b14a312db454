import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useAction } from '@/ui/actions/useAction'
import { Button } from '@/ui/buttons/Button'
import { LoadingOverlay } from '@/ui/primitives/LoadingOverlay'
import { toUpdateData } from './answers'
import { useAvailabilityUpdate } from './context'

/** Sends all answers at once; what can't be sent stays, to be tried again. */
export function AvailabilitySubmitButton({ disabled }: { disabled: boolean }) {
  const { t } = useI18n('modules.availability.update')
  const { worker, request, dates, answers, setIsSubmitted } = useAvailabilityUpdate()
  const update = useServerAction({
    action: 'update_worker_availability',
    sync: false,
    toastMessage: false,
    redirectTo: null,
    onSuccess: () => setIsSubmitted(true),
  })
  const { eventHandlers, isExecuting } = useAction({
    action: {
      onAction: () =>
        update(
          toUpdateData({
            worker_id: worker.id,
            availability_request_id: request?.id ?? null,
            dates,
            answers,
          }),
        ),
    },
  })
  return (
    <>
      <Button
        size="large"
        rightIcon="arrow-right"
        label={t('submit')}
        disabled={disabled}
        {...eventHandlers}
      />
      {isExecuting && <LoadingOverlay delay={0.3} message={t('saving')} />}
    </>
  )
}
