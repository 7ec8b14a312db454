/*
 * The form for how the agency sends messages and where people find help. Its fields are bound by
 * name to the keys of the settings, in sections for messages, the mobile app and feedback. A
 * schema for the help contacts goes to the form along with the props; the other fields have no
 * rule in it.
 */
import { z } from 'zod/v3'
import { useI18n } from '@/core/i18n/useI18n'
import { CommunicationChannel } from '@/domain/enums/communication'
import { StaffUserSelect } from '@/domain/select/StaffUserSelect'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { emailSchema, phoneSchema } from '@/ui/validators/contactSchemas'
import { optionalIf } from '@/ui/validators/optionalIf'
import { MarkdownTextArea } from '../MarkdownTextArea'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/** Who needs help writes and calls there. */
const validation = z.object({
  tenant_help_email: optionalIf(emailSchema, true),
  tenant_help_phone_number: optionalIf(phoneSchema(), true),
  tenant_help_whatsapp_phone_number: optionalIf(phoneSchema(), true),
})

/** How the agency writes to people, and how they reach the agency. */
export function CommunicationSettingsEditor(props: SettingEditorProps<'Communication'>) {
  // The condition in the schema is a constant, so an e-mail address or phone number for help may
  // be left out whatever else is filled in, but one that is given must be valid. The labels say
  // the same with "optional", and the two should be changed together. The help text is markdown
  // and gets the field with a preview, while the signature is a plain text area within a
  // translatable field. One channel, the notification on the site, is kept out of the choice, so
  // it can't be picked here.
  const { t } = useI18n('settings.tenant-settings.communication')
  return (
    <Form form={useSettingsForm({ ...props, validation })}>
      <FormSection title={t('messages')} icon="message">
        <FormField name="channels">
          <EnumSelect enumeration={CommunicationChannel} except={['SiteNotification']} multiple />
        </FormField>
        <FormField name="tenant_admin_user_ids" info={t('administrators')}>
          <StaffUserSelect multiple />
        </FormField>
        <TranslatableField name="email_signature" info={t('email-signature.info')} optional>
          <TextArea rows={6} />
        </TranslatableField>
      </FormSection>
      <FormSection title={t('mobile-app')} icon="mobile-alt">
        <Toggle name="advertise_mobile_app_to_workers" label={t('advertise-mobile-app-to-workers')} />
      </FormSection>
      <FormSection title={t('feedback')} icon="comment-alt-smile">
        <FormField name="tenant_help_text" label={t('help-text.label')} info={t('help-text.info')}>
          <MarkdownTextArea />
        </FormField>
        <FormField name="tenant_help_email" label={t('help-email')} optional>
          <TextInput icon="at" />
        </FormField>
        <FormField name="tenant_help_phone_number" label={t('help-phone-number')} optional>
          <PhoneInput />
        </FormField>
        <FormField name="tenant_help_whatsapp_phone_number" label={t('help-whatsapp-phone-number')} optional>
          <PhoneInput />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
