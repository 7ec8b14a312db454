import { partition, union } from 'es-toolkit'
import { useRef } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { toArray } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import type { RecordId } from '@/domain/records/values'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { LocationSelect } from './LocationSelect'

interface ClientLocationsFieldProps {
  name: string
  /** The field with the client or clients. */
  clientsName: string
}

/** Locations of the chosen clients: together with one of another client nothing would fit. Without clients, all. */
export function ClientLocationsField({ name, clientsName }: ClientLocationsFieldProps) {
  const [clients] = useFieldValue<RecordId | RecordId[] | null>(clientsName)
  const clientIds = toArray(clients ?? [])
  const locations = useSyncResource('locations')
  const offeredIds = clientIds.length
    ? locations.filter(({ client_id }) => clientIds.includes(client_id)).map(({ id }) => id)
    : undefined
  const [locationIds, setLocationIds] = useFieldValue<RecordId[] | null>(name)
  /** Those of clients that were taken out: with its client each comes back, or all locations would count. */
  const left = useRef<readonly RecordId[]>([])
  useChange(clientIds.join(), () => {
    if (!offeredIds) return
    const wanted = union(locationIds ?? [], left.current)
    const [offered, others] = partition(wanted, (id) => offeredIds.includes(id))
    left.current = others
    if (wanted.length) setLocationIds(offered)
  })
  return (
    <FormField name={name} optional>
      <LocationSelect multiple locationIds={offeredIds} />
    </FormField>
  )
}
