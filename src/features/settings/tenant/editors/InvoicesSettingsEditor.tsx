/*
 * The form for the settings of invoices: the VAT rate for hours and the billing address of the
 * agency. Field names are the keys of the settings, and the rate is the one with a rule in the
 * schema.
 */
import { z } from 'zod/v3'
import { useI18n } from '@/core/i18n/useI18n'
import { VatRate } from '@/domain/finance/enums'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

/**
 * The rate has to be one of the known values; null or no value is refused.
 */
const validation = z.object({ default_vat_rate_for_worker_hours: VatRate.schema })

/** The usual VAT rate, and who the invoices come from. */
export function InvoicesSettingsEditor(props: SettingEditorProps<'Invoices'>) {
  // The props are spread first and the validation is added to them. The address is marked as
  // markdown, so its line breaks and marks belong to the value.
  const { t } = useI18n('settings.tenant-settings.invoices')
  return (
    <Form form={useSettingsForm({ ...props, validation })}>
      <FormSection title={t('sections.rates')} icon="coins">
        <FormField name="default_vat_rate_for_worker_hours">
          <EnumSelect enumeration={VatRate} />
        </FormField>
      </FormSection>
      <FormSection title={t('sections.address')} icon="envelope-open">
        <FormField name="tenant_billing_address" info={t('tenant_billing_address.info')} markdown>
          <TextArea rows={4} />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
