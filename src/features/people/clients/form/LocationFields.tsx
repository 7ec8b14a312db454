/*
 * Renders the inputs for a location's address, billing, contracts, cost centre, name and custom
 * attributes inside whatever form surrounds them. Two parts depend on more than their own input:
 * the contract section reads the location's client from the store to show the inherited signer,
 * and the name field follows the address and client name being entered. They are components of
 * their own, so their hooks run beneath FieldNameScope, while hooks in LocationFields itself run
 * above it.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { LocationNameField } from '@/domain/address/LocationNameField'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import type { Location, PostalAddress } from '@/domain/records/people'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'

/**
 * The form's state is not passed in here; these props just set the place of the values and supply
 * what the form's data may lack.
 */
interface LocationFieldsProps {
  /** Where the location stands in the form's data; by default it is all of it. */
  name?: string
  /** Suggested as the location's name, unless the form makes the client along with it. */
  clientName?: string | null
  /** A client's first location may go by its name. */
  isNameOptional?: boolean
  /** The one that is edited. */
  location?: Pick<Location, 'client_id'>
}

/** The fields of a location, for the form around them. */
export function LocationFields({ name, clientName, isNameOptional, location }: LocationFieldsProps) {
  // The contract section needs a client that exists already, so it is left out when no location is
  // passed, as for one that is being made.
  const { t, word } = useI18n('components.location-fields')
  return (
    <FieldNameScope name={name}>
      <FormSection title={t('sections.general')} icon={modelIcons.location.icon}>
        <FormSection sub title={t('sections.address')} icon="street-view">
          <AddressLookupField name="address" />
          <FormField name="billing_address" info={t('billing-address.help')} optional>
            <TextArea rows={5} />
          </FormField>
          <FormField name="billing_email" info={t('billing-email.help')} optional>
            <TextInput />
          </FormField>
        </FormSection>
        {location && <ContractsSection location={location} />}
        <FormSection sub title={word('financial')} icon="coins">
          <FormField name="cost_center" optional>
            <TextInput />
          </FormField>
        </FormSection>
        <FormSection sub title={t('sections.name')} icon="street-view">
          <SuggestedNameField clientName={clientName} optional={isNameOptional} />
        </FormSection>
      </FormSection>
      <AttributeSection model="Location" name="custom_attributes" />
    </FieldNameScope>
  )
}

/** A location without a signer of its own has that of its client. */
function ContractsSection({ location }: { location: Pick<Location, 'client_id'> }) {
  const { word } = useI18n()
  const client = useSyncModel('clients', location.client_id)
  // Without the client in the store there are no contacts to choose from, so the whole section
  // stays away until the record is there.
  if (!client) return null
  // Serves as the placeholder alone. The field itself stays empty, so showing the inherited signer
  // does not store it on the location.
  const signer = client.contract_signer_contact?.user
  return (
    <FormSection sub title={word('contracts')} icon={modelIcons.contract.icon}>
      <FormField name="contract_signer_contact_id" optional>
        <ClientContactSelect
          client={client}
          nullable
          placeholder={signer ? formatPersonName(signer) : undefined}
        />
      </FormField>
    </FormSection>
  )
}

function SuggestedNameField({ clientName, optional }: { clientName?: string | null; optional?: boolean }) {
  // Read from the form, so the address handed to the name field changes along with the input
  // above.
  const [address] = useFieldValue<PostalAddress | null>('address')
  // This is the name typed in a form that makes the client too. While it is empty or absent the
  // clientName prop takes its place; the || below matters, as ?? would keep an empty string.
  const enteredClientName = useFormData<string | null | undefined>('client.name')
  return (
    <LocationNameField
      name="name"
      optional={optional}
      address={address}
      clientName={enteredClientName || clientName}
    />
  )
}
