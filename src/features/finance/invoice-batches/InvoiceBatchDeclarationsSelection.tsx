import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { Declaration } from '@/domain/records/shifts'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { DeclaredShiftsSelection } from '../declared-selection/DeclaredShiftsSelection'
import { ShiftChoiceFields } from '../declared-selection/ShiftChoiceFields'
import { useShiftChoice } from '../declared-selection/useShiftChoice'
import { type InvoiceTarget, listInvoiceableShifts } from './invoiceable'

interface InvoiceBatchDeclarationsSelectionProps {
  /** Of the field that holds the ids of the selected shifts. */
  name: string
  /** All that wait for an invoice. */
  declarations: readonly Declaration[]
  /** Keep it the same between renders. */
  target: InvoiceTarget
}

/** The declared shifts that a batch invoices. */
export function InvoiceBatchDeclarationsSelection({
  name,
  declarations,
  target,
}: InvoiceBatchDeclarationsSelectionProps) {
  const { t } = useI18n('components.invoices.create-batch-form')
  const shifts = useMemo(() => listInvoiceableShifts(declarations, target), [declarations, target])
  // a worker who pays was chosen already
  const { choice, chosen, fields } = useShiftChoice(shifts, { hideWorkers: target.payable_by === 'Worker' })
  return (
    <>
      {shifts.length ? <ShiftChoiceFields {...fields} /> : <NoContent message={t('no-declarations')} />}
      <DeclaredShiftsSelection name={name} shifts={chosen} choice={[target, choice]} sub showClientRates />
    </>
  )
}
