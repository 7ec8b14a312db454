/*
 * Selects the synced relationships that match the given worker, client and location, joins the
 * records of those three parties to them, and adds their statuses as of today. A viewer who isn't
 * staff gets the selection bounded by the locations where they hold one of viewerRoles. Each step
 * feeds the next: store, selection, join, statuses.
 */
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import type { Relationship } from '@/domain/records/people'
import { useClientContactLocations } from '@/domain/shifts/permissions'
import { type EnrichedModel, useEnrichedModels } from '@/domain/store/enrichedModels'
import {
  type HumanStatuses,
  type RelationshipSearch,
  selectRelationships,
  type WorkDates,
  withHumanStatuses,
} from './relationships'

/** With one of these a client contact knows who works at a location. */
export const viewerRoles = ['View', 'Edit'] as const
const parties = { worker: 'workers', client: 'clients', location: 'locations' } as const
/**
 * Shared by all calls and typed never[], so that it can stand in for a list of whichever Model is
 * asked for.
 */
const noRelationships: never[] = []

export type JoinedRelationship = EnrichedModel<Relationship, typeof parties> & HumanStatuses

/** Relationships with their statuses of today. */
function useHumanStatuses<Model extends WorkDates>(
  relationships: readonly Model[] | null | undefined,
): (Model & HumanStatuses)[] {
  const today = useToday()
  // The statuses depend on the day as well as on the records, so another value of today computes
  // them anew even if no relationship has changed.
  return useMemo(
    () => (relationships ?? noRelationships).map((one) => withHumanStatuses(one, today)),
    [relationships, today],
  )
}

/** What workers and places have had to do with each other, as far as the signed-in user may know. */
export function useRelationships({
  worker,
  client,
  location,
  groupByClient,
  groupByWorker,
}: Omit<RelationshipSearch, 'allowedLocationIds'> = {}): JoinedRelationship[] {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const locations = useClientContactLocations(viewerRoles)
  const relationships = useSyncResource('relationships')
  // The memo below depends on the ids rather than on the objects, so a caller may pass a new { id:
  // 5 } on each render without the selection being made again.
  const [workerId, clientId, locationId] = [worker?.id, client?.id, location?.id]
  const selected = useMemo(() => {
    const partyOf = (id: number | undefined) => (id === undefined ? undefined : { id })
    return selectRelationships(relationships, {
      worker: partyOf(workerId),
      client: partyOf(clientId),
      location: partyOf(locationId),
      groupByClient,
      groupByWorker,
      allowedLocationIds: isStaff ? undefined : new Set(locations.map(({ id }) => id)),
    })
  }, [relationships, workerId, clientId, locationId, groupByClient, groupByWorker, isStaff, locations])
  const joined = useEnrichedModels(selected, parties, false)
  return useHumanStatuses(joined)
}
