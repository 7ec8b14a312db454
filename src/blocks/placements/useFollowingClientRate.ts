/*
 * Works out which margin formula would apply to a shift in the placement, and tells whether that
 * formula starts from the worker's rate. The parties are looked up in the store and put together
 * as a shift, which first finds a flow configuration and then, with it, the formula.
 */
import { useSyncModel, useSyncModels, useSyncResources } from '@/core/store/readers'
import type { CreatedPlacement } from '@/domain/actions/placements'
import { findFirstMatchingRule } from '@/domain/rates/rules/priority'
import { describePlace, findMatchingFlowConfigurations } from '@/domain/shifts/flowConfigurations'

export type PlacementParties = Pick<
  CreatedPlacement,
  'placement_type_id' | 'worker_id' | 'client_id' | 'role_id' | 'location_ids'
>

/** Whether the client of a placement pays what the worker gets with a margin on top, not a rate of its own. */
export function useFollowingClientRate({
  placement_type_id,
  location_ids,
  ...parties
}: PlacementParties): boolean {
  const type = useSyncModel('placementTypes', placement_type_id)
  const worker = useSyncModel('workers', parties.worker_id)
  const client = useSyncModel('clients', parties.client_id)
  const role = useSyncModel('roles', parties.role_id)
  // Only the first location counts, even if the placement has more.
  const [location] = useSyncModels('locations', location_ids ?? [])
  const { marginFormulas, flowConfigurations } = useSyncResources('marginFormulas', 'flowConfigurations')
  // Stands below the hooks, which React needs in the same order on each render.
  if (!type) return false
  const { labor_relation } = type
  const place = location && describePlace(location)
  const shift = { ...place, ...parties, worker, client, role, labor_relation }
  const [flow] = findMatchingFlowConfigurations({ resources: { flowConfigurations }, shift })
  // A formula without a labour relation goes for every type. If no rule matches, the answer is
  // false.
  const formula = findFirstMatchingRule(
    marginFormulas.filter((each) => !each.labor_relation || each.labor_relation === labor_relation),
    { ...shift, flow_configuration: flow, flow_configuration_id: flow?.id },
  )
  return formula?.source_rate === 'WorkerRate'
}
