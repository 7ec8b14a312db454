/*
 * Prices a worker for a shift and lays the outcome out as a line of the booking screen. The rates
 * come from calculateShiftRates; the ids go into the line as plain values, while the amounts that
 * can still be changed each get an atom of their own. useBookShiftsPayload reads those atoms when
 * the request is made, so a changed amount ends up there and not in calculated_worker_rate or
 * calculated_client_rate.
 */
import { atom, type PrimitiveAtom } from 'jotai'
import { uniqueId } from '@/core/util/uniqueId'
import { calculateShiftRates, type ShiftRatesInput } from '@/domain/rates/shiftRates'
import type { PreparedShiftLine } from './createBookings'

/** The key tells the atoms of many bookings apart while developing. */
export function createKeyedAtom<Value>(key: string, value: Value): PrimitiveAtom<Value> {
  // Jotai takes a function as the reader of a derived atom, so the value must be plain data for
  // the cast to hold.
  const keyed = atom(value) as PrimitiveAtom<Value>
  keyed.debugLabel = key
  return keyed
}

/** Prices a shift for a worker; throws the coded errors of the rates. */
export function prepareShiftBooking(
  input: Pick<ShiftRatesInput, 'shift' | 'worker' | 'resources' | 'defaultWorkerVatRate'>,
): PreparedShiftLine {
  const { shift, worker } = input
  // Comes before any atom is made, so a pair that can't be priced leaves no half-filled line
  // behind.
  const { workerRate, clientRate, marginFormula, payoutMethod, laborRelation } = calculateShiftRates(input)
  // Shift 4 with worker 7 gives labels that start with booking-4-7-; the id behind it keeps a
  // second preparation of the same pair apart.
  const key = `booking-${shift.id}-${worker.id}-${uniqueId()}`
  return {
    shift,
    worker,
    shift_id: shift.id,
    salary_house_id: workerRate.salaryHouse?.id ?? null,
    client_salary_house_id: clientRate.salaryHouse?.id ?? null,
    margin_formula_id: marginFormula.id,
    payout_method_id: payoutMethod.id,
    worker_rate_agreement_id: workerRate.workerRateAgreement?.id ?? null,
    client_rate_agreement_id: clientRate.clientRateAgreement?.id ?? null,
    labor_relation: laborRelation,
    atoms: {
      worker_rate: createKeyedAtom(`${key}-worker-rate`, workerRate.baseRate),
      worker_vat_rate: createKeyedAtom(`${key}-worker-vat-rate`, workerRate.vatRate),
      worker_additional_rates: createKeyedAtom(`${key}-worker-additional-rates`, workerRate.additionalRates),
      client_rate: createKeyedAtom(`${key}-client-rate`, clientRate.baseRate),
      client_additional_rates: createKeyedAtom(`${key}-client-additional-rates`, clientRate.additionalRates),
    },
    calculated_worker_rate: workerRate,
    calculated_client_rate: clientRate,
    vat_is_included_in_client_rate: clientRate.rateIncludesVat,
  }
}
