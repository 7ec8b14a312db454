/*
 * Prices every pair of a requested shift and worker and answers with one entry for each. One
 * pricing serves the whole request; readRates brings its result down to an average per hour, and
 * clients get a version with less in it. A pair that fails to be priced becomes an entry with
 * state Error, so the other pairs still get their rates.
 */
import { sumBy } from 'es-toolkit'
import { z } from 'zod'
import { getRatePeriodHours } from '@/domain/rates/amounts'
import { roundToCents } from '@/domain/rates/money'
import type { WorkerRate } from '@/domain/rates/worker/workerRate'
import type { Worker } from '@/domain/records/people'
import type { Rate, ServerShiftRates } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { getErrorCode } from '@/ui/errors/errorDetails'
import { createPricing, type Pricing } from '../pricing'
import { json } from '../server/http/answers'
import { isWithoutRates } from '../server/records/access'
import { type ActionTable, defineAction, requireRecord } from './action'

type Rates = Extract<ServerShiftRates, { state: 'Success' }>

/** What an hour comes to over the whole shift, surcharges included. */
function averageRate({ effectiveRates, rate }: Pick<WorkerRate, 'effectiveRates' | 'rate'>): Rate {
  // Periods weigh by their length: 6 hours at 20 and 2 hours at 30 make 180 over 8 hours, so 22.50
  // and not 25.
  const hours = sumBy(effectiveRates, getRatePeriodHours)
  // Rounding happens once, after the division, so the cents of separate periods don't add up to a
  // difference.
  const average = (vat: keyof Rate) =>
    roundToCents(sumBy(effectiveRates, (period) => period.rate[vat] * getRatePeriodHours(period)) / hours)
  // Without hours there is nothing to divide by, so the plain rate stands in for the average.
  return hours ? { withoutVat: average('withoutVat'), withVat: average('withVat') } : rate
}

function readRates(pricing: Pricing, shift: Shift, worker: Worker): Omit<Rates, 'shiftId' | 'workerId'> {
  // The last argument tells whether this worker is the one already on the shift, as rates are also
  // asked for workers who are not.
  const { clientRate, workerRate } = pricing.price(shift, worker, shift.worker_id === worker.id)
  return {
    state: 'Success',
    clientRate: averageRate(clientRate),
    displayClientRateIncludingVat: clientRate.displayIncludingVat,
    mediationIsVisibleForClient: clientRate.mediationIsVisibleForClient,
    workerRate: { withoutVat: averageRate(workerRate).withoutVat },
    workerVatRate: workerRate.vatRate,
  }
}

/** What workers earn is kept from clients, unless the agency shows them its margin. */
const hideFromClient = ({ workerRate, workerVatRate, ...rates }: ReturnType<typeof readRates>) =>
  rates.mediationIsVisibleForClient ? { ...rates, workerRate, workerVatRate } : rates

export const shiftRateActions: ActionTable = {
  calculate_shift_rates: defineAction(
    ['Staff', 'Client'],
    z.object({ shift_ids: z.array(z.number()), worker_ids: z.array(z.number()) }),
    ({ shift_ids, worker_ids }, context) => {
      // Whoever may not see rates gets an empty list and no error, before any id is looked up.
      if (isWithoutRates(context.database, context.user)) return json([])
      const pricing = createPricing(context.database)
      const workers = worker_ids.map((id) => requireRecord(context, 'workers', id))
      const priceFor = (shift: Shift, worker: Worker): ServerShiftRates => {
        const ids = { shiftId: shift.id, workerId: worker.id }
        try {
          const rates = readRates(pricing, shift, worker)
          return {
            ...ids,
            ...(context.user.type === 'Client' ? hideFromClient(rates) : rates),
          }
        } catch (error) {
          // Only pricing is caught here. The records are required outside this function, so a
          // refusal there ends the whole request.
          return { ...ids, state: 'Error', errorCode: getErrorCode(error) ?? String(error) }
        }
      }
      // Entries are grouped by shift: shifts 1 and 2 with workers 7 and 8 give 1-7, 1-8, 2-7, 2-8.
      return json(
        shift_ids
          .map((id) => requireRecord(context, 'shifts', id))
          .flatMap((shift) => workers.map((worker) => priceFor(shift, worker))),
      )
    },
  ),
}
