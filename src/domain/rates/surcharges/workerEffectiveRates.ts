import { WorkerRateCalculationError } from '@/core/errors/coded'
import { addRates, roundRate, roundToCents, sumRates } from '@/domain/rates/money'
import type {
  AppliedSurcharge,
  EffectiveRate,
  OnCallRates,
  RateComponent,
  ResourceLists,
  SurchargeAmounts,
  SurchargePeriod,
} from '@/domain/rates/types'
import type { BreaktimeAlgorithm, VatRate } from '@/domain/records/enumKeys'
import type { AdditionalRates, Rate } from '@/domain/records/rates'
import { calculateSurchargeAmount } from './amount'
import { buildEffectiveRates, type ShiftTimes } from './effectiveRates'

interface WorkerEffectiveRatesInput {
  resources: ResourceLists<'costComponents'>
  breaktimeAlgorithm?: BreaktimeAlgorithm | null
  vatRate: VatRate
  /** The worker's lines without surcharges. */
  components: RateComponent[]
  shift: ShiftTimes
  surchargePeriods?: readonly SurchargePeriod[]
  additionalRates?: AdditionalRates | null
}

interface WorkerPay {
  base: Rate
  components: RateComponent[]
  /** The line of a surcharge on top of a rate. */
  priceSurcharge: (title: string, surcharge: SurchargeAmounts, baseRate: Rate) => RateComponent
}

interface PricedVariant {
  rate: Rate
  components: RateComponent[]
}

/** In whole cents, as it is declared and paid: half a cent of the rate that it leads to counts up. */
function roundSurcharge({ withoutVat, withVat }: Rate, baseRate: Rate): Rate {
  const rate = roundToCents(baseRate.withoutVat + withoutVat)
  return roundRate({ withoutVat: rate - baseRate.withoutVat, withVat })
}

/** Each surcharge counts over the rate that those before it have led to. */
const stackSurcharges = (
  surcharges: readonly (SurchargeAmounts & { title: string })[],
  { base, components, priceSurcharge }: WorkerPay,
): PricedVariant =>
  surcharges.reduce<PricedVariant>(
    (sum, surcharge) => {
      const line = priceSurcharge(surcharge.title, surcharge, sum.rate)
      return { rate: addRates(sum.rate, line.rate), components: [...sum.components, line] }
    },
    { rate: base, components },
  )

/** What the hour pays when the worker is, and is not, called; only the first surcharge makes the difference. */
function priceOnCall([first, ...others]: AppliedSurcharge[], pay: WorkerPay): OnCallRates | undefined {
  if (!first?.onCall) return undefined
  const { title, onCall } = first
  const called = stackSurcharges([{ title, ...onCall.called }, ...others], pay)
  const notCalled = stackSurcharges([{ title, ...onCall.notCalled }, ...others], pay)
  return {
    called: roundRate(called.rate),
    notCalled: roundRate(notCalled.rate),
    used: onCall.used,
    componentsCalled: called.components,
    componentsNotCalled: notCalled.components,
  }
}

function pricePeriod({ from, until, surcharges }: SurchargePeriod, pay: WorkerPay): EffectiveRate {
  if (!surcharges.length) return { from, until, rate: pay.base, components: pay.components }
  const onCall = priceOnCall(surcharges, pay)
  const surchargeLines = onCall
    ? onCall[onCall.used === 'called' ? 'componentsCalled' : 'componentsNotCalled'].slice(
        pay.components.length,
      )
    : surcharges.map((surcharge) => pay.priceSurcharge(surcharge.title, surcharge, pay.base))
  const components = [...pay.components, ...surchargeLines.filter(({ rate }) => rate.withoutVat !== 0)]
  const rate = onCall ? onCall[onCall.used] : roundRate(sumRates(components))
  return { from, until, rate, components, surcharges, onCall }
}

/** What the worker earns per hour in each period of the shift. */
export function calculateWorkerEffectiveRates({
  resources,
  breaktimeAlgorithm,
  vatRate,
  components,
  shift,
  surchargePeriods = [],
  additionalRates,
}: WorkerEffectiveRatesInput): EffectiveRate[] {
  const surchargeComponent = resources.costComponents.find(({ type }) => type === 'SalarySurcharge')
  if (!surchargeComponent) throw new WorkerRateCalculationError('NoSalarySurchargeComponent')
  const pay: WorkerPay = {
    base: sumRates(components),
    components,
    priceSurcharge: (title, surcharge, baseRate) => ({
      component: surchargeComponent,
      rate: roundSurcharge(
        calculateSurchargeAmount({ surcharge, vatRate, additionalRates, baseRate }),
        baseRate,
      ),
      vatRate,
      description: title,
    }),
  }
  return buildEffectiveRates({
    shift,
    surchargePeriods,
    breaktimeAlgorithm,
    pricePeriod: (period) => [pricePeriod(period, pay)],
  })
}
