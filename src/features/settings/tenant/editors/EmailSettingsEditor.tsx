/*
 * The form for the sender, the logo and the service that sends the agency's e-mail. The stored
 * settings are first brought into the shape that the fields expect. The chosen driver then decides
 * three things: which defaults are filled in, which fields are shown and which rules apply. All
 * three use the driver's name as the key under which its settings stand, so they must agree on it.
 */
import { mapValues } from 'es-toolkit'
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useMissingDefaults } from '@/blocks/settings/adapters/useAdapterDefaults'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { EmailSettings } from '@/domain/records/tenantSettings'
import { FileInput } from '@/ui/files/FileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { emailSchema } from '@/ui/validators/contactSchemas'
import { EmailDriver } from '../emailDrivers'
import { readSettings, type SettingEditorProps } from '../settingEditor'

/**
 * Both are required, whichever driver is chosen.
 */
const senderSchema = z.object({ name: z.string().min(2), email: emailSchema })

/** What the sender and the chosen driver need; other drivers may keep what was entered for them. */
function validateEmailSettings(settings: Partial<EmailSettings>) {
  // The schema is built anew for each check, because it depends on the driver chosen at that
  // moment.
  const { driver } = settings
  // Undefined when no driver is chosen or the driver has no rules.
  const driverSchema = driver && EmailDriver.enum[driver].validation
  // Spreading undefined adds nothing, so then only the sender is checked. Otherwise the driver's
  // rules come under its own name. Zod passes over keys that an object schema doesn't name, so
  // settings of other drivers can't block saving.
  return validateSchema(
    settings,
    z.object({ from: senderSchema, ...(driverSchema && { [driver]: driverSchema }) }),
  )
}

/** The driver's usual settings, where they stand in the form. */
const listDriverDefaults = (driver: EmailDriver | null | undefined) =>
  driver
    ? {
        [driver]: Object.fromEntries(
          (EmailDriver.enum[driver].fields ?? []).map(({ name, defaultValue }) => [name, defaultValue]),
        ),
      }
    : {}

/** From whom the agency's e-mail comes, how it looks and by which service it goes. */
export function EmailSettingsEditor({ setting, onSubmit }: SettingEditorProps<'Email'>) {
  const { t } = useI18n('settings.tenant-settings.email')
  // Kept until the setting changes, so that a render doesn't give the form new initial data.
  const initialData = useMemo(() => {
    // The logo's ids are taken apart because they are a real list: an empty one has to stay a list
    // and not become an object.
    const { logo_file_ids = [], ...settings } = readSettings(setting)
    // the platform writes an empty object as an empty list
    const toObject = (value: unknown) => (Array.isArray(value) && !value.length ? {} : value)
    // A driver stored as an empty list becomes an empty object, in which fields can be set by
    // name; a filled list and other values pass unchanged.
    return { ...mapValues(settings, toObject), logo_file_ids } as Partial<EmailSettings>
  }, [setting])
  const form = useForm<Partial<EmailSettings>>({
    initialData,
    customValidateCallback: validateEmailSettings,
    onSubmit,
  })
  // The form is passed along because this runs outside the Form element, which is only drawn
  // below.
  const driver = useFormData<EmailDriver | null | undefined>('driver', form)
  // The same object is kept as long as the driver stays the same, not a new one on each keystroke.
  const driverDefaults = useMemo(() => listDriverDefaults(driver), [driver])
  useMissingDefaults(form, driverDefaults)
  return (
    <Form form={form}>
      <FormSection name="from" title={t('sections.from')} icon="inbox-out">
        <FormField name="name">
          <TextInput />
        </FormField>
        <FormField name="email">
          <TextInput type="email" icon="at" />
        </FormField>
      </FormSection>
      <FormSection title={t('sections.layout')} icon="image-polaroid">
        <FormField name="logo_file_ids" label={t('logo.label')} info={t('logo.info')}>
          <FileInput allowedFileTypes={['Image']} />
        </FormField>
      </FormSection>
      <FormSection title={t('sections.driver')} icon="cog">
        <FormField name="driver" label={t('driver')}>
          <EnumSelect enumeration={EmailDriver} />
        </FormField>
        {driver && <DriverSection key={driver} driver={driver} />}
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * The page gives it the driver as key, so another driver mounts a new section instead of reusing
 * the fields of the last one.
 */
function DriverSection({ driver }: { driver: EmailDriver }) {
  const { t } = useI18n('settings.tenant-settings.email')
  const nameDriver = useEnumLabel(EmailDriver)
  // The name puts each field under the driver, where the defaults and the validation also look.
  return (
    <AttributeSection
      sub
      name={driver}
      attributes={EmailDriver.enum[driver].fields}
      title={t('sections.settings', { driver: nameDriver(driver) })}
      icon={getEnumIcon(EmailDriver, driver)}
    />
  )
}
