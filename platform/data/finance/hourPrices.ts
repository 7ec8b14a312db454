import type { SalaryHouse, SurchargeRule } from '@/domain/records/rates'
import type { ApiDateTime, ApiTime, Money } from '@/domain/records/values'
import { hoursBetween, weekday } from '../calendar'
import { round } from '../demo'

/** Hours at a price; surcharge lines come on top of the first one. */
export interface PricedHours {
  title: string | null
  hours: number
  rate: Money
  amount: Money
}

const quartersPerDay = 96

const timesByQuarter: ApiTime[] = Array.from({ length: quartersPerDay }, (_, quarter) =>
  [Math.floor(quarter / 4), (quarter % 4) * 15, 0].map((part) => String(part).padStart(2, '0')).join(':'),
)

const appliesAt = (
  { days_of_week, from_time, until_time }: SurchargeRule,
  day: number,
  time: ApiTime,
): boolean =>
  (!days_of_week || days_of_week.includes(day)) &&
  (!from_time || time >= from_time) &&
  (!until_time || time < until_time)

const priceLine = (title: string | null, hours: number, rate: Money): PricedHours => ({
  title,
  hours,
  rate,
  amount: round(hours * rate),
})

/** A shift's hours by the quarter: the base rate without the break, and a line for each surcharge. */
export function priceHours(
  shift: { starts_at: ApiDateTime; ends_at: ApiDateTime; hours_breaktime: number },
  hourlyRate: Money,
  salaryHouse?: SalaryHouse,
): PricedHours[] {
  const total = hoursBetween(shift.starts_at, shift.ends_at)
  const surcharges = salaryHouse?.versions.at(-1)?.surcharges ?? []
  const hoursBySurcharge = new Map<SurchargeRule, number>()
  const firstDay = weekday(shift.starts_at)
  const firstQuarter = timesByQuarter.indexOf(shift.starts_at.slice(11))
  for (let quarter = firstQuarter; quarter < firstQuarter + total * 4; quarter++) {
    const day = ((firstDay - 1 + Math.floor(quarter / quartersPerDay)) % 7) + 1
    const time = timesByQuarter[quarter % quartersPerDay] ?? ''
    const surcharge = surcharges.findLast((rule) => appliesAt(rule, day, time))
    if (surcharge) hoursBySurcharge.set(surcharge, (hoursBySurcharge.get(surcharge) ?? 0) + 0.25)
  }
  return [
    priceLine(null, total - shift.hours_breaktime, hourlyRate),
    ...[...hoursBySurcharge].map(([{ title, percentage }, hours]) =>
      priceLine(title, hours, round((((percentage ?? 100) - 100) / 100) * hourlyRate)),
    ),
  ]
}

/** What the client pays for an hour of an employee: see the margin formula "Loondienst". */
export const addEmployerMargin = (wage: Money): Money =>
  round(
    wage * (1 + employerMargin.costsPercentage / 100) * (1 + employerMargin.mediationPercentage / 100) +
      employerMargin.administration,
  )

export const employerMargin = { costsPercentage: 28, mediationPercentage: 12, administration: 0.35 }
