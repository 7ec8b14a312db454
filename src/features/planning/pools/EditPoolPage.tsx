/*
 * Fills the pool form with an existing pool, sends it as the edit_pool action and then goes to the
 * page of that pool. Fields, validation and request preparation are the same as for a new pool.
 */
import { pick } from 'es-toolkit'
import { useServerAction } from '@/core/actions/useServerAction'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { EditedPool } from '@/domain/actions/pools'
import { listPoolWorkerIds } from '@/domain/pools/poolMembers'
import type { Pool } from '@/domain/records/planning'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { PoolForm } from './PoolForm'
import { toPoolRequest } from './poolRequest'
import { usePoolValidation } from './usePoolValidation'

export function EditPoolPage({ pool }: { pool: Pool }) {
  const editPool = useServerAction<'edit_pool', EditedPool>({
    action: 'edit_pool',
    prepareData: toPoolRequest,
    redirectTo: staffRoutes.pools.show(pool.id).$,
  })
  // Only the picked fields enter the form, so a further editable field has to be added to this
  // list. Members are not picked but turned into worker_ids, the field that the form for a new
  // pool uses too.
  const form = useForm<EditedPool>({
    initialData: {
      ...pick(pool, ['id', 'pool_type', 'location_ids', 'client_ids', 'role_ids', 'title']),
      worker_ids: listPoolWorkerIds(pool),
    },
    validation: usePoolValidation(),
    onSubmit: editPool,
  })
  return (
    <Form form={form}>
      <PoolForm />
      <FormActions />
    </Form>
  )
}
