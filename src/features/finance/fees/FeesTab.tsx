/*
 * Lists the fees of one payer, newest first, each with its invoice. The payer's class and id form
 * the base filter, and the list gets the same worker or client.
 */
import { FeesList } from '@/blocks/fees/FeesList'
import { filterFromObject } from '@/core/filter/query'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Client, Worker } from '@/domain/records/people'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'

interface FeesTabProps {
  /**
   * Comes first: with both given, type and id in the filter are the worker's.
   */
  worker?: Worker
  client?: Client
}

/** What a worker or a client pays beside the hours. */
export const FeesTab = ({ worker, client }: FeesTabProps) => (
  <ApiResourceViewProvider
    uri="/resources/fees"
    options={{ include: ['invoice'] }}
    baseFilter={filterFromObject({
      payable_by_type: toModelClass(worker ? 'Worker' : 'Client'),
      payable_by_id: (worker ?? client)?.id,
    })}
    defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
  >
    <FeesList worker={worker} client={client} />
  </ApiResourceViewProvider>
)
