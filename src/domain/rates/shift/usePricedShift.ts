import { useMemo } from 'react'
import type { Shift } from '@/domain/records/shifts'
import { useEnrichedModel } from '@/domain/store/enrichedModels'

const relations = {
  client: 'clients',
  location: 'locations',
  flow_configuration: 'flowConfigurations',
  placement: 'placements',
} as const

/** A shift that was read by itself, with what the rules for its rates look at. */
export function usePricedShift(shift: Shift) {
  const { client, location, flow_configuration, placement } = useEnrichedModel(shift, relations)
  return useMemo(() => {
    const joined: Shift = {
      ...shift,
      client: client ?? undefined,
      location: location ?? undefined,
      flow_configuration: flow_configuration ?? undefined,
    }
    return { shift: joined, placement }
  }, [shift, client, location, flow_configuration, placement])
}
