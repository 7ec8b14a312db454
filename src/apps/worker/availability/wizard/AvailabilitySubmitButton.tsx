/*
 * Sends the answers for all dates in one server action and marks the update as submitted once that
 * succeeds. Before sending, it waits for earlier edits and compares what was there at the press
 * with what is there afterwards. If the two differ, an error is thrown in place of sending.
 */
import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useServerAction } from '@/core/actions/useServerAction'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import { useI18n } from '@/core/i18n/useI18n'
import { useAction } from '@/ui/actions/useAction'
import { Button } from '@/ui/buttons/Button'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { type AvailabilityAnswers, leaveToCalendar, toUpdateData } from './answers'
import { useAvailabilityUpdate } from './context'

/** Sends all answers at once; what can't be sent stays, to be tried again. */
export function AvailabilitySubmitButton({ disabled }: { disabled: boolean }) {
  const { t } = useI18n('modules.availability.update')
  const { worker, request, dates, answers, readAnswers, setIsSubmitted } = useAvailabilityUpdate()
  const owner = useOwnerKey()
  const findEarlierEdits = useEarlierEdits()
  const update = useServerAction({
    action: 'update_worker_availability',
    sync: false,
    toastMessage: false,
    redirectTo: null,
    // Marking the update as submitted makes the wizard show its thanks instead of the dates, which
    // takes this button off the page.
    onSuccess: () => {
      leaveToCalendar(owner, worker.id, dates)
      setIsSubmitted(true)
    },
  })
  // the action itself runs on while its error is read
  const [isSending, setIsSending] = useState(false)

  async function send() {
    // Used before and after the wait alike, so the comparison covers just what would be sent and
    // no other details of the answers.
    const build = (given: AvailabilityAnswers) =>
      toUpdateData({
        worker_id: worker.id,
        availability_request_id: request?.id ?? null,
        dates,
        answers: given,
      })
    // These are the answers of the render in which the button was pressed. They don't change
    // during the wait, which is why readAnswers is needed for the later ones.
    const data = build(answers)
    setIsSending(true)
    try {
      await findEarlierEdits()
      // nobody has looked at what the calendar says now
      if (!isEqual(build(readAnswers()), data)) throw new UnsentWrite(t('changed-meanwhile'))
      await update(data)
    } finally {
      // Also runs when the check or the update throws, so the overlay doesn't stay over the error.
      setIsSending(false)
    }
  }

  const { eventHandlers } = useAction({ action: { onAction: send } })
  return (
    <>
      <Button
        size="large"
        rightIcon="arrow-right"
        label={t('submit')}
        disabled={disabled}
        {...eventHandlers}
      />
      {isSending && <LoadingOverlay delay={0.3} message={t('saving')} />}
    </>
  )
}
