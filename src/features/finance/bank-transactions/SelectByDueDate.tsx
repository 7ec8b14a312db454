/*
 * Turns a chosen day into a selection of proposals by their keys, replacing what was selected
 * before, and tells how many there are.
 */
import { useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSelection } from '@/shell/dataviews/table/useSelection'
import { DateInput } from '@/ui/dates/DateInput'
import type { SepaTransactionProposal } from './sepaProposals'

/** Selects what is due before a day, and nothing else. */
export function SelectByDueDate({ proposals }: { proposals: readonly SepaTransactionProposal[] }) {
  const { t } = useI18n('modules.bank-transactions.create-sepa-batch')
  const feedback = useFeedback()
  const { setSelection } = useSelection()
  const [date, setDate] = useState<string | null>(null)

  function handleChange(next: string | null) {
    setDate(next)
    // Clearing the date leaves the selection as it is.
    if (!next) return
    // The day itself is left out: with '2026-03-16', what is due on the 15th is selected and what
    // is due on the 16th isn't.
    const due = proposals.filter(({ due_date }) => due_date < next)
    setSelection(due.map(({ key }) => key))
    feedback?.toast.success(t('selected-x-transactions', { count: due.length }))
  }

  return (
    <DateInput
      nullable
      beginLabel={t('select-with-due-date-before')}
      aria-label={t('select-with-due-date-before')}
      value={date}
      onChange={handleChange}
    />
  )
}
