/*
 * Shows one of two buttons, depending on whether the selector still finds a field to fill in.
 * Submitting runs in a fixed order: dates, settling, then the caller's own step.
 */
import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionButton } from '../../actions/ActionButton'
import type { Action } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { useSigning } from './context'
import { fillInDate } from './useAutoFillCurrentDateFields'

/** Leads the signer from field to field, and signs once all are filled in. */
export function SigningNextOrSubmitButton({ onSubmit }: { onSubmit: () => unknown }) {
  const { t } = useI18n('signing.actions')
  const { atoms, selectors, goToField, setFieldValue, settleFields } = useSigning()
  const fields = useAtomValue(atoms.fields)
  const nextField = useAtomValue(selectors.nextField)
  if (nextField) return <Button label={t('next')} onClick={() => goToField(nextField)} />

  const submit: Action = {
    key: 'submit',
    icon: 'signature',
    label: t('submit'),
    async onAction() {
      // Fields of other types and dates that are already today's are skipped; a refused date only
      // gives a warning.
      for (const field of fields) await fillInDate(field, setFieldValue)
      // If this rejects, onSubmit is not reached.
      await settleFields()
      await onSubmit()
    },
  }
  return <ActionButton action={submit} />
}
