/*
 * Selects placements from the store by whom they are for, how they came about and whether they
 * hold today. The filter is a plain function, and the hook supplies it with the synced records and
 * the current day.
 */
import { useMemo } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'
import { isValidOnDay } from '@/domain/validity'

/**
 * Conditions left out or null don't narrow the result; those given must all hold.
 */
export interface PlacementSearch {
  worker?: Pick<Worker, 'id'> | null
  client?: Pick<Client, 'id'> | null
  location?: Pick<Location, 'id' | 'client_id'> | null
  /** Only those that are valid today. */
  onlyActive?: boolean
  includeAutomaticPlacements?: boolean
}

/** A placement without locations is for the client as a whole. */
const isAtLocation = (placement: Placement, { id, client_id }: Pick<Location, 'id' | 'client_id'>) =>
  placement.client_id === client_id &&
  (!placement.location_ids?.length || placement.location_ids.includes(id))

/**
 * Keeps the order of the records. Without a third argument the day is read from the clock at the
 * time of the call.
 */
export const selectPlacements = (
  placements: readonly Placement[],
  { worker, client, location, onlyActive, includeAutomaticPlacements }: PlacementSearch,
  today = toApiDate('Today'),
): Placement[] =>
  placements.filter(
    (placement) =>
      (includeAutomaticPlacements || placement.mode !== 'Automatic') &&
      (!worker || placement.worker_id === worker.id) &&
      (!client || placement.client_id === client.id) &&
      (!location || isAtLocation(placement, location)) &&
      (!onlyActive || isValidOnDay(placement, today)),
  )

/** The placements of a worker, a client or a location; by default only those that staff made. */
export function usePlacements({
  worker,
  client,
  location,
  onlyActive,
  includeAutomaticPlacements,
}: PlacementSearch = {}): Placement[] {
  const placements = useSyncResource('placements')
  const today = useToday()
  // Worker, client and location are compared by identity, so a new object with the same id filters
  // again. With today among the dependencies, onlyActive follows when the day changes.
  return useMemo(
    () =>
      selectPlacements(
        placements,
        { worker, client, location, onlyActive, includeAutomaticPlacements },
        today,
      ),
    [placements, worker, client, location, onlyActive, includeAutomaticPlacements, today],
  )
}
