/*
 * Renders the inputs for a client's general details, custom attributes and contract details,
 * without holding any data itself: the surrounding form supplies the values, and each name says
 * which key an input edits. FieldNameScope puts those names under the given prefix, so the same
 * fields serve a form about one client and a larger form that holds a client as a part. The
 * contract section depends on an existing client.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import type { Client } from '@/domain/records/people'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SmallNote } from '@/ui/primitives/text/SmallNote'

/**
 * Both are optional and independent: the first sets where the values are kept, the second whether
 * the contract section is shown.
 */
interface ClientFieldsProps {
  /** Where the client stands in the form's data; by default it is all of it. */
  name?: string
  /** The one that is edited. */
  client?: Pick<Client, 'id'>
}

/** The fields of a client, for the form around them. */
export function ClientFields({ name, client }: ClientFieldsProps) {
  // The signer is chosen from the contacts of an existing client, so a form that makes a new one
  // passes no client. That also leaves out the chamber of commerce number and the office address,
  // which sit in the same section.
  const { t } = useI18n('components.client-fields')
  return (
    <FieldNameScope name={name}>
      <FormSection title={t('sections.general')} icon={modelIcons.client.icon}>
        <FormField name="name">
          <TextInput />
        </FormField>
        <FormField name="billing_address" optional>
          <TextArea rows={5} />
        </FormField>
        <FormField name="billing_email" info={t('billing-email.info')} optional>
          <TextInput />
        </FormField>
      </FormSection>
      <AttributeSection model="Client" name="custom_attributes" />
      {client && (
        <FormSection title={t('sections.contracts')} icon={modelIcons.contract.icon}>
          <FormField name="contract_signer_contact_id" optional>
            <ClientContactSelect client={client} nullable />
          </FormField>
          <FormField name="chamber_of_commerce_number" optional>
            <TextInput />
          </FormField>
          <FormSection sub title={t('sections.office-address')} icon="building">
            <SmallNote>
              <Markdown source={t('office-address.info')} />
            </SmallNote>
            <AddressLookupField name="office_address" nullable />
          </FormSection>
        </FormSection>
      )}
    </FieldNameScope>
  )
}
