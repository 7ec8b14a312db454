/*
 * Shows the settings component that templateFieldSettings holds for the field's type, in a form
 * that starts from the field and validates by that type's schema. Saving gives the merged field to
 * onComplete. The cancel button tells onCancel whether the field as it came in was complete,
 * whatever has been typed since.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormFooter } from '@/ui/forms/FormFooter'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { isTemplateFieldComplete, templateFieldSettings } from './templateFields'

export interface TemplateFieldFormProps {
  field: SigningTemplateField
  onComplete: (field: SigningTemplateField) => void
  /** Told whether the field was complete before it was edited. */
  onCancel: (wasComplete: boolean) => void
}

/** The settings of a placed field. */
export function TemplateFieldForm({ field, onComplete, onCancel }: TemplateFieldFormProps) {
  const { word } = useI18n()
  const Settings = templateFieldSettings[field.type]
  // A type without an entry in templateFieldSettings must not get here, as rendering then throws.
  if (!Settings) throw new Error(`No EditComponent for field type ${field.type}`)
  const form = useForm<SigningTemplateField>({
    initialData: field,
    validation: SigningTemplateFieldType.enum[field.type].validation,
    // Laid over the field, so that whatever the changes leave out keeps its old value.
    onSubmit: (changes) => onComplete({ ...field, ...changes }),
  })
  return (
    <Form form={form}>
      <Settings />
      <FormFooter>
        <Button plain label={word('cancel')} onClick={() => onCancel(isTemplateFieldComplete(field))} />
        <SubmitButton title={word('save')} />
      </FormFooter>
    </Form>
  )
}
