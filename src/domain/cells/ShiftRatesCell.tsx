/*
 * Two table cells for the rates of a shift, sharing one layout. The first shows the client rate
 * alone and depends only on whether it is a number. The second shows both rates, but first decides
 * from the status and the flow configuration whether they are settled.
 */
import styled from '@emotion/styled'
import { useSyncModel } from '@/core/store/readers'
import { TermIcon } from '@/domain/labels/TermIcon'
import { VatNote } from '@/domain/labels/VatNote'
import { getMomentOfRateCalculation } from '@/domain/rates/rules/ruleChoice'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { space } from '@/ui/theme/styles'

/**
 * Names just the fields the cell reads, so that a row needn't be a whole shift.
 */
type PricedShift = Pick<
  Shift,
  'status' | 'flow_configuration_id' | 'worker_rate' | 'client_rate' | 'client_rate_includes_vat'
>

/** What a client pays for a shift, for clients themselves. */
export const ClientRateCell = ({ row }: { row: Pick<Shift, 'client_rate' | 'client_rate_includes_vat'> }) =>
  typeof row.client_rate === 'number' ? (
    <Rates>
      <span>
        {formatCurrency(row.client_rate)}
        <VatNote isIncluded={row.client_rate_includes_vat} />
      </span>
    </Rates>
  ) : (
    <EmptyValue />
  )

/** What the worker earns and the client pays for a shift, once that is settled. */
export function ShiftRatesCell({ row: shift }: { row: PricedShift }) {
  const isBooked = isBookedShift(shift)
  // A booked shift is settled whatever its flow says, so no flow is asked for then. The hook
  // itself must still be called, hence null instead of a condition around it.
  const flow = useSyncModel(isBooked ? null : 'flowConfigurations', shift.flow_configuration_id)
  // An unbooked shift counts as settled only if its flow calculates rates at "ShiftCreation". With
  // "Booking", or while the flow isn't found, the cell stays empty.
  const isSettled =
    isBooked || (flow && getMomentOfRateCalculation({ flow_configuration: flow }) === 'ShiftCreation')
  if (!isSettled) return null
  return (
    <Rates>
      <span>
        <TermIcon term="workerRate" /> {formatCurrency(shift.worker_rate)}
      </span>
      <span>
        <TermIcon term="clientRate" /> {formatCurrency(shift.client_rate)}
        <VatNote isIncluded={shift.client_rate_includes_vat} />
      </span>
    </Rates>
  )
}

/**
 * Digits of equal width keep amounts aligned from row to row, and nowrap keeps each amount on one
 * line.
 */
const Rates = styled.div`
  font-variant-numeric: tabular-nums;
  white-space: nowrap;

  > span {
    display: flex;
    align-items: center;
    gap: ${space(2)};
  }
`
