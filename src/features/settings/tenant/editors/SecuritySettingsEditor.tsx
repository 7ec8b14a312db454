import { useI18n } from '@/core/i18n/useI18n'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/** There is nothing to set yet: what is stored stays as it is. */
export function SecuritySettingsEditor(props: SettingEditorProps<'Security'>) {
  const { t } = useI18n('settings.tenant-settings.security')
  return (
    <Form form={useSettingsForm(props)}>
      <FormSection title={t('sections.authentication')} icon="lock-keyhole" />
      <FormActions />
    </Form>
  )
}
