import type { LaborRelation, MomentOfRateCalculation, SalaryHouseTarget } from '@/domain/records/enumKeys'
import type { Client, ClientRateAgreement, Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { MarginFormula, SalaryHouse } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { ResourceLists } from '../types'
import { withParties } from '../worker/agreements'
import { findFirstMatchingRule, withRelation } from './priority'
import { getFirstDay } from './versions'

/** When the rates of a shift are set: as soon as it is created, or for the worker who is booked. */
export const getMomentOfRateCalculation = ({
  flow_configuration,
}: Pick<Shift, 'flow_configuration'>): MomentOfRateCalculation =>
  flow_configuration?.settings?.momentOfRateCalculation ?? 'Booking'

export interface SalaryHouseSearch {
  target: SalaryHouseTarget
  resources: ResourceLists<'salaryHouses'>
  shift: Shift
  client?: Client | null
  worker?: Worker | null
  agreement?: WorkerRateAgreement | ClientRateAgreement | null
  laborRelation?: LaborRelation | null
  momentOfCalculation?: MomentOfRateCalculation | null
  /** For who isn't paid by one, whatever the agreement has become since. */
  withoutScales?: boolean
}

/** A house must fit the agreement: its payout method, and its scale when the agreement is on one. */
function fitsAgreement(house: SalaryHouse, agreement: WorkerRateAgreement | ClientRateAgreement): boolean {
  const { type, salary_house_id } = agreement.rate
  if ('worker_id' in agreement && house.labor_relation !== agreement.payout_method?.labor_relation)
    return false
  if (type !== 'SalaryHouse') return house.rate_type !== 'Scales'
  return !salary_house_id || house.id === salary_house_id
}

/** The salary house whose surcharges, and perhaps rates, count for a shift. */
export function findSalaryHouse(search: SalaryHouseSearch): SalaryHouse | undefined {
  const { target, resources, shift, agreement, laborRelation, momentOfCalculation, withoutScales } = search
  const candidates = resources.salaryHouses.filter(
    (house) =>
      house.target === target &&
      (momentOfCalculation !== 'ShiftCreation' || house.rate_type === 'OnlySurcharges') &&
      (!withoutScales || house.rate_type !== 'Scales') &&
      (!agreement || fitsAgreement(house, agreement)) &&
      (!laborRelation || house.labor_relation === laborRelation) &&
      // next year's house, made in December, leaves that month as it is
      !(getFirstDay(house) > shift.date),
  )
  return findFirstMatchingRule(
    candidates,
    withRelation(withParties(shift, search), laborRelation, candidates),
  )
}

/** The formula between the worker's and the client's rate of a shift. */
export function findMarginFormula({
  marginFormulas,
  shift,
  worker,
  laborRelation,
}: {
  marginFormulas: readonly MarginFormula[]
  shift: Shift
  worker?: Worker | null
  laborRelation?: LaborRelation | null
}): MarginFormula | undefined {
  const candidates = marginFormulas.filter(
    ({ labor_relation }) => !labor_relation || labor_relation === laborRelation,
  )
  return findFirstMatchingRule(
    candidates,
    withRelation(withParties(shift, { worker }), laborRelation, candidates),
  )
}
