/*
 * Hands a pool to the shared form for deletion, with the delete_pool action and the index of pools
 * as the next page.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Pool } from '@/domain/records/planning'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'

export const DeletePoolPage = ({ pool }: { pool: Pool }) => (
  <DeleteModelForm model={pool} action="delete_pool" onDeleted={() => staffRoutes.pools.index} />
)
