import type { Location, PostalAddress } from '@/domain/records/people'
import type { CustomAttributes, RecordId } from '@/domain/records/values'

interface SentLocation
  extends Partial<Pick<Location, 'name' | 'billing_address' | 'billing_email' | 'cost_center'>> {
  address?: PostalAddress | null
  custom_attributes: CustomAttributes
}

export interface CreatedLocation extends SentLocation {
  /** Absent until one is chosen. */
  client_id?: RecordId
}

export interface EditedLocation extends SentLocation, Pick<Location, 'contract_signer_contact_id'> {
  location_id: RecordId
}

/** Takes away a record that may have shifts; with those only when an administrator insists. */
export interface DeleteRequest {
  id: RecordId
  force_delete: boolean
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_location: (location: CreatedLocation) => Location[]
    edit_location: (location: EditedLocation) => Location[]
    delete_location: (request: DeleteRequest) => void
    delete_client: (request: DeleteRequest) => void
  }
}
