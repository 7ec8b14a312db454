import { useCallback, useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { RecordId } from '@/domain/records/values'
import { useClientContactLocations } from '@/domain/shifts/permissions'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'
import { buildLocationOption } from './locationOption'
import { tellApart } from './tellApart'

export interface LocationSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  /** What a client contact must be at a location to choose it; staff choose among all. */
  requiredRole?: Parameters<typeof useClientContactLocations>[0]
  /** Street and city in place of the city alone. */
  showAddress?: boolean
  /** Offers the locations of this client only. */
  clientId?: RecordId | null
  /** Offers these locations only. */
  locationIds?: readonly RecordId[] | null
}

/** A choice among the locations that the signed-in user deals with. */
export function LocationSelect<Value>({
  requiredRole,
  showAddress,
  clientId,
  locationIds,
  ...select
}: LocationSelectProps<Value>) {
  const locations = useClientContactLocations(requiredRole)
  const options = useMemo(() => {
    const offered = locations.filter(
      ({ id, client_id }) =>
        (!clientId || client_id === clientId) && (!locationIds || locationIds.includes(id)),
    )
    return sortByLabel(
      tellApart(
        offered.map((location) => ({
          ...buildLocationOption(location, { showAddress }),
          value: location.id,
        })),
      ),
    )
  }, [locations, clientId, locationIds, showAddress])

  // a location that was chosen before may no longer be offered
  const stored = useSyncResource('locations')
  const getDisplayValue = useCallback(
    (value: unknown) => {
      const location = stored.find(({ id }) => id === value)
      return (location && buildLocationOption(location).inFull?.label) ?? `#${value}`
    },
    [stored],
  )
  return <Select getDisplayValue={getDisplayValue} {...select} options={options} />
}
