import { groupBy, sortBy } from 'es-toolkit'
import { getMomentOfRateCalculation } from '@/domain/rates/rules/ruleChoice'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isOpenShift } from '@/domain/shifts/rules'

interface Resources {
  shifts: readonly Shift[]
  flowConfigurations: readonly FlowConfiguration[]
}

/**
 * Shifts to come that should bring their rates along and have none, such as those that clients ask for: until staff
 * fill them in, nobody can be booked. Those of one client, role and labour relation are together, the soonest first:
 * they often have the same rates, and a form is only saved when all of its shifts have theirs.
 */
export function findUnpricedShifts({ shifts, flowConfigurations }: Resources, today: ApiDate): Shift[][] {
  const pricedAtCreation = new Set(
    flowConfigurations
      .filter((flow) => getMomentOfRateCalculation({ flow_configuration: flow }) === 'ShiftCreation')
      .map(({ id }) => id),
  )
  const unpriced = shifts.filter(
    (shift) =>
      isOpenShift(shift) &&
      shift.date >= today &&
      pricedAtCreation.has(shift.flow_configuration_id) &&
      [shift.worker_rate, shift.client_rate].some((rate) => typeof rate !== 'number'),
  )
  return Object.values(
    groupBy(
      sortBy(unpriced, ['starts_at']),
      // a freelancer's price is no wage
      ({ client_id, role_id, labor_relation }) => `${client_id}-${role_id}-${labor_relation ?? ''}`,
    ),
  )
}
