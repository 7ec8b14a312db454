/*
 * Checks what happens to the job and the pool of shifts when a client moves them to another
 * location or role. Each case merges a starting point and a move into the same base attributes,
 * runs followClientMove with a small fixed set of records, and looks only at the fields it names.
 */
import { expect, test } from 'vitest'
import type { CommonShiftAttributes } from '@/domain/actions/shifts'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { FlowConfigurationSettings } from '@/domain/records/settings'
import type { Job } from '@/domain/records/shifts'
import { followClientMove } from './clientMove'

const stored: CommonShiftAttributes = {
  ...{ location_id: 3, role_id: 2, flow_configuration_id: 1, flow_preset: 'Default' },
  ...{ link_to_job: 'None', job_id: null, audience: 'Everyone', audience_pool_id: null },
}
const ofJob = (job_id: number) => ({ link_to_job: 'Existing', job_id }) as const
const ofPool = (audience_pool_id: number | null) => ({ audience: 'Pool', audience_pool_id }) as const
/**
 * Without a role or location of its own; `follow` adds a role to job 8 and a location to job 9, so
 * each is bound by one thing only.
 */
const job = { title: { nl: 'Kok' }, can_have_shifts: true, settings: {}, client_id: 7 }
const pool = { pool_type: 'Planning' as const, client_ids: [7], location_ids: null }

/**
 * Both locations have client 7, so a move changes the location or the role but never the client.
 */
const follow = (
  before: Partial<CommonShiftAttributes>,
  move: Partial<CommonShiftAttributes>,
  settings: FlowConfigurationSettings = {},
) =>
  followClientMove(
    { ...stored, ...before },
    { ...stored, ...before, ...move },
    {
      locations: [3, 4].map((id) => ({ id, client_id: 7 }) as Location),
      jobs: [{ ...job, id: 8, role_id: 2 } as Job, { ...job, id: 9, location_id: 3 } as Job],
      pools: [{ ...pool, id: 5, role_ids: [2] } as Pool, { ...pool, id: 6, role_ids: [6] } as Pool],
      flowConfigurations: [{ id: 1, title: '', sort_order: 1, is_system_configuration: false, settings }],
    },
  )

// Job 10 is not among the records, so just the role decides: it stays while the role is 2 and goes
// when that becomes 6.
test.each([
  ['stays with one of the role at another location', ofJob(8), { location_id: 4 }, ofJob(8)],
  ['leaves one of another role', ofJob(8), { role_id: 6 }, { link_to_job: 'None', job_id: null }],
  ['leaves one of another location', ofJob(9), { location_id: 4 }, { link_to_job: 'None', job_id: null }],
  ["stays with the agency's own at another location", ofJob(10), { location_id: 4 }, ofJob(10)],
  ["leaves the agency's own with another role", ofJob(10), { role_id: 6 }, { link_to_job: 'None' }],
  ['stays with one that it has, while nothing moves', ofJob(9), { role_id: 2 }, ofJob(9)],
])('of jobs, a request that a client moves %s', (_, before, move, expected) => {
  expect(follow(before, move)).toMatchObject({ ...move, ...expected })
})

test('a request that a client moves out of its pool is offered as a new one would be', () => {
  const poolOnly: FlowConfigurationSettings = { allowedShiftAudiences: ['Pool'] }
  expect(follow(ofPool(5), { location_id: 4 })).toMatchObject(ofPool(5))
  expect(follow(ofPool(5), { role_id: 6 })).toMatchObject({ audience: 'Everyone', audience_pool_id: null })
  // Pool 6 is the only one for role 6, so it replaces pool 5 where pools are the only audience
  // allowed.
  expect(follow(ofPool(5), { role_id: 6 }, poolOnly)).toMatchObject(ofPool(6))
  // the agency sees to what nobody can be found for
  expect(follow(ofPool(5), { role_id: 9 }, poolOnly)).toMatchObject(ofPool(5))
})
