/*
 * Follows the adapter field of the enclosing form and shows that adapter's private and public
 * settings, each in a section named after the part of the form it fills. Choosing another adapter
 * swaps the sections.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import type { AdapterSettingsForms } from './settingsForms'

interface AdapterSettingsSectionsProps {
  /** By the key of the adapter. */
  forms: { readonly [adapter in string]?: AdapterSettingsForms }
}

/** The settings of the adapter that is chosen in the form of a method. */
export function AdapterSettingsSections({ forms }: AdapterSettingsSectionsProps) {
  const word = useBundleTranslator('words')
  const adapter = useFormData<string | null | undefined>('adapter')
  // An adapter without an entry falls back to an empty object, so destructuring holds and neither
  // section shows.
  const { private: PrivateSettings, public: PublicSettings } = forms[adapter ?? ''] ?? {}
  return (
    <>
      {PrivateSettings && (
        <FormSection name="private_adapter_settings" title={word('private-settings')} icon="shield">
          <PrivateSettings />
        </FormSection>
      )}
      {PublicSettings && (
        <FormSection name="public_adapter_settings" title={word('public-settings')} icon="globe">
          <PublicSettings />
        </FormSection>
      )}
    </>
  )
}
