import { useRef } from 'react'
import type { RecordId } from '@/domain/records/values'
import { useFieldValue } from '@/ui/forms/useFieldValue'

type Client = RecordId | null | undefined
type Choice = RecordId | RecordId[] | null | undefined

/**
 * The client in a form that also asks for its locations, and the function that changes it: what was chosen of them
 * goes when another client comes, and comes back with its own. `none` is what a client begins with.
 */
export function useClientWithLocation(clientField: string, locationField: string, none: null | undefined) {
  const [clientId, setClientId] = useFieldValue<Client>(clientField)
  const [choice, setChoice] = useFieldValue<Choice>(locationField)
  const earlierChoices = useRef(new Map<Client, Choice>())

  function changeClient(next: Client) {
    if (next === clientId) return
    earlierChoices.current.set(clientId, choice)
    setClientId(next)
    setChoice(earlierChoices.current.get(next) ?? none)
  }

  return [clientId, changeClient] as const
}
