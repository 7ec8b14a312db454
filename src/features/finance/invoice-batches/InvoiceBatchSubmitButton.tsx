/*
 * Submits the batch and tells in its label how many shifts and fees are selected. Both counts come
 * from the form fields, so the label follows each tick.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Says how much of what is proposed goes onto invoices. */
export function InvoiceBatchSubmitButton() {
  const { t } = useI18n('components.invoices.create-batch-form.submit')
  // A field without a value counts as an empty list, so its length is 0.
  const [{ length: shifts } = []] = useFieldValue<RecordId[] | undefined>('shift_ids')
  const [{ length: fees } = []] = useFieldValue<RecordId[] | undefined>('fee_ids')
  const isEmpty = !shifts && !fees

  // The order matters: after the first two checks exactly one of the counts is above zero.
  function describe() {
    if (shifts && fees) return t('both', { shifts, fees })
    if (isEmpty) return t('no-selection')
    return shifts ? t('shifts', { count: shifts }) : t('fees', { count: fees })
  }

  // `disabled` is passed only for an empty selection; otherwise the prop is absent and the button
  // decides for itself.
  return (
    <SubmitButton
      icon={modelIcons.invoiceBatch.icon}
      label={describe()}
      {...(isEmpty && { disabled: true })}
    />
  )
}
