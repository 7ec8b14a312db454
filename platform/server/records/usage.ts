/*
 * Gives staff a bill per month: what shifts, invoices and signed contracts cost at fixed prices,
 * less a discount. The route takes the months from the shifts, and `describeMonth` counts each
 * month's records and prices them, with `priceHours` for the hours. The amounts are computed anew
 * at each request.
 */
import { round, sumBy } from 'es-toolkit'
import { getDeclaredHours } from '@/domain/declarations/declaredHours'
import type { MonthlyUsage, PricePeriod } from '@/domain/records/usage'
import type { Database } from '../../database'
import { json } from '../http/answers'
import { forbidden } from '../http/refusal'
import { type Route, userRoute } from '../http/routing'

const prices: PricePeriod = {
  percentage: 10,
  tranches: [
    { from_number_of_hours: 0, price_per_hour: 0.185 },
    { from_number_of_hours: 1000, price_per_hour: 0.145 },
  ],
  costs_per_invoice: 0.45,
  costs_per_worker_invoice: 0.75,
  costs_per_signed_contract: 0.95,
  custom_mobile_app_yearly_costs: 1200,
}

/**
 * Each tranche prices just the hours between its start and the next one's, so the tranches must
 * stand in ascending order. 1200 hours cost 1000 × 0.185 + 200 × 0.145 = 214; for 600 hours the
 * second tranche comes out negative and counts as 0, which leaves 111.
 */
const priceHours = (hours: number): number =>
  sumBy(prices.tranches, ({ from_number_of_hours: from, price_per_hour }, index = 0) => {
    const through = prices.tranches[index + 1]?.from_number_of_hours ?? hours
    return Math.max(0, Math.min(hours, through) - from) * price_per_hour
  })

function describeMonth(database: Database, month: string): Omit<MonthlyUsage, 'id'> {
  const isInMonth = (date: string | null | undefined) => Boolean(date?.startsWith(month))
  const worked = database.all('shifts').filter(({ status, date }) => status === 'Declared' && isInMonth(date))
  const number_of_hours = round(sumBy(worked, getDeclaredHours), 0)
  const number_of_invoices = database.all('invoices').filter((one) => isInMonth(one.invoice_date)).length
  const number_of_worker_invoices = database
    .all('workerInvoices')
    .filter((one) => isInMonth(one.invoice_date)).length
  const number_of_signed_contracts = database
    .all('contracts')
    .filter((one) => one.signing_status === 'FullySigned' && isInMonth(one.created_at)).length
  const parts = {
    shift_costs: round(priceHours(number_of_hours), 2),
    invoice_costs: round(number_of_invoices * prices.costs_per_invoice, 2),
    worker_invoice_costs: round(number_of_worker_invoices * prices.costs_per_worker_invoice, 2),
    signed_contract_costs: round(number_of_signed_contracts * prices.costs_per_signed_contract, 2),
  }
  // Adds up every entry of `parts`, each already rounded to cents, so the total matches the
  // amounts shown. Parts of 214, 4.50, 3 and 19 make 240.50, with a discount of 24.05 and 216.45
  // left to pay.
  const costs = round(sumBy(Object.values(parts), Number), 2)
  const discount = round((costs * prices.percentage) / 100, 2)
  return {
    ...{ month: `${month}-01`, number_of_hours, number_of_invoices, number_of_worker_invoices },
    ...{ number_of_signed_contracts, ...parts, costs, discount, discount_percentage: prices.percentage },
    costs_after_discount: round(costs - discount, 2),
  }
}

export const usageRoutes: Route[] = [
  userRoute('GET /compositions/tenant/dovrania_usage', ({ agency: { database }, user }) => {
    if (user.type !== 'Staff') throw forbidden()
    const today = database.now().slice(0, 7)
    // A month without shifts isn't listed, even if it has invoices. Months to come are left out
    // below, and the `id` is just a place in this answer.
    const months = new Set(database.all('shifts').map(({ date }) => date.slice(0, 7)))
    return json({
      data: [...months]
        .filter((month) => month <= today)
        .map((month, index) => ({
          ...{ type: 'monthly_usages', id: index + 1 },
          attributes: describeMonth(database, month),
        })),
      meta: { discounts: [prices] },
    })
  }),
]
