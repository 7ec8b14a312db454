/*
 * Shows the form for one type of tenant settings and saves what it gives. The type picks an editor
 * from a table, and a type that isn't in it gets a view without a form. The editor hands over the
 * bare settings, which are wrapped for the request, and errors take the opposite way back to the
 * fields. After saving, the user returns to the list of settings.
 */
import type { ComponentType } from 'react'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { placePartErrors } from '@/ui/forms/recordRows'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { PublicThemeSettingsEditor } from '../theme/PublicThemeSettingsEditor'
import { ThemeSettingsEditor } from '../theme/ThemeSettingsEditor'
import { AiSettingsEditor } from './editors/AiSettingsEditor'
import { CommunicationSettingsEditor } from './editors/CommunicationSettingsEditor'
import { ContractSettingsEditor } from './editors/ContractSettingsEditor'
import { EmailSettingsEditor } from './editors/EmailSettingsEditor'
import { InvoicesSettingsEditor } from './editors/InvoicesSettingsEditor'
import { MatchingSettingsEditor } from './editors/MatchingSettingsEditor'
import { PrivacySettingsEditor } from './editors/PrivacySettingsEditor'
import { SalarySettingsEditor } from './editors/SalarySettingsEditor'
import { SecuritySettingsEditor } from './editors/SecuritySettingsEditor'
import { SocialMediaSettingsEditor } from './editors/SocialMediaSettingsEditor'
import { LockedTenantSettingView } from './LockedTenantSettingView'
import type { SettingEditorProps, SettingsOf } from './settingEditor'
import { TenantSettingType } from './tenantSettingTypes'

/** Settings of a type without an editor can only be looked at. */
const editors: { [Type in TenantSettingType]?: ComponentType<SettingEditorProps<Type>> } = {
  Email: EmailSettingsEditor,
  Invoices: InvoicesSettingsEditor,
  PublicTheme: PublicThemeSettingsEditor,
  Privacy: PrivacySettingsEditor,
  Theme: ThemeSettingsEditor,
  Salary: SalarySettingsEditor,
  Security: SecuritySettingsEditor,
  Contract: ContractSettingsEditor,
  SocialMedia: SocialMediaSettingsEditor,
  Communication: CommunicationSettingsEditor,
  Matching: MatchingSettingsEditor,
  Ai: AiSettingsEditor,
}

/**
 * The type parameter ties the setting to the editor for the same type, which a direct lookup on
 * the page couldn't show to TypeScript.
 */
function SettingEditor<Type extends TenantSettingType>({ setting, onSubmit }: SettingEditorProps<Type>) {
  // The annotation keeps the possibility that there is no editor; then nothing is drawn. The page
  // asks the same table first and shows the locked view instead.
  const Editor: ComponentType<SettingEditorProps<Type>> | undefined = editors[setting.type]
  return Editor && <Editor setting={setting} onSubmit={onSubmit} />
}

/** The page of one type of settings, read anew each time: the store knows no secrets. */
export function TenantSettingEditPage({ tenantSetting }: { tenantSetting: TenantSetting }) {
  // The id tells which record to read again, the type which editor, icon and title to use.
  const { id, type } = tenantSetting
  useReadPageAfterSync('tenantSettings', id)
  const { t } = useI18n('settings.tenant-settings.form')
  const nameType = useEnumLabel(TenantSettingType)
  // The record to save is the one the page got, so the request is about that record while only its
  // settings are sent.
  const saveSettings = useSaveResource({
    resource: 'tenant_settings',
    model: tenantSetting,
    // The form's values are the content of one attribute, so a form with "channels" is sent as
    // "settings" with "channels" in it.
    prepareData: (settings: SettingsOf<TenantSettingType>) => ({ settings }),
    toastMessage: t('saved'),
    redirectTo: staffRoutes.settings('tenantSettings').index,
  })
  // The promise is returned so that the form can wait for it. A failure is thrown again after its
  // errors are placed; if the catch only returned, the form would take a failed save for a
  // successful one.
  const handleSubmit = (settings: SettingsOf<TenantSettingType>) =>
    saveSettings(settings).catch((error) => {
      // The name given here must be the one under which the settings are wrapped above.
      throw placePartErrors(error, 'settings')
    })
  // The test for an editor is on the type alone, so a new type is locked until it gets a line in
  // the table.
  return (
    <Page type="Form" icon={getEnumIcon(TenantSettingType, type)} title={nameType(type)}>
      {editors[type] ? (
        <SettingEditor setting={tenantSetting} onSubmit={handleSubmit} />
      ) : (
        <LockedTenantSettingView setting={tenantSetting} />
      )}
    </Page>
  )
}
