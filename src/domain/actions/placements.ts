/*
 * Types the requests that create, edit and delete placements, merged into `ServerActions`.
 * Creating and editing share the same terms, and deleting borrows its request from the locations.
 */
import type { DeleteRequest } from '@/domain/actions/locations'
import type { Placement } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type PlacementTerms = Pick<
  Placement,
  | 'location_ids'
  | 'valid_from'
  | 'valid_through'
  | 'description'
  | 'notes_for_worker'
  | 'notes_for_client'
  | 'settings'
> &
  Partial<Pick<Placement, 'client_contact_user_ids' | 'client_contact_user_id'>>

/** Who is placed is absent until it is chosen. */
export interface CreatedPlacement
  extends PlacementTerms,
    Partial<Pick<Placement, 'worker_id' | 'client_id' | 'role_id' | 'placement_type_id'>> {}

/**
 * Has no worker, client, role or placement type: an edit changes the terms only.
 */
export interface EditedPlacement extends PlacementTerms {
  placement_id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_manual_placement: (placement: CreatedPlacement) => Placement[]
    edit_manual_placement: (placement: EditedPlacement) => void
    delete_placement: (request: DeleteRequest) => void
  }
}
