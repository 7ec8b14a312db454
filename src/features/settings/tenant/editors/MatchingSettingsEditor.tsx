/*
 * The form for the search profile: a maximum distance and two choices about messages on shifts. It
 * has no schema, so the limits are those of the inputs themselves.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { Callout } from '@/ui/primitives/notices/Callout'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/** What workers look for who haven't said so themselves. */
export function MatchingSettingsEditor(props: SettingEditorProps<'Matching'>) {
  // The distance is in kilometers, from 0 to 250, and may be empty; 0 is a value of its own and
  // not the same as none. The two choices aren't marked as optional. The notice below them points
  // to the message configurations, which aren't set in this form.
  const { t } = useI18n('settings.tenant-settings.matching')
  return (
    <Form form={useSettingsForm(props)}>
      <FormSection title={t('search-profile')} icon={modelIcons.workerSearchProfile.icon}>
        <FormField name="max_distance" optional>
          <NumberInput min={0} max={250} endLabel="km" nullable />
        </FormField>
        <FormField name="receive_shift_alerts">
          <YesNoSelect />
        </FormField>
        <FormField name="receive_new_shift_notifications">
          <YesNoSelect />
        </FormField>
        <Callout variant="info" icon="info-circle" message={t('do-not-forget-message-configurations')} />
      </FormSection>
      <FormActions />
    </Form>
  )
}
