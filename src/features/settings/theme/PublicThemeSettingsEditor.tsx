/*
 * Edits the look of the public pages: logo, favicon, colours, fonts, spacing, corners and shadows.
 * The stored settings and the current theme input are merged into the initial form data, and the
 * fields write to paths in it such as theme.colors. PublicThemePreview sits inside the same Form
 * and reads those paths, so edits show there before anything is saved. FormActions closes the
 * form, whose submit goes to onSubmit.
 */
import { type ComponentProps, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { PublicThemeSettings } from '@/domain/records/tenantSettings'
import { FileInput } from '@/ui/files/FileInput'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Grid } from '@/ui/primitives/layout/Grid'
import { useThemeContext } from '@/ui/theme/context'
import { defaultTheme } from '@/ui/theme/theme'
import { readSettings, type SettingEditorProps } from '../tenant/settingEditor'
import { publicThemeColorGroups } from './colorGroups'
import { PublicThemePreview } from './PublicThemePreview'
import { ThemeColorsEditor } from './ThemeColorsEditor'
import { buildPublicThemeFormData } from './themeFormData'

/** The look of the pages that show before anyone signs in, with a sample of it. */
export function PublicThemeSettingsEditor({ setting, onSubmit }: SettingEditorProps<'PublicTheme'>) {
  const { t } = useI18n('settings.tenant-settings.public-theme')
  // This is the input of the theme around the editor, not the one being edited; it goes into the
  // starting data next to the stored settings.
  const { input } = useThemeContext()
  // Memoised so that the form gets the same object on each render, until the setting or the
  // surrounding theme input changes.
  const initialData = useMemo(() => buildPublicThemeFormData(readSettings(setting), input), [setting, input])
  // The form is made with useForm directly, since useSettingsForm would start from the plain
  // settings without the theme input. No validation is passed, so the limits on the sizes are
  // those of the number inputs.
  const form = useForm<PublicThemeSettings>({ initialData, onSubmit })
  // A named section puts its name before those of its fields: "0" under theme.space stands for
  // theme.space.0, and "default" can occur under both radii and shadows. The default theme decides
  // how many spacing fields there are. Their maximum is 7, or the usual size if that is larger: a
  // usual size of 10 would give 10, so no default falls outside its own range.
  return (
    <Form form={form}>
      <FormSection title={t('sections.logo')} icon="image-polaroid">
        <FieldRow>
          <FormField name="logo_file_ids" label={t('logo.label')} info={t('logo.info')}>
            <FileInput allowedFileTypes={['Image']} />
          </FormField>
          <FormField name="favicon_file_id" label={t('favicon.label')} info={t('favicon.info')}>
            <SingleFileInput allowedFileTypes={['Image']} />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormSection title={t('sections.colors')} icon="palette">
        <ThemeColorsEditor name="theme.colors" onlyColors={publicThemeColorGroups} />
      </FormSection>
      <FormSection title={t('sections.layout')} icon="grid">
        <FontFields />
        <FormSection sub name="theme.space" title={t('sections.space')} icon="ruler">
          <Sizes>
            {defaultTheme.space.map((usual, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the sizes have no other name
              <FormField key={index} name={String(index)} label={t('space', { index })}>
                <NumberInput min={0} max={Math.max(7, usual)} step={0.01} endLabel="rem" />
              </FormField>
            ))}
          </Sizes>
        </FormSection>
        <FormSection sub name="theme.radii" title={t('sections.border-radius')} icon="border-top-left">
          <FieldRow>
            <FormField name="default">
              <NumberInput min={0} max={2} step={0.01} endLabel="rem" />
            </FormField>
            <FormField name="large">
              <NumberInput min={0} max={3} step={0.01} endLabel="rem" />
            </FormField>
          </FieldRow>
        </FormSection>
        <FormSection sub name="theme.shadows" title={t('sections.box-shadow')}>
          <FieldRow>
            <FormField name="default">
              <TextInput />
            </FormField>
            <FormField name="card">
              <TextInput />
            </FormField>
          </FieldRow>
        </FormSection>
      </FormSection>
      <PublicThemePreview />
      <FormActions />
    </Form>
  )
}

/**
 * The order here is the order on screen. Each name is both the last part of the field's path and a
 * value for its label.
 */
const editedWeights = ['body', 'bold', 'heading'] as const

/**
 * This section has no name because font_css lies outside theme, so its fields write out their
 * whole path.
 */
function FontFields() {
  const { t } = useI18n('settings.tenant-settings.public-theme')
  // The position in defaultTheme.fontSizes ends up in the path, as in theme.fontSizes.0, so the
  // order of that list decides which size a field edits. The sizes themselves aren't used here.
  return (
    <FormSection sub title={t('sections.fonts')} icon="text">
      <FormField name="font_css" label={t('font-css.label')} info={t('font-css.info')}>
        <TextArea />
      </FormField>
      <FieldRow>
        <FormField name="theme.fonts.body" label={t('fonts.body')}>
          <TextInput />
        </FormField>
        <FormField name="theme.fonts.heading" label={t('fonts.heading')}>
          <TextInput />
        </FormField>
      </FieldRow>
      <Sizes>
        {defaultTheme.fontSizes.map((_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the sizes have no other name
          <FormField key={index} name={`theme.fontSizes.${index}`} label={t('size', { index })}>
            <NumberInput min={0} max={6} step={0.01} endLabel="rem" />
          </FormField>
        ))}
      </Sizes>
      <FieldRow>
        {editedWeights.map((weight) => (
          <FormField key={weight} name={`theme.fontWeights.${weight}`} label={t('weight', { weight })}>
            <NumberInput min={100} max={900} step={100} />
          </FormField>
        ))}
      </FieldRow>
    </FormSection>
  )
}

/**
 * Fits as many columns as the width allows, each at least 7rem: leaving gaps aside, 30rem holds
 * four of 7.5rem. The props are narrowed to children, so both lists of sizes keep the same
 * columns.
 */
const Sizes = (props: Pick<ComponentProps<typeof Grid>, 'children'>) => (
  <Grid inline columns="repeat(auto-fill, minmax(7rem, 1fr))" {...props} />
)
