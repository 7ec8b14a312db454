import { useEffect, useRef } from 'react'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { RecordId } from '@/domain/records/values'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { followProposal } from './shiftChoice'

interface ProposedIdsProps {
  /** Of the field that holds the selected ids. */
  name: string
  ids: readonly RecordId[]
  /** What the user narrowed the proposal by: another choice proposes everything again. */
  choice: unknown
  /** Whether nothing joins the few that someone has picked by hand. */
  keepsPicks?: boolean
}

/**
 * Selects all that is proposed, in a field of the form. Records that come or go by themselves, such as hours
 * that someone approves meanwhile, leave the rest of the selection as it is. Shows nothing.
 */
export function ProposedIds({ name, ids: givenIds, choice: givenChoice, keepsPicks }: ProposedIdsProps) {
  const [, setSelected] = useFieldValue<RecordId[] | undefined>(name)
  const ids = useSteadyValue(givenIds)
  const choice = useSteadyValue(givenChoice)
  const proposed = useRef<{ ids: readonly RecordId[]; choice: unknown }>(undefined)

  useEffect(() => {
    const last = proposed.current
    proposed.current = { ids, choice }
    if (last?.ids === ids) return
    setSelected((selected = []) =>
      last && last.choice === choice ? followProposal(ids, last.ids, selected, keepsPicks) : [...ids],
    )
  }, [ids, choice, keepsPicks, setSelected])
  return null
}
