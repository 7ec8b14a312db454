/*
 * Renders the form fields for a person's name, email, password and phone number inside one
 * section. The field names match the keys of personalDetailsSchema, which holds the rules for the
 * values, so a renamed field has to change in both. Other props go to the section untouched.
 */
import { FormField } from '@/ui/forms/FormField'
import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/**
 * Email and password share a row, which is left out when neither is asked for. Both values of
 * includePassword other than false show the field; 'optional' only marks it so. The schema has its
 * own requirePassword, which must be set to agree.
 */
interface PersonalDetailsFieldsProps extends Omit<FormSectionProps, 'children'> {
  includeEmail?: boolean
  /** "optional" for someone who has one, which an empty field keeps. */
  includePassword?: boolean | 'optional'
}

/** A person's name, and how they sign in and are reached. */
export const PersonalDetailsFields = ({
  includeEmail,
  includePassword,
  ...section
}: PersonalDetailsFieldsProps) => (
  <FormSection {...section}>
    <FieldRow widths={[5, 3, 5]}>
      <FormField name="first_name">
        <TextInput />
      </FormField>
      <FormField name="last_name_prefix" optional>
        <TextInput />
      </FormField>
      <FormField name="last_name">
        <TextInput />
      </FormField>
    </FieldRow>
    {(includeEmail || includePassword) && (
      <FieldRow>
        {includeEmail && (
          <FormField name="email">
            <TextInput type="email" />
          </FormField>
        )}
        {includePassword && (
          <FormField name="password" optional={includePassword === 'optional'}>
            <PasswordInput minLength={8} />
          </FormField>
        )}
      </FieldRow>
    )}
    <FormField name="phone_number" optional>
      <PhoneInput />
    </FormField>
  </FormSection>
)
