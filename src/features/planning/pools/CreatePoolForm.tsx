/*
 * Sets up the form for a new pool, with starting values from the query string, and sends it as the
 * create_pool action. The form checks its fields with the pool validation, and toPoolRequest
 * prepares them for the server.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useQueryParam } from '@/core/query/useQueryParam'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { PoolFields } from '@/domain/actions/pools'
import { PoolType } from '@/domain/enums/people'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { PoolForm } from './PoolForm'
import { toPoolRequest } from './poolRequest'
import { usePoolValidation } from './usePoolValidation'

/** A new pool; a link can say of which type, and for which client and location. */
export function CreatePoolForm() {
  const [poolType] = useQueryParam({ name: 'type', castAs: PoolType })
  // The parameter is spelled locatie, so links that fill in a location have to use that word.
  const [locationId] = useQueryParam({ name: 'locatie', castAs: 'number' })
  const [clientId] = useQueryParam({ name: 'client', castAs: 'number' })
  const { pools } = staffRoutes
  const createPool = useServerAction<'create_pool', PoolFields>({
    action: 'create_pool',
    prepareData: toPoolRequest,
    deserialize: true,
    // Goes to the first record of the answer, or to the index of pools when there is none.
    redirectTo: ({ records: [pool] }) => (pool ? pools.show(pool.id).$ : pools.index),
  })
  // Without a type in the link the pool becomes a Planning one. A location id of 7 becomes [7];
  // without one the field is undefined, not an empty list.
  const form = useForm<PoolFields>({
    initialData: {
      pool_type: poolType ?? 'Planning',
      worker_ids: [],
      location_ids: locationId ? [locationId] : undefined,
      client_ids: clientId ? [clientId] : undefined,
    },
    validation: usePoolValidation(),
    onSubmit: createPool,
  })
  return (
    <Form form={form}>
      <PoolForm />
      <FormActions />
    </Form>
  )
}
