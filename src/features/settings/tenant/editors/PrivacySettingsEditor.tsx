/*
 * Lets an agency edit the address of its privacy statement, in a form that starts from the stored
 * settings and is checked against the schema below before it is submitted.
 */
import { z } from 'zod/v3'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { UrlInput } from '@/ui/inputs/text/UrlInput'
import { isValidUrl } from '@/ui/validators/url'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/**
 * The address is required, as nothing here allows null or a missing value. A text such as "abc"
 * breaks both rules, because zod still runs refine after a failed min.
 */
const validation = z.object({
  privacy_statement_url: z
    .string()
    .min(5)
    .refine((url) => isValidUrl(url), '@invalid_string.url' satisfies ValidationMessageKey),
})

/** Where the statement stands that everyone agrees to who signs up. */
export function PrivacySettingsEditor(props: SettingEditorProps<'Privacy'>) {
  return (
    <Form form={useSettingsForm({ ...props, validation })}>
      <FormSection>
        <FormField name="privacy_statement_url">
          <UrlInput />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
