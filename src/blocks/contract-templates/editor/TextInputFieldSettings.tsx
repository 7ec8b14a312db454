/*
 * Lays out the inputs for the label, hint and is_required of a field, of which the hint may stay
 * empty. It takes no props and holds no state: the inputs are tied to the surrounding form by
 * their names, so these must match the field's keys.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'

/** What a signer is asked to fill in. */
export function TextInputFieldSettings() {
  const { t } = useI18n('modules.contracts.components.template.edit-field')
  return (
    <FormSection>
      <FormField name="label" labelName="question" autoFocus>
        <TextInput />
      </FormField>
      <FormField name="hint" label={t('hint')} optional>
        <TextArea />
      </FormField>
      <FormField name="is_required" label={t('required')} hideLabel>
        <Toggle label={t('required')} />
      </FormField>
    </FormSection>
  )
}
