/*
 * Renders the buttons under a surcharge form: submit, worded for adding or changing, and delete
 * for a surcharge that already exists. The caller names the bundle with the texts, which must have
 * buttons.add, buttons.edit and buttons.delete.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { FormActions } from '@/ui/forms/FormActions'

interface SurchargeFormActionsProps {
  /** Where the buttons' texts stand. */
  texts: string
  isNew: boolean
  onDelete?: () => void
}

/** Adds or changes a surcharge, or takes it away. */
export function SurchargeFormActions({ texts, isNew, onDelete }: SurchargeFormActionsProps) {
  const t = useBundleTranslator(texts)
  return (
    <FormActions
      submit={
        isNew
          ? { icon: 'plus-circle', label: t('buttons.add') }
          : { icon: 'pencil', label: t('buttons.edit') }
      }
    >
      {!isNew && (
        <Button plain variant="danger" icon="trash" label={t('buttons.delete')} onClick={onDelete} />
      )}
    </FormActions>
  )
}
