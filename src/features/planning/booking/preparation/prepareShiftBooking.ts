/*
 * Prices one shift for one worker and returns the line that a booking card shows and edits. The
 * calculated rates supply both the fixed ids of the line and the starting values of its atoms. The
 * editable values live in the atoms, while the calculated rates stay beside them as they were.
 * Where the margin formula starts from the worker rate, the two rate atoms share one stored value.
 */
import { atom, type PrimitiveAtom, type SetStateAction } from 'jotai'
import { uniqueId } from '@/core/util/uniqueId'
import { findPlacementToBook } from '@/domain/planning/placements'
import { clientRateFor, workerRateFor } from '@/domain/rates/linkedRates'
import { calculateShiftRates, type ShiftRates, type ShiftRatesInput } from '@/domain/rates/shift/shiftRates'
import type { PlacementResources } from '@/domain/rates/types'
import type { Money } from '@/domain/records/values'
import type { PreparedShiftLine } from '../createBookings'

/** The key tells the atoms of many bookings apart while developing. */
export function createKeyedAtom<Value>(key: string, value: Value): PrimitiveAtom<Value> {
  // Jotai takes a function given to atom() for a derived read, so the value must not be a function
  // itself.
  const keyed = atom(value) as PrimitiveAtom<Value>
  keyed.debugLabel = key
  return keyed
}

interface ShiftBookingInput extends Pick<ShiftRatesInput, 'shift' | 'worker' | 'defaultWorkerVatRate'> {
  resources: ShiftRatesInput['resources'] & PlacementResources
}

/** Where the client pays what the worker gets with a margin on top, each rate follows the other. */
function createRateAtoms(
  key: string,
  rates: ShiftRates,
  resources: ShiftRatesInput['resources'],
): Pick<PreparedShiftLine['atoms'], 'worker_rate' | 'client_rate'> {
  const worker_rate = createKeyedAtom(`${key}-worker-rate`, rates.workerRate.baseRate)
  // With any other source the two rates are stored apart, and changing one leaves the other as it
  // is.
  if (rates.marginFormula.source_rate !== 'WorkerRate') {
    return { worker_rate, client_rate: createKeyedAtom(`${key}-client-rate`, rates.clientRate.baseRate) }
  }
  const link = { rates, resources }
  // Stores nothing itself. Reading converts the current worker rate, and writing converts the
  // amount back and sets the worker rate. What is read after a write is therefore that worker rate
  // converted again, not the amount as it was written.
  const client_rate: PrimitiveAtom<Money> = atom(
    (get) => clientRateFor(get(worker_rate), link),
    (get, set, change: SetStateAction<Money>) => {
      // An updater function gets the client rate as it follows from the worker rate at that
      // moment.
      const amount = typeof change === 'function' ? change(get(client_rate)) : change
      set(worker_rate, workerRateFor(amount, link))
    },
  )
  return { worker_rate, client_rate }
}

/** Prices a shift for a worker, under the placement that they have; throws the coded errors of the rates. */
export function prepareShiftBooking(input: ShiftBookingInput): PreparedShiftLine {
  const { shift, worker } = input
  // The placement is looked up first because it is part of what the rates are calculated from. A
  // throw from either call goes on to the caller, and no line is made.
  const rates = calculateShiftRates({ ...input, placement: findPlacementToBook(input) })
  const { workerRate, clientRate, marginFormula, payoutMethod, laborRelation } = rates
  // The unique part keeps the labels apart when the same shift and worker are prepared again.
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
      ...createRateAtoms(key, rates, input.resources),
      worker_vat_rate: createKeyedAtom(`${key}-worker-vat-rate`, workerRate.vatRate),
      worker_additional_rates: createKeyedAtom(`${key}-worker-additional-rates`, workerRate.additionalRates),
      client_additional_rates: createKeyedAtom(`${key}-client-additional-rates`, clientRate.additionalRates),
    },
    calculated_worker_rate: workerRate,
    calculated_client_rate: clientRate,
    vat_is_included_in_client_rate: clientRate.rateIncludesVat,
  }
}
