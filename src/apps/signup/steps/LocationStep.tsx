/*
 * Lets a client name the first place of work and give its address, by default the one of their
 * office. The client record has to be in the store before the form can open, as its name and
 * office address are used in the fields. One toggle in the form's data decides which address
 * shows, whether a typed one is checked and whether it is sent.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { LocationNameField } from '@/domain/address/LocationNameField'
import { useAddressSchema } from '@/domain/address/schema'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { Client, PostalAddress } from '@/domain/records/people'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Callout } from '@/ui/primitives/notices/Callout'
import { StepWindow } from '../StepWindow'
import { useSignupFlowContext } from '../signupFlowContext'
import { useAskedAttributes } from '../useAskedAttributes'
import { useStepForm } from '../useStepForm'
import { locationSchema } from './locationSchema'

/** Asks a new client where people will work. */
export function LocationStep() {
  const { t, word } = useI18n('signup.steps.location')
  // Takes the first client in the store. Without one an error with a retry shows, and since this
  // reads from the store, the form replaces it once a sync brings the client in.
  const [client] = useSyncResource('clients')
  const sync = useSync()
  if (client) return <LocationForm client={client} />
  return (
    <Callout
      error
      message={t('no-client')}
      actions={[{ key: 'retry', icon: 'redo', label: word('retry'), onAction: () => sync() }]}
    />
  )
}

interface LocationData {
  use_client_office_address: boolean
  location_model_attributes: object
  /**
   * May still hold what was typed before the toggle went back to the office's address.
   */
  address?: PostalAddress | null
}

function LocationForm({ client }: { client: Client }) {
  const { t } = useI18n('signup.steps.location')
  const { display_options } = useSignupFlowContext().signupFlow
  const { selection, schema: attributes } = useAskedAttributes('Location')
  const address = useAddressSchema()
  // The toggle starts on, so a client who changes nothing needs no address to pass.
  const form = useStepForm<LocationData>({
    request: 'create_location',
    initialData: { use_client_office_address: true, location_model_attributes: {} },
    // The schema is built from the data at hand, because the toggle decides whether the address
    // counts. With it on, a typed address without a street is no problem; with it off, it is.
    validate: (data) =>
      validateSchema(
        data,
        locationSchema({ attributes, address, usesOfficeAddress: data.use_client_office_address }),
      ),
    // one that was typed before the office's was chosen doesn't show
    prepareData: ({ address: typed, ...data }) =>
      data.use_client_office_address ? data : { ...data, address: typed },
  })
  return (
    <StepWindow
      step="location"
      intro={display_options.location_intro_text}
      form={form}
      submitLabel={t('submit')}
    >
      <PlaceFields client={client} />
      <AttributeSection name="location_model_attributes" model="Location" selection={selection} />
    </StepWindow>
  )
}

function PlaceFields({ client }: { client: Client }) {
  const { t } = useI18n('signup.steps.location')
  // Reads the live data of the form, so this has to be rendered within StepWindow.
  const data = useFormData<LocationData>()
  // The name field gets the address that applies now: with the toggle on that is the office's,
  // even if another was typed earlier.
  const address = data.use_client_office_address ? client.office_address : data.address
  return (
    <>
      <FormSection title={t('address')} icon="building">
        <FormField name="use_client_office_address" label={t('use-client-office-address')} hideLabel>
          <Toggle label={t('use-client-office-address')} />
        </FormField>
        {!data.use_client_office_address ? (
          <AddressLookupField name="address" />
        ) : (
          client.office_address && <AddressDisplay address={client.office_address} />
        )}
      </FormSection>
      <FormSection>
        <LocationNameField name="name" label={t('name')} clientName={client.name} address={address} />
      </FormSection>
    </>
  )
}
