/*
 * Lists the documents that belong to a location and lets new ones be added.
 */
import { ModelDocumentsTable } from '@/blocks/documents/ModelDocumentsTable'
import type { Location } from '@/domain/records/people'

export const LocationDocumentsTab = ({ location }: { location: Location }) => (
  <ModelDocumentsTable model={location} allowCreate />
)
