/*
 * Feeds a tenant's theme setting through a form and shows the unsaved result in the running app.
 * The stored setting and the theme context's input are merged into the form's initial data. From
 * there each change to the form's theme reaches the preview hook, which passes it on to the theme
 * context. Submitting is left to the caller's handler. The fields write to paths such as
 * theme.colors and theme.colorsDarkMode, so those names must match the shape that the form data is
 * built in.
 */
import { useDeferredValue, useEffect, useEffectEvent, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeInput } from '@/core/theme/themeInput'
import type { ThemeSettings } from '@/domain/records/tenantSettings'
import { FileInput } from '@/ui/files/FileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { useThemeContext } from '@/ui/theme/context'
import { readSettings, type SettingEditorProps } from '../tenant/settingEditor'
import { themeColorGroups } from './colorGroups'
import { ThemeColorsEditor } from './ThemeColorsEditor'
import { buildThemeFormData } from './themeFormData'

/** The look of the app, which shows in all of it while it is chosen. */
export function ThemeSettingsEditor({ setting, onSubmit }: SettingEditorProps<'Theme'>) {
  const { t } = useI18n('settings.tenant-settings.theme')
  const { input } = useThemeContext()
  // Memoised so that an ordinary render, such as one after a changed colour, hands the form the
  // same object; only another setting or context input builds new data.
  const initialData = useMemo(() => buildThemeFormData(readSettings(setting), input), [setting, input])
  const form = useForm<ThemeSettings>({ initialData, onSubmit })
  useLivePreview(useFormData<ThemeInput>('theme', form))
  return (
    <Form form={form}>
      <FormSection title={t('sections.logo')} icon="image-polaroid">
        <FieldRow>
          <FormField name="logo_file_ids" label={t('logo.label')} info={t('logo.info')}>
            <FileInput allowedFileTypes={['Image']} />
          </FormField>
          <FormField name="logo_dark_mode_file_ids" label={t('logo-dark-mode.label')}>
            <FileInput allowedFileTypes={['Image']} />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormSection title={t('sections.colors')} icon="palette">
        <ThemeColorsEditor name="theme.colors" onlyColors={themeColorGroups} />
      </FormSection>
      <FormSection title={t('sections.colors-dark-mode')} icon="palette">
        <ThemeColorsEditor name="theme.colorsDarkMode" onlyColors={themeColorGroups} />
      </FormSection>
      <FormActions />
    </Form>
  )
}

/** Dresses the running app in the theme, with what it doesn't hold as it is now. */
function useLivePreview(theme: ThemeInput) {
  const { input, overrideTheme } = useThemeContext()
  // the whole app is drawn anew: a pointer in the picker doesn't wait for that
  const shown = useDeferredValue(theme)
  // The merge is shallow: a colors object in the form's theme replaces the one from the context
  // whole. As an effect event it reads the latest input without making the effect run again for
  // it.
  const show = useEffectEvent((next: ThemeInput) => overrideTheme({ ...input, ...next }))
  // The arrow hands the result of overrideTheme back to React, which runs a returned function as
  // cleanup before the next preview and on unmount. Braces around the call would drop that.
  useEffect(() => show(shown), [shown])
}
