import type { EnumDefinition } from '@/core/enums/registry'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'

/** What a method is called, and what does its work. */
export const TitleAndAdapterSection = ({ adapters }: { adapters: EnumDefinition }) => (
  <FormSection>
    <FormField name="title">
      <TextInput />
    </FormField>
    <FormField name="adapter">
      <EnumSelect enumeration={adapters} />
    </FormField>
  </FormSection>
)
