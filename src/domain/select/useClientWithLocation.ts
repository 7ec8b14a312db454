import { useRef } from 'react'
import type { RecordId } from '@/domain/records/values'
import { useFieldValue } from '@/ui/forms/useFieldValue'

type Choice = RecordId | null | undefined

/**
 * The client in a form that also asks for one of its locations, and the function that changes it: the location
 * goes when another client comes, and comes back with its own.
 */
export function useClientWithLocation(clientField: string, locationField: string) {
  const [clientId, setClientId] = useFieldValue<Choice>(clientField)
  const [locationId, setLocationId] = useFieldValue<Choice>(locationField)
  const earlierLocations = useRef(new Map<Choice, Choice>())

  function changeClient(next: Choice) {
    if (next === clientId) return
    earlierLocations.current.set(clientId, locationId)
    setClientId(next)
    setLocationId(earlierLocations.current.get(next) ?? null)
  }

  return [clientId, changeClient] as const
}
