import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { sortByPriority } from '@/domain/rates/rules/priority'
import { shiftFilterAppliesTo } from '@/domain/rates/rules/shiftFilterAppliesTo'
import type { MarginFormula, SalaryHouse } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import type { RatesContext } from './useRateAgreements'

/** The rules that can matter to a client, a location or a worker, by priority. */
export function useRulesOfContext<Rule extends MarginFormula | SalaryHouse>(
  rules: readonly Rule[],
  { client, location, worker }: RatesContext,
): Rule[] {
  const clients = useSyncResource('clients')
  return useMemo(
    () =>
      sortByPriority(
        rules.filter(({ shift_filter }) =>
          shiftFilterAppliesTo(shift_filter, { client, location, worker }, { clients }),
        ),
      ),
    [rules, client, location, worker, clients],
  )
}

/** Gives how many booked and declared shifts of a client, a location or a worker are priced by a rule. */
export function useCountShifts({ client, location, worker }: RatesContext) {
  const shifts = useSyncFilteredModels('shifts', {
    status: ['Booked', 'Declared'],
    ...(worker && { worker_id: worker.id }),
    ...(client && { client_id: client.id }),
    ...(location && { location_id: location.id }),
  })
  return (rule: PlatformRecord, ...fields: (keyof Shift)[]) =>
    shifts.filter((shift) => fields.some((field) => shift[field] === rule.id)).length
}
