import { groupBy, sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import type { Client, Location } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useFromToday } from '@/domain/shifts/useShifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** Whose requests these are. */
export type RequestOwner = { client: Pick<Client, 'id'> } | { location: Pick<Location, 'id'> }

/** The open shifts of one location and role, for one job or without any. */
export interface ActiveRequest {
  key: string
  shifts: [Shift, ...Shift[]]
  location?: Location
  role?: Role
  job?: Job
  dateRange: [first: ApiDate, last: ApiDate]
}

const buildKey = ({ location_id, role_id, job_id }: Shift) => [location_id, role_id, job_id ?? 0].join('/')

/** Open shifts together as they were asked for, the first to begin on top. */
export function groupActiveRequests(shifts: readonly Shift[]): ActiveRequest[] {
  const sorted = sortBy(shifts, ['starts_at', 'ends_at'])
  const requests = Object.entries(groupBy(sorted, buildKey)).flatMap(([key, group]): ActiveRequest[] => {
    const [first, ...others] = group
    const dates = group.map(({ date }) => date).sort()
    const [firstDate, lastDate] = [dates[0], dates.at(-1)]
    if (!first || !firstDate || !lastDate) return []
    const { location, role, job } = first
    return [{ key, shifts: [first, ...others], location, role, job, dateRange: [firstDate, lastDate] }]
  })
  return sortBy(requests, [({ dateRange }) => dateRange[0]])
}

/** What a client, or one of its locations, still asks workers for. */
export function useActiveRequests(owner: RequestOwner): ActiveRequest[] {
  const ownShifts = 'client' in owner ? { client_id: owner.client.id } : { location_id: owner.location.id }
  const shifts = useSyncFilteredModels('shifts', { status: 'Open', date: useFromToday(), ...ownShifts })
  return useMemo(() => groupActiveRequests(shifts), [shifts])
}
