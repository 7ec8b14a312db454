import { selectPossibleJobs } from '@/blocks/shifts/selection/jobLinks'
import type { CommonShiftAttributes } from '@/domain/actions/shifts'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import { findById } from '@/domain/rates/worker/agreements'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import { listPossibleAudiences } from '../create/settleBasics'
import { selectOfferedPools } from '../create/useShiftPoolOptions'

interface MoveRecords {
  locations: readonly Location[]
  jobs: readonly Job[]
  pools: readonly Pool[]
  flowConfigurations: readonly FlowConfiguration[]
}

type Place = Pick<Shift, 'client_id' | 'location_id' | 'role_id'>

/** The agency's own jobs, which clients don't get, are for any place. */
function fitsJob(stored: CommonShiftAttributes, place: Place, jobs: readonly Job[]): boolean {
  const job = findById(jobs, stored.job_id)
  return job ? selectPossibleJobs([job], [place], stored).length > 0 : stored.role_id === place.role_id
}

/** To whom shifts are offered that were for a pool of their earlier place or role: as new ones there would be. */
function findNextAudience(
  { audience, audience_pool_id, flow_configuration_id }: CommonShiftAttributes,
  place: Place,
  { pools, flowConfigurations }: MoveRecords,
): Partial<CommonShiftAttributes> {
  const pool = findById(pools, audience_pool_id)
  const configuration = findById(flowConfigurations, flow_configuration_id)
  if (audience !== 'Pool' || !pool || !configuration || shiftMatchesPool({ shift: place, pool })) return {}
  const poolIds = selectOfferedPools(pools, place).map(({ id }) => id)
  const [next] = listPossibleAudiences(configuration, {}, { isStaff: false, poolIds })
  if (next === 'Pool') return poolIds.length ? { audience_pool_id: poolIds[0] } : {}
  return next ? { audience: next, audience_pool_id: null } : {}
}

/** Clients have no fields for the job and the pool of their shifts: these stay behind where they don't fit. */
export function followClientMove(
  before: CommonShiftAttributes | undefined,
  after: CommonShiftAttributes,
  records: MoveRecords,
): CommonShiftAttributes {
  const { location_id, role_id } = after
  const client_id = findById(records.locations, location_id)?.client_id
  const isMoved = before && (location_id !== before.location_id || role_id !== before.role_id)
  if (!isMoved || !client_id) return after
  const place = { client_id, location_id, role_id }
  return {
    ...after,
    ...(!fitsJob(before, place, records.jobs) && { link_to_job: 'None' as const, job_id: null }),
    ...findNextAudience(after, place, records),
  }
}
