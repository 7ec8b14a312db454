import type { VatRate } from '@/domain/records/enumKeys'
import type { Rate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import type { ClientRate } from './client/clientRate'
import { isSalaryComponentType } from './client/components'
import { addRates, roundRate, roundToCents, sumRates } from './money'
import { hoursBetween } from './surcharges/breaktime'
import type { EffectiveRate } from './types'
import { addVat, amountWithoutVat, sumVat } from './vat'
import type { WorkerRate } from './worker/workerRate'

/** The paid hours of a period: without its part of the break. */
export const getRatePeriodHours = ({
  from,
  until,
  hoursBreaktime = 0,
}: Pick<EffectiveRate, 'from' | 'until' | 'hoursBreaktime'>): number =>
  hoursBetween(from, until) - hoursBreaktime

interface PeriodAmountsInput {
  /** Whether it is the amount with VAT that was agreed with the client. */
  rateIncludesVat?: boolean
  /** What the worker gets of a client's amount; a client with a break of its own pays it in other periods. */
  workerAmount?: Money
}

function findVatRate(periods: readonly EffectiveRate[], isSalary: boolean): VatRate {
  for (const { components } of periods) {
    const line = components.find(({ component }) => isSalaryComponentType(component) === isSalary)
    if (line) return line.vatRate
  }
  return 'Exempt'
}

/** What each period of a shift comes to: the shift is rounded once, and its periods share the cents. */
export function getPeriodAmounts(
  periods: readonly EffectiveRate[],
  { rateIncludesVat, workerAmount }: PeriodAmountsInput = {},
): Rate[] {
  const [salaryVat, marginVat] = [findVatRate(periods, true), findVatRate(periods, false)]
  let exact: Rate = { withoutVat: 0, withVat: 0 }
  let exactSalary = 0
  let before: Rate = { withoutVat: 0, withVat: 0 }
  return periods.map(({ rate, components, ...period }, index) => {
    const hours = getRatePeriodHours(period)
    const { withoutVat: price, withVat: priceWithVat } = roundRate(rate)
    exact = addRates(exact, { withoutVat: price * hours, withVat: priceWithVat * hours })
    const salaryLines = components.filter(({ component }) => isSalaryComponentType(component))
    exactSalary += roundToCents(sumRates(salaryLines).withoutVat) * hours

    const isLast = index === periods.length - 1
    const salary = (isLast && workerAmount) || roundToCents(exactSalary)
    const withoutVat = roundToCents(
      rateIncludesVat
        ? salary + amountWithoutVat(exact.withVat - addVat(salary, salaryVat), marginVat)
        : exact.withoutVat,
    )
    const vat = sumVat([
      { amount: salary, vatRate: salaryVat },
      { amount: withoutVat - salary, vatRate: marginVat },
    ])
    const sum = { withoutVat, withVat: withoutVat + vat }
    const added = { withoutVat: sum.withoutVat - before.withoutVat, withVat: sum.withVat - before.withVat }
    before = sum
    return roundRate(added)
  })
}

export const sumPeriodAmounts = (amounts: readonly Rate[]): Rate =>
  roundRate(amounts.reduce(addRates, { withoutVat: 0, withVat: 0 }))

export interface ShiftAmounts {
  mediationAmount: Money
  workerShiftAmount: Money
  clientShiftAmountWithVAT: Money
  clientShiftAmountWithoutVAT: Money
}

/** What a whole shift costs and pays. */
export function getShiftAmounts({
  workerRate,
  clientRate,
}: {
  workerRate: Pick<WorkerRate, 'effectiveRates'>
  clientRate: Pick<ClientRate, 'effectiveRates' | 'rateIncludesVat'>
}): ShiftAmounts {
  const { effectiveRates, rateIncludesVat } = clientRate
  const workerAmount = sumPeriodAmounts(getPeriodAmounts(workerRate.effectiveRates)).withoutVat
  const client = sumPeriodAmounts(getPeriodAmounts(effectiveRates, { rateIncludesVat, workerAmount }))
  return {
    mediationAmount: roundToCents(client.withoutVat - workerAmount),
    workerShiftAmount: workerAmount,
    clientShiftAmountWithVAT: client.withVat,
    clientShiftAmountWithoutVAT: client.withoutVat,
  }
}
