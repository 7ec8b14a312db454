/*
 * Lays out the settings of invoices: a number prefix, the shared payment fields, a toggle for week
 * numbers and a nested section about the sender. The shared fields stand outside that section,
 * next to the prefix, so they belong to the same level of the settings. The sender's fields are
 * split off because they have a section and translations of their own.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { UrlInput } from '@/ui/inputs/text/UrlInput'
import { VatNumberInput } from '@/ui/inputs/text/VatNumberInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { InvoiceTextFields } from './InvoiceTextFields'

/** How the platform's own invoices look. */
export function PlatformInvoiceSettings() {
  const { t } = useI18n('modules.invoice.dovrania.settings')
  return (
    <>
      <FormField
        name="invoice_number_prefix"
        label={t('invoice-number-prefix.label')}
        info={t('invoice-number-prefix.info')}
        optional
      >
        <TextInput maxLength={12} />
      </FormField>
      <InvoiceTextFields />
      <Toggle name="show_week_numbers_on_invoice" label={t('show-week-numbers-on-invoice.label')} />
      <FormSection sub name="tenant_sender_information" title={t('sender-information')} icon="briefcase">
        <SenderFields />
      </FormSection>
    </>
  )
}

/**
 * Has to stand inside the section for the sender: names as short as "name" and "email" say nothing
 * about whose they are, and the section's name sets them apart from the other settings. Name,
 * address, IBAN, VAT number and chamber of commerce number lack the optional mark that the other
 * fields carry.
 */
function SenderFields() {
  // Just the name takes its label from here; the other fields pass none and leave it to the form
  // field.
  const { t } = useI18n('modules.invoice.dovrania.sender-info')
  return (
    <>
      <FormField name="logo_file_id" optional>
        <SingleFileInput allowedFileTypes={['Image']} />
      </FormField>
      <FormField name="name" label={t('name.label')}>
        <TextInput />
      </FormField>
      <FormField name="address">
        <TextArea />
      </FormField>
      <FormField name="phone_number" optional>
        <TextInput type="tel" />
      </FormField>
      <FormField name="email" optional>
        <TextInput type="email" icon="at" />
      </FormField>
      <FormField name="website_url" optional>
        <UrlInput />
      </FormField>
      <FieldRow>
        <FormField name="iban">
          <IbanInput />
        </FormField>
        <FormField name="iban_account_holder" optional>
          <TextInput />
        </FormField>
      </FieldRow>
      <FormField name="vat_registration_number">
        <VatNumberInput />
      </FormField>
      <FormField name="chamber_of_commerce_number">
        <TextInput />
      </FormField>
    </>
  )
}
