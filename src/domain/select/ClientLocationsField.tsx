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
  useChange(clientIds.join(), () => {
    if (offeredIds && locationIds?.length) setLocationIds(locationIds.filter((id) => offeredIds.includes(id)))
  })
  return (
    <FormField name={name} optional>
      <LocationSelect multiple locationIds={offeredIds} />
    </FormField>
  )
}
