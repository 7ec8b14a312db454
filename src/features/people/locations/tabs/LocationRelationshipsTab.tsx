/*
 * Lists the relationships of a location, with totals but without page information.
 */
import { RelationshipsTable } from '@/blocks/people/RelationshipsTable'
import type { Location } from '@/domain/records/people'

export const LocationRelationshipsTab = ({ location }: { location: Location }) => (
  <RelationshipsTable location={location} table={{ showTotals: true, showPageInfo: false }} />
)
