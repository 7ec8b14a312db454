/*
 * Renders the form that creates a location and then leads to the overview of the new record. With
 * a `client` given, its id is in the initial data and its name is shown read-only; otherwise a
 * select fills `client_id`. The remaining fields sit in a component of their own that follows the
 * `client_id` in the form, so both ways lead through the same path.
 */
import { useMemo, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { CreatedLocation } from '@/domain/actions/locations'
import type { Client } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { Page } from '@/shell/page/Page'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { LocationFields } from '../clients/form/LocationFields'
import { useLocationSchema } from './useLocationSchema'

/** A new location, of the client that the page is about or of one to choose. */
export function CreateLocationPage({ client }: { client?: Client }) {
  const { t } = useI18n('staff.clients.locations.create')
  const createLocation = useServerAction({
    action: 'create_location',
    deserialize: true,
    toastMessage: t('created'),
    // The action answers with a list of records, of which the first is the new location. On an
    // empty list `location` is undefined, and so is the result, instead of an error on reading its
    // id.
    redirectTo: ({ records: [location] }) =>
      location && staffRoutes.clients.locations.show(location.id).overview,
  })
  // The initializer runs once, so the form gets the same object at each render. A `client` that
  // changes later is not taken over into `client_id`.
  const [initialData] = useState((): CreatedLocation => ({ client_id: client?.id, custom_attributes: {} }))
  const form = useForm<CreatedLocation>({
    initialData,
    validation: useLocationSchema('client_id'),
    onSubmit: createLocation,
  })
  // Stays undefined without a client, as there is no list of locations to point back to. The memo
  // keeps the array the same between renders for the same client.
  const locationsOfClient = useMemo(
    () =>
      client && [
        { routeKey: 'clients.edit', uri: staffRoutes.clients.locations.index(client.id), title: client.name },
      ],
    [client],
  )
  return (
    <BreadcrumbProvider append={locationsOfClient}>
      <Page type="Form">
        <Form form={form}>
          <FormSection>
            <FormField name="client_id">
              {client ? <ReadOnlyValue label={client.name} /> : <ResourceSelect resource="clients" />}
            </FormField>
          </FormSection>
          <FieldsOfChosenClient />
          <FormActions submit={{ icon: 'plus-square', label: t('submit') }} />
        </Form>
      </Page>
    </BreadcrumbProvider>
  )
}

/**
 * Reads the form's data and therefore has to be rendered inside `Form`; the page component stands
 * above it. Until a client is chosen the id is undefined, and `LocationFields` gets no client
 * name.
 */
function FieldsOfChosenClient() {
  const client = useSyncModel('clients', useFormData<RecordId | undefined>('client_id'))
  return <LocationFields clientName={client?.name} />
}
