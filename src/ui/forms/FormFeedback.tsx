import { useAtomValue } from 'jotai'
import { useEffect, useMemo, useRef } from 'react'
import { isAuthenticationError } from '@/core/api/errors'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { Callout } from '../primitives/Callout'
import { ProgressBar } from '../windows/ProgressBar'
import { useEnclosingForm } from './engine/context'
import type { FieldErrors, FormAtoms } from './engine/form'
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
  const problems = useProblems(atoms)
  useErrorDialog(submitError, doNotShowErrorModal)
  return (
    <>
      {(isSubmitting || isBusy) && <ProgressBar position="bottom" />}
      {Boolean(submitError) && <Callout error={submitError} />}
      {Object.keys(problems).length > 0 && (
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

/** The problems of the fields, and those of no field: without them a refused submit would say nothing. */
function useProblems({ validationErrorsSelector, otherErrorsAtom }: FormAtoms): FieldErrors {
  const { attr } = useI18n()
  const fieldErrors = useAtomValue(validationErrorsSelector)
  const otherErrors = useAtomValue(otherErrorsAtom)
  return useMemo(() => {
    const labelled = Object.entries(otherErrors).map(([path, errors]) => {
      const label = attr(path.split('.').at(-1) ?? '', { defaultValue: '' })
      return [path, errors.map((error) => ({ label, ...error }))]
    })
    return { ...fieldErrors, ...Object.fromEntries(labelled) }
  }, [fieldErrors, otherErrors, attr])
}

function useErrorDialog(submitError: unknown, isOff = false) {
  const feedback = useFeedback()
  const seen = useRef(submitError)
  useEffect(() => {
    if (seen.current === submitError) return
    seen.current = submitError
    if (!submitError || isOff || isAuthenticationError(submitError, 'InvalidCredentials')) return
    void feedback?.showError(submitError)
  }, [submitError, isOff, feedback])
}
