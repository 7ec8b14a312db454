/*
 * Edits whether people may sign in with social accounts, and with which providers. Stored settings
 * pass through readSettings first, so a record that was never filled in opens with the usual
 * choices instead of empty fields.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { SocialSignOnProvider } from '@/domain/signOn/socialSignOnProvider'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/** With which outside accounts people may sign in. */
export function SocialMediaSettingsEditor(props: SettingEditorProps<'SocialMedia'>) {
  const { t } = useI18n('settings.tenant-settings.social-media')
  // The two fields don't depend on each other: the providers stay on screen and keep their value
  // when sign-on is turned off. No validation is passed, so this editor doesn't refuse an empty
  // list.
  return (
    <Form form={useSettingsForm(props)}>
      <FormSection>
        <FormField name="social_sign_on_enabled" label={t('single-sign-on.label')}>
          <YesNoSelect
            yesLabel={t('single-sign-on.enabled')}
            noLabel={t('single-sign-on.disabled')}
            noIcon="times-circle"
          />
        </FormField>
        <FormField name="social_sign_on_providers" label={t('single-sign-on-providers')}>
          <EnumSelect enumeration={SocialSignOnProvider} multiple />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
