/*
 * Shows the base hourly rate of a worker for one planning cell: a loading sign while it is being
 * calculated, an empty value if that fails, and otherwise the amount as currency.
 */
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import type { PlanningCellIds } from '../../rates/planningCellRates'
import { usePlanningCellRate } from '../../rates/usePlanningCellRate'

/** What a worker would earn an hour. */
export function AlertWorkerRateCell(cell: PlanningCellIds) {
  const rates = usePlanningCellRate(cell)
  if (rates.state === 'Calculating') return <LoadingIndicator />
  return rates.state === 'Error' ? <EmptyValue /> : formatCurrency(rates.workerRate.baseRate)
}
