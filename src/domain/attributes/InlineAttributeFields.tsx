/*
 * Lays out the attributes that useFormAttributes yields as compact labelled fields. The tree is
 * flattened, so group titles do not appear, and each attribute that is not hidden gets the
 * AttributeInput for its type under its own name, within the name scope of the whole.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { AttributeInput } from './AttributeInput'
import { type FlatAttribute, flattenAttributes } from './definitions'
import { type FormAttributesInput, useFormAttributes } from './useFormAttributes'

interface InlineAttributeFieldsProps extends FormAttributesInput {
  /** Put before the names of the fields. */
  name?: string
}

/** Small fields for attributes, side by side in a row of a form. */
export function InlineAttributeFields({ name, ...input }: InlineAttributeFieldsProps) {
  // Flattening comes before the filter, which could not see hidden attributes inside groups
  // otherwise.
  const shown = flattenAttributes(useFormAttributes(input)).filter(({ isHidden }) => !isHidden)
  if (!shown.length) return null
  return (
    <FieldNameScope name={name}>
      {shown.map((attribute) => (
        <InlineAttributeField key={attribute.name} attribute={attribute} />
      ))}
    </FieldNameScope>
  )
}

/** In pixels. */
const inputWidths: { [type in FlatAttribute['type']]?: number } = { currency: 80, date: 140 }

function InlineAttributeField({ attribute }: { attribute: FlatAttribute }) {
  const { tt } = useI18n()
  const { name, label, type } = attribute
  // The label stands on the field itself, hence hideLabel on the input; types without a width of
  // their own get 120.
  return (
    <FormInlineField name={name} label={tt(label) || undefined} inputWidth={inputWidths[type] ?? 120}>
      <AttributeInput attribute={attribute} hideLabel />
    </FormInlineField>
  )
}
