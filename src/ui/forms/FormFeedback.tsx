import { useAtomValue } from 'jotai'
import { useEffect, useRef } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useIsHidden } from '../overlays/Hideable'
import { ProgressBar } from '../windows/ProgressBar'
import { useEnclosingForm } from './engine/context'
import type { FieldErrors, LaterChanges } from './engine/form'
import { useErrorDialog } from './useErrorDialog'
import { ValidationErrorList } from './validation/ValidationErrorList'

export interface FormFeedbackProps {
  isBusy?: boolean
  /** A failure shows in the form only. */
  doNotShowErrorModal?: boolean
}

/** How the form around it fares: that it is busy, and what went wrong. */
export function FormFeedback({ isBusy, doNotShowErrorModal }: FormFeedbackProps) {
  const { atoms } = useEnclosingForm('FormFeedback')
  const { t } = useI18n('components.form.feedback')
  const isSubmitting = useAtomValue(atoms.isSubmittingAtom)
  const submitError = useAtomValue(atoms.submitErrorAtom)
  const laterChanges = useAtomValue(atoms.laterChangesAtom)
  const fieldErrors: FieldErrors = Object.fromEntries(
    Object.entries(useAtomValue(atoms.validationErrorsSelector)).filter(([, [error]]) => !error?.isNotice),
  )
  const otherErrors = useAtomValue(atoms.otherErrorsAtom)
  // those of no field too: without them a refused submit would say nothing
  const problems = { ...fieldErrors, ...otherErrors }
  const isToldByFields = isFilled(fieldErrors) && !isFilled(otherErrors)
  // the fields of a page in another tab tell nobody
  const isSeen = !useIsHidden()
  useErrorDialog(submitError, doNotShowErrorModal || (isToldByFields && isSeen))
  return (
    <>
      {(isSubmitting || isBusy) && <ProgressBar position="bottom" />}
      {Boolean(submitError) && <Callout error={submitError} />}
      {laterChanges && <LaterChangesNotice {...laterChanges} />}
      {isFilled(problems) && (
        <Callout
          error
          variant="danger"
          icon="circle-exclamation"
          title={t('validation-errors')}
          message={<ValidationErrorList errors={problems} />}
        />
      )}
    </>
  )
}

/** Also as a toast: who is typing may be far from the foot of the form. */
function LaterChangesNotice({ canBeSaved, leave }: LaterChanges) {
  const { t } = useI18n('components.form.feedback.later-changes')
  const message = t(canBeSaved ? 'save' : 'take-along')
  const feedback = useFeedback()
  const isTold = useRef(false)
  useEffect(() => {
    if (isTold.current) return
    isTold.current = true
    feedback?.toast.warn(message)
  }, [feedback, message])
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      message={message}
      actions={[{ label: t('leave'), plain: true, onAction: leave }]}
    />
  )
}

const isFilled = (errors: FieldErrors) => Object.keys(errors).length > 0
