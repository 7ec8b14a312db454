/*
 * Shows a client's relationships with grouping by worker allowed, totals on and page info off.
 */
import { RelationshipsTable } from '@/blocks/people/RelationshipsTable'
import type { Client } from '@/domain/records/people'

export const ClientRelationshipsTab = ({ client }: { client: Client }) => (
  <RelationshipsTable client={client} allowGroupByWorker table={{ showTotals: true, showPageInfo: false }} />
)
