import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { AttributeFields } from './AttributeFields'
import { flattenAttributes } from './definitions'
import { type FormAttributesInput, useFormAttributes } from './useFormAttributes'

interface AttributeSectionProps extends FormAttributesInput, Omit<FormSectionProps, 'children'> {}

/** The part of a form for the attributes of a tenant's own; nothing when there are none. */
export function AttributeSection({ attributes, model, selection, ...section }: AttributeSectionProps) {
  const shown = useFormAttributes({ attributes, model, selection })
  if (flattenAttributes(shown).every(({ isHidden }) => isHidden)) return null
  return (
    <FormSection {...section}>
      <AttributeFields attributes={shown} />
    </FormSection>
  )
}
