/*
 * Edits one invoice method: its title and adapter, the shifts it is for, the settings of the
 * adapter and the preferences that clients and workers start with. The record is first completed
 * with empty settings and default preferences, so that the fields have something to work on. The
 * chosen adapter then drives the rest through the shared form data, and the preferences appear
 * only once there is one.
 */
import { omit } from 'es-toolkit'
import { useMemo } from 'react'
import { InvoicePreferenceFields } from '@/blocks/invoices/InvoicePreferenceFields'
import { AdapterSettingsSections } from '@/blocks/settings/adapters/AdapterSettingsSections'
import { invoiceSettingsForms } from '@/blocks/settings/adapters/settingsForms'
import { TitleAndAdapterSection } from '@/blocks/settings/adapters/TitleAndAdapterSection'
import { useAdapterDefaults } from '@/blocks/settings/adapters/useAdapterDefaults'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import { invoiceMethodSchema } from '@/domain/finance/schemas'
import type { InvoiceMethod, InvoicePreferences } from '@/domain/records/paymentMethods'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Markdown } from '@/ui/primitives/text/Markdown'

const namespace = 'settings.invoice-methods.form'

/** Without an invoice method it makes a new one. */
export function InvoiceMethodForm({ invoiceMethod }: { invoiceMethod?: InvoiceMethod }) {
  const { t } = useI18n(namespace)
  // The initial data is built again only when the record itself changes, so a render while someone
  // is typing hands over the same object.
  const form = useSettingsRecordForm<InvoiceMethod>('invoiceMethods', {
    model: invoiceMethod,
    initialData: useMemo(() => buildInitialData(invoiceMethod), [invoiceMethod]),
    validation: invoiceMethodSchema,
  })
  useAdapterDefaults(form, InvoiceAdapter)
  return (
    <Form form={form}>
      <TitleAndAdapterSection adapters={InvoiceAdapter} />
      <FormSection title={t('filter.title')} icon="filter">
        <Markdown source={t('filter.intro')} />
        <ShiftFilterInput name="shift_filter" label={t('filter.label')} bookedShifts />
      </FormSection>
      <AdapterSettingsSections forms={invoiceSettingsForms} />
      <PreferencesSection />
      <FormActions />
    </Form>
  )
}

/**
 * The start for both kinds of preferences: nothing is automatic and nothing is grouped, until the
 * spreads after it say otherwise.
 */
const noGrouping: InvoicePreferences = {
  automatic_processing: 'Disabled',
  group_by_location: false,
  group_by_cost_center: false,
  group_by_month: false,
  group_by_role: false,
}

/**
 * Later spreads win, so stored preferences go over the defaults key by key. A client preference
 * stored as just group_by_location false keeps that, and still gets group_by_cost_center true and
 * group_by_month false. The timestamps are left out of the form data, and the settings are copied,
 * which gives an empty object when there are none.
 */
const buildInitialData = (method?: InvoiceMethod): Partial<InvoiceMethod> => ({
  ...(method && omit(method, ['created_at', 'updated_at', 'deleted_at'])),
  private_adapter_settings: { ...method?.private_adapter_settings },
  public_adapter_settings: { ...method?.public_adapter_settings },
  default_preferences_client: {
    ...noGrouping,
    group_by_location: true,
    group_by_cost_center: true,
    ...method?.default_preferences_client,
  },
  default_preferences_worker: { ...noGrouping, ...method?.default_preferences_worker },
})

/** How the invoicing of new clients and workers starts. */
function PreferencesSection() {
  const { t } = useI18n(namespace)
  // Read from the surrounding form, so this has to be rendered inside it; another choice of
  // adapter shows here at once.
  const adapter = useFormData<InvoiceAdapter | null | undefined>('adapter')
  if (!adapter) return null
  // The adapter of a stored method may be missing from the enumeration. The lookup then gives
  // undefined instead of failing, and the section is still shown.
  const enableGroupingPreferences = InvoiceAdapter.enum[adapter]?.enableGroupingPreferences
  return (
    <FormSection title={t('sections.preferences')} icon="cogs">
      <FormSection
        sub
        name="default_preferences_client"
        title={t('sections.client.title')}
        icon={modelIcons.client.icon}
      >
        <Markdown source={t('sections.client.info')} />
        <InvoicePreferenceFields
          enableGroupingPreferences={enableGroupingPreferences}
          alwaysGroupByLocation
        />
      </FormSection>
      <FormSection
        sub
        name="default_preferences_worker"
        title={t('sections.worker.title')}
        icon={modelIcons.worker.icon}
      >
        <Markdown source={t('sections.worker.info')} />
        <InvoicePreferenceFields enableGroupingPreferences={enableGroupingPreferences} />
      </FormSection>
    </FormSection>
  )
}
