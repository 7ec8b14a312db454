/*
 * Edits an existing client: its record is cut down to the editable fields to fill the form,
 * useClientSchema checks the input, and submitting runs the edit_client action, which refetches
 * and leads to the client's overview. ClientFields renders inputs whose names match keys of that
 * data, so a new field needs both an input there and a key here.
 */
import { pick } from 'es-toolkit'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import { useServerAction } from '@/core/actions/useServerAction'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { EditedClient } from '@/domain/actions/clients'
import type { Client } from '@/domain/records/people'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { ClientFields } from './form/ClientFields'
import { pickAddressFields } from './form/pickAddressFields'
import { useClientSchema } from './form/useClientSchema'

export function EditClientPage({ client }: { client: Client }) {
  const editClient = useServerAction({
    action: 'edit_client',
    refetch: true,
    redirectTo: staffRoutes.clients.show(client.id).overview,
  })
  // The record's id travels as client_id and has no input of its own. A client without an office
  // address starts with undefined there, since pickAddressFields turns null into undefined.
  const form = useForm<EditedClient>({
    initialData: {
      client_id: client.id,
      ...pick(client, [
        'name',
        'billing_address',
        'billing_email',
        'chamber_of_commerce_number',
        'contract_signer_contact_id',
      ]),
      office_address: pickAddressFields(client.office_address),
      custom_attributes: pickCustomFields(client),
    },
    validation: useClientSchema(),
    onSubmit: editClient,
  })
  return (
    <Form form={form}>
      <ClientFields client={client} />
      <FormActions />
    </Form>
  )
}
