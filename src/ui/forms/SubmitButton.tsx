/*
 * Draws a submit button that follows the state of the enclosing form, and throws where there is
 * none.
 */
import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { Button, type ButtonProps } from '../buttons/Button'
import { useEnclosingForm } from './engine/context'

/** Sends the form around it. */
export function SubmitButton({ disabled, ...props }: ButtonProps) {
  const { atoms } = useEnclosingForm('SubmitButton')
  const isDone = useAtomValue(atoms.laterChangesAtom)?.canBeSaved === false
  const { t } = useI18n('components.form.actions')
  const isSubmitting = useAtomValue(atoms.isSubmittingAtom)
  // Callers may override the props above the spread, but their disabled is only added to the
  // form's own reasons.
  return (
    <Button
      type="submit"
      variant="primary"
      label={t('submit')}
      isLoading={isSubmitting}
      {...props}
      disabled={disabled || isSubmitting || isDone}
    />
  )
}
