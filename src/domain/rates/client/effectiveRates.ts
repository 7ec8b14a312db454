/*
 * Works out what the client pays in each period of a shift, following one of two routes. A client
 * with surcharge periods of its own is priced by those, cut up wherever the worker's pay changes.
 * Otherwise the worker's periods are taken over one by one, and an agreed rate is scaled along
 * with the worker's pay where the agreement says so. Both routes end in the same line calculation
 * as the plain rate, so in each period the lines explain the price.
 */
import { roundRate, sumRates } from '@/domain/rates/money'
import { calculateSurchargeAmount } from '@/domain/rates/surcharges/amount'
import { buildEffectiveRates, type ShiftTimes } from '@/domain/rates/surcharges/effectiveRates'
import type {
  EffectiveRate,
  OnCallRates,
  OnCallUse,
  RateComponent,
  SurchargePeriod,
} from '@/domain/rates/types'
import type { ClientRateAgreementApplyWorkerRateSurcharges as AppliedWorkerSurcharges } from '@/domain/records/enumKeys'
import type { MarginFormula, Rate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import type { WorkerRate } from '../worker/workerRate'
import { applyFormulaToBase, type ClientBaseRate, type ClientRateInput } from './baseRate'
import { calculateClientRateComponents } from './components'

interface ClientEffectiveRatesInput {
  shift: ShiftTimes
  marginFormula: MarginFormula
  resources: ClientRateInput['resources']
  workerRate: WorkerRate
  clientRate: ClientBaseRate & { components: RateComponent[] }
  /** Which of the worker's surcharges an agreed rate follows. */
  applyWorkerSurcharges: AppliedWorkerSurcharges
}

/** What the worker earns in an hour; in on-call hours, whether that is for being called. */
interface WorkerHour {
  rate: Rate
  components: RateComponent[]
  onCallUse?: OnCallUse
}

/** The lines over those of the worker: by the margin formula, or filled up to an agreed amount. */
const createLines = (
  { marginFormula, workerRate, clientRate, resources }: ClientEffectiveRatesInput,
  workerRateComponents: readonly RateComponent[],
  agreedAmount?: Money,
): RateComponent[] =>
  calculateClientRateComponents({
    marginFormula,
    payoutMethod: workerRate.payoutMethod,
    clientRate: agreedAmount,
    clientRateIncludesVat: clientRate.rateIncludesVat,
    workerRateComponents,
    resources,
  })

/**
 * Decides both whether an agreed rate is scaled and whether the worker's surcharges are shown, so
 * the two can't contradict each other. With OnCall that is limited to hours in which the worker
 * isn't called.
 */
const followsWorker = (
  { marginFormula, applyWorkerSurcharges }: ClientEffectiveRatesInput,
  onCallUse: OnCallUse | undefined,
): boolean =>
  marginFormula.source_rate === 'WorkerRate' ||
  applyWorkerSurcharges === 'All' ||
  (applyWorkerSurcharges === 'OnCall' && onCallUse === 'notCalled')

function priceHour(
  input: ClientEffectiveRatesInput,
  { rate, components, onCallUse }: WorkerHour,
): RateComponent[] {
  const { marginFormula, clientRate, workerRate } = input
  // No agreed amount is passed, which makes the formula run over this hour's own lines, surcharges
  // included.
  if (marginFormula.source_rate === 'WorkerRate') return createLines(input, components)
  // a worker who earns nothing has no surcharges to follow
  const isScaled = followsWorker(input, onCallUse) && workerRate.baseRate !== 0
  // The worker's hour relative to the base: 18.75 over 15 is 1.25, so an agreed 25 becomes 31.25.
  // A factor of 1 leaves the rate flat, and the mediation takes up the change in pay.
  const factor = isScaled ? rate.withoutVat / workerRate.baseRate : 1
  return createLines(input, components, clientRate.baseRate * factor)
}

/** What the client pays when the worker is, and is not, called. */
function calculateClientOnCallRates(
  input: ClientEffectiveRatesInput,
  { called, notCalled, componentsCalled, componentsNotCalled, used }: OnCallRates,
): OnCallRates {
  // Both outcomes are priced, whichever applied, and each with its own use: under OnCall a client
  // at 25 pays 25 for a call, but 5 without one if the worker then gets a fifth of the base.
  const linesCalled = priceHour(input, { rate: called, components: componentsCalled, onCallUse: 'called' })
  const linesNotCalled = priceHour(input, {
    rate: notCalled,
    components: componentsNotCalled,
    onCallUse: 'notCalled',
  })
  return {
    used,
    called: roundRate(sumRates(linesCalled)),
    notCalled: roundRate(sumRates(linesNotCalled)),
    componentsCalled: linesCalled,
    componentsNotCalled: linesNotCalled,
  }
}

/** The client's rate without surcharges. */
function getPlainRate({
  baseRate,
  rateIncludesVat,
  components,
}: ClientEffectiveRatesInput['clientRate']): Rate {
  // The base rate is put back on the side that was agreed; the other side can only come from the
  // lines, which may each have different VAT.
  const { withoutVat, withVat } = sumRates(components)
  return roundRate(rateIncludesVat ? { withoutVat, withVat: baseRate } : { withoutVat: baseRate, withVat })
}

function priceWorkerPeriod(input: ClientEffectiveRatesInput, period: EffectiveRate): EffectiveRate {
  const { from, until, hoursBreaktime, surcharges, onCall } = period
  // Hours without surcharges reuse the lines of the plain rate, so they can't drift from it by a
  // cent.
  if (!surcharges?.length) {
    const { components } = input.clientRate
    return { from, until, hoursBreaktime, rate: getPlainRate(input.clientRate), components }
  }
  const components = priceHour(input, {
    rate: period.rate,
    components: period.components,
    onCallUse: onCall?.used,
  })
  // Surcharges are left out when the client's rate doesn't follow them, as they explain nothing
  // about a flat price.
  return {
    from,
    until,
    hoursBreaktime,
    rate: roundRate(sumRates(components)),
    components,
    surcharges: followsWorker(input, onCall?.used) ? surcharges : undefined,
    onCall: onCall && calculateClientOnCallRates(input, onCall),
  }
}

/** Cuts a period of the client wherever the worker's pay changes. */
function cutAtWorkerPeriods({ from, until }: SurchargePeriod, workerPeriods: readonly EffectiveRate[]) {
  // Strict comparisons, so that periods which merely touch don't produce a piece without length.
  // Pieces keep the order of the worker's periods.
  return workerPeriods
    .filter((period) => period.from < until && period.until > from)
    .map((period) => ({
      from: period.from > from ? period.from : from,
      until: period.until < until ? period.until : until,
      workerLines: period.components,
    }))
}

function priceHousePeriod(input: ClientEffectiveRatesInput, period: SurchargePeriod): EffectiveRate[] {
  const { clientRate, workerRate, marginFormula } = input
  // Starts from the rate before the margin formula, because the formula is applied below to base
  // and surcharges together; starting after it would count the margin twice.
  const base = clientRate.baseRateBeforeMarginFormula
  // Each surcharge is worked out over the base and not over the others, so they add up and their
  // order makes no difference. The amounts carry no VAT of their own here, as the lines determine
  // it later.
  const surchargeAmounts = period.surcharges.map(
    (surcharge) =>
      calculateSurchargeAmount({
        surcharge,
        vatRate: 'Exempt',
        additionalRates: clientRate.additionalRates,
        baseRate: { withoutVat: base },
      }).withoutVat,
  )
  // Without surcharges the sum is the base itself.
  const amount = surchargeAmounts.reduce((sum, each) => sum + each, base)
  // with VAT in it, the house says what the client pays in the end
  const agreedAmount =
    clientRate.followsMarginFormula && !clientRate.rateIncludesVat
      ? applyFormulaToBase(marginFormula, amount, input)
      : amount
  // The agreed amount is the same in all pieces; when the worker's pay goes up halfway, the
  // mediation goes down by as much. Cutting keeps the lines and their VAT right for each piece.
  return cutAtWorkerPeriods(period, workerRate.effectiveRates).map(({ from, until, workerLines }) => {
    const components = createLines(input, workerLines, agreedAmount)
    return { from, until, rate: roundRate(sumRates(components)), components, surcharges: period.surcharges }
  })
}

/** The periods of a client with a salary house of its own. */
const calculateClientHouseEffectiveRates = (
  input: ClientEffectiveRatesInput,
  surchargePeriods: readonly SurchargePeriod[],
): EffectiveRate[] =>
  buildEffectiveRates({
    shift: input.shift,
    surchargePeriods,
    breaktimeAlgorithm: input.clientRate.salaryHouseVersion?.breaktime_algorithm,
    // One period can return several here, one for each stretch in which the worker's pay stays the
    // same.
    pricePeriod: (period) => priceHousePeriod(input, period),
  })

/** What the client pays per hour in each period of the shift. */
export function calculateClientEffectiveRates(input: ClientEffectiveRatesInput): EffectiveRate[] {
  const { clientRate, workerRate } = input
  // An empty list also takes this route: a client whose house has no surcharges keeps its own flat
  // rate and doesn't fall back on the worker's surcharges.
  if (clientRate.surchargePeriods) {
    return calculateClientHouseEffectiveRates(input, clientRate.surchargePeriods)
  }
  return workerRate.effectiveRates.map((period) => priceWorkerPeriod(input, period))
}
