/*
 * Asks for a payment term of 7 to 100 days, without decimals, and for the payment texts of
 * invoices and credit invoices. The field names have no prefix, so the same fields fit in the
 * settings of platform invoices and of self-billing.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { FormField } from '@/ui/forms/FormField'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/** When an invoice has to be paid, and what it says about that. */
export function InvoiceTextFields() {
  // These translations belong to the invoice module, also when self-billing shows the fields.
  const { t, word } = useI18n('modules.invoice.dovrania.settings')
  return (
    <>
      <FormField name="due_after_days" label={t('due-after-days.label')}>
        <NumberInput min={7} max={100} precision={0} endLabel={word('days')} />
      </FormField>
      <FieldRow>
        <FormField
          name="invoice_instructions"
          label={t('invoice-instructions.label')}
          info={t('invoice-instructions.info')}
        >
          <TextArea rows={5} />
        </FormField>
        <FormField name="invoice_instructions_credit" label={t('invoice-instructions-credit.label')}>
          <TextArea rows={5} />
        </FormField>
      </FieldRow>
    </>
  )
}
