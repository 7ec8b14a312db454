import { getRatePeriodHours } from '@/domain/rates/amounts'
import { isMediationOrCostsComponent } from '@/domain/rates/client/components'
import { roundToCents } from '@/domain/rates/money'
import type { ShiftRates } from '@/domain/rates/shiftRates'
import type { EffectiveRate } from '@/domain/rates/types'
import type { CostComponent } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'

/** Hours at a price that are declared as one line. */
interface PricedHours {
  component: CostComponent
  /** The surcharge that the line is for. */
  description: string | null
  hours: number
  rate: Money
}

const listLines = (period: EffectiveRate): PricedHours[] =>
  period.components.map(({ component, description, rate }) => ({
    component,
    description: description ?? null,
    hours: getRatePeriodHours(period),
    rate: roundToCents(rate.withoutVat),
  }))

/** The lines of a whole shift: what the worker earns, then what the agency adds to it for the client. */
export function listPricedHours({ workerRate, clientRate }: ShiftRates): PricedHours[] {
  const lines = new Map<string, PricedHours>()
  for (const line of [
    ...workerRate.effectiveRates.flatMap(listLines),
    ...clientRate.effectiveRates
      .flatMap(listLines)
      .filter(({ component }) => isMediationOrCostsComponent(component)),
  ]) {
    const key = [line.component.id, line.description, line.rate].join('/')
    lines.set(key, { ...line, hours: line.hours + (lines.get(key)?.hours ?? 0) })
  }
  return [...lines.values()]
}
