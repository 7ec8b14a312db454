/*
 * Draws the inputs for a single fee inside a larger form. The section takes the given name and its
 * fields carry short names of their own, so one component can serve each row of a list. The value
 * input follows the chosen value type: it is absent while there is none, a number with a percent
 * sign for Percentage, and a currency input otherwise.
 */
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { FeeCategory, PayoutFeeUnit, PayoutFeeValueType, VatRate } from '@/domain/finance/enums'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'

/** One fee of a payout method; the name is its place in the form. */
export function PayoutFeeFields({ name }: { name: string }) {
  const nameValueType = useEnumLabel(PayoutFeeValueType)
  // Read outside the section that is rendered below, so the path is put together here: for the
  // name payout_fees.0 it ends in payout_fees.0.value_type.
  const valueType = useFormData<PayoutFeeValueType | null>(`${useFieldName(name)}.value_type`)
  return (
    <FormSection name={name} transparent padding={[0, 3]}>
      <FormField name="title">
        <TextInput />
      </FormField>
      <FormField name="unit">
        <EnumSelect enumeration={PayoutFeeUnit} showDescription />
      </FormField>
      <FormField name="value_type">
        <EnumSelect enumeration={PayoutFeeValueType} />
      </FormField>
      {valueType && (
        <FormField name="value" label={nameValueType(valueType)}>
          {valueType === 'Percentage' ? <NumberInput endLabel="%" /> : <CurrencyInput />}
        </FormField>
      )}
      <FormField name="invoice_method_id">
        <ResourceSelect resource="invoiceMethods" />
      </FormField>
      <FormField name="vat_rate">
        <EnumSelect enumeration={VatRate} />
      </FormField>
      <FormField name="fee_category">
        <EnumSelect enumeration={FeeCategory} />
      </FormField>
    </FormSection>
  )
}
