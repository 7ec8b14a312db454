/*
 * The form for the AI settings: the account for the service in one section, the chatbot in the
 * other. The names of the fields are the keys in the settings, so what the form holds is what gets
 * saved.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/** The account that answers questions and reads imports, and the chat that staff have with it. */
export function AiSettingsEditor(props: SettingEditorProps<'Ai'>) {
  // There is no validation here, so the props go to the form as they are. The key is a password
  // field with "new-password", which asks browsers not to fill in a password they have stored. The
  // key, the organization and the first message are all optional.
  const { t } = useI18n('settings.tenant-settings.ai')
  return (
    <Form form={useSettingsForm(props)}>
      <FormSection title="Open AI API" icon="cogs">
        <FormField name="open_ai_api_key" label={t('open-ai-api-key')} optional>
          <TextInput type="password" autoComplete="new-password" nullable />
        </FormField>
        <FormField name="open_ai_organization" label={t('open-ai-organization')} optional>
          <TextInput nullable />
        </FormField>
      </FormSection>
      <FormSection title={t('chatbot')} icon={modelIcons.aiChat.icon}>
        <Toggle name="enable_chatbot" label={t('enable-chatbot')} />
        <FormField name="initial_message" info={t('initial-message.info')} optional>
          <TextArea />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
