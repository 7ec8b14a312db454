/*
 * Edits a known location: its record is cut down to the fields that the action takes, validated,
 * sent and followed by a return to the overview. The form starts from `location`, whose id goes
 * along as `location_id`, the same key that the schema is told to check.
 */
import { pick } from 'es-toolkit'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import { useServerAction } from '@/core/actions/useServerAction'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { EditedLocation } from '@/domain/actions/locations'
import type { Location } from '@/domain/records/people'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { LocationFields } from '../clients/form/LocationFields'
import { pickAddressFields } from '../clients/form/pickAddressFields'
import { useLocationSchema } from './useLocationSchema'

export function EditLocationForm({ location }: { location: Location }) {
  const editLocation = useServerAction({
    action: 'edit_location',
    deserialize: true,
    refetch: true,
    redirectTo: staffRoutes.clients.locations.show(location.id).overview,
  })
  // Decided by the stored name, not by what is being typed. A location without a name may stay so,
  // while one that has a name can't be emptied: the schema trims first, so '  ' becomes '' and
  // fails the minimum of 1. Fields and schema must get the same flag.
  const isNameOptional = !location.name
  const form = useForm<EditedLocation>({
    initialData: {
      location_id: location.id,
      ...pick(location, [
        'name',
        'billing_address',
        'billing_email',
        'contract_signer_contact_id',
        'cost_center',
      ]),
      address: pickAddressFields(location.address),
      custom_attributes: pickCustomFields(location),
    },
    validation: useLocationSchema('location_id', isNameOptional),
    onSubmit: editLocation,
  })
  return (
    <Form form={form}>
      <LocationFields
        location={location}
        clientName={location.client?.name}
        isNameOptional={isNameOptional}
      />
      <FormActions />
    </Form>
  )
}
