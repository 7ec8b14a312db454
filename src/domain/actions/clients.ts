import type { Client, Location, PostalAddress } from '@/domain/records/people'
import type { CustomAttributes, RecordId } from '@/domain/records/values'

interface ClientFields extends Pick<Client, 'name' | 'billing_address' | 'billing_email'> {
  custom_attributes?: CustomAttributes
}

interface LocationFields
  extends Partial<Pick<Location, 'name' | 'billing_address' | 'billing_email' | 'cost_center'>> {
  address?: PostalAddress | null
  custom_attributes?: CustomAttributes
}

export interface EditedClient
  extends ClientFields,
    Pick<Client, 'chamber_of_commerce_number' | 'contract_signer_contact_id' | 'office_address'> {
  client_id: RecordId
}

/** What becomes of a client that has signed itself up twice, or was known already. */
export interface ClientMerge {
  /** Goes away. */
  from_client_id: RecordId
  from_location_id?: RecordId
  to_client_id: RecordId
  /** Without one the location stays one of its own. */
  to_location_id?: RecordId | null
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_client: (request: { client: ClientFields; location: LocationFields }) => Client[]
    edit_client: (client: EditedClient) => void
    merge_similar_clients: (merge: ClientMerge) => Client[]
    validate_user: (request: { user_id: RecordId }) => void
  }
}
