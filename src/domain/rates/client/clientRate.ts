import { ClientRateCalculationError } from '@/core/errors/coded'
import type { ClientRateAgreementApplyWorkerRateSurcharges as AppliedWorkerSurcharges } from '@/domain/records/enumKeys'
import type { MarginFormula, Rate } from '@/domain/records/rates'
import { roundRate, sumRates } from '../money'
import { findMarginFormula } from '../rules/ruleChoice'
import type { EffectiveRate, RateComponent } from '../types'
import { findById } from '../worker/agreements'
import { type ClientBaseRate, type ClientRateInput, calculateClientBaseRate } from './baseRate'
import { calculateClientRateComponents } from './components'
import { calculateClientEffectiveRates } from './effectiveRates'

/** What a client pays for a shift, per hour. */
export interface ClientRate extends ClientBaseRate {
  /** In whole cents. */
  components: RateComponent[]
  rate: Rate
  effectiveRates: EffectiveRate[]
}

type ClientRateWithLines = ClientBaseRate & Pick<ClientRate, 'components'>

/** A client rate that is the worker's with mediation and costs on top. */
function calculateWorkerBasedClientRate(
  marginFormula: MarginFormula,
  { workerRate, resources }: ClientRateInput,
): ClientRateWithLines {
  const components = calculateClientRateComponents({
    marginFormula,
    payoutMethod: workerRate.payoutMethod,
    workerRateComponents: workerRate.components,
    resources,
  })
  const { mediation_is_visible_for_clients, display_client_rate_including_vat } = marginFormula.configuration
  // lines with different VAT rates stand apart on the invoice anyway
  const hasSeveralVatRates = new Set(components.map(({ vatRate }) => vatRate)).size > 1
  return {
    components,
    baseRate: roundRate(sumRates(components)).withoutVat,
    baseRateBeforeMarginFormula: workerRate.baseRate,
    marginFormula,
    rateIncludesVat: false,
    displayIncludingVat: !!display_client_rate_including_vat,
    mediationIsVisibleForClient: !!mediation_is_visible_for_clients || hasSeveralVatRates,
  }
}

/** A client rate that was agreed; mediation is what it leaves over the worker's rate. */
function calculateAgreedClientRate(
  marginFormula: MarginFormula,
  input: ClientRateInput,
): ClientRateWithLines {
  const { workerRate, resources } = input
  const base = calculateClientBaseRate(marginFormula, input)
  const components = calculateClientRateComponents({
    marginFormula,
    payoutMethod: workerRate.payoutMethod,
    clientRate: base.baseRate,
    clientRateIncludesVat: base.rateIncludesVat,
    workerRateComponents: workerRate.components,
    resources,
  })
  return { ...base, components }
}

/** A client with a salary house has surcharges of its own. */
const getAppliedWorkerSurcharges = ({
  salaryHouse,
  rateAgreement,
}: ClientBaseRate): AppliedWorkerSurcharges =>
  salaryHouse ? 'None' : (rateAgreement?.apply_worker_rate_surcharges ?? 'All')

/** What the client pays for the shift; throws a `ClientRateCalculationError` when that can't be said. */
export function calculateClientRate(input: ClientRateInput): ClientRate {
  const { resources, workerRate, shift, worker, shiftIsAlreadyBooked } = input
  const { marginFormulas } = resources
  const laborRelation = workerRate.payoutMethod.labor_relation
  // rules that are added or moved later leave what was agreed as it is
  const bookedFormula = shiftIsAlreadyBooked && findById(marginFormulas, shift.margin_formula_id)
  const marginFormula = bookedFormula || findMarginFormula({ marginFormulas, shift, worker, laborRelation })
  if (!marginFormula) throw new ClientRateCalculationError('MissingMarginFormula', input)
  const clientRate =
    marginFormula.source_rate === 'ClientRate'
      ? calculateAgreedClientRate(marginFormula, input)
      : calculateWorkerBasedClientRate(marginFormula, input)
  return {
    ...clientRate,
    rate: roundRate(sumRates(clientRate.components)),
    effectiveRates: calculateClientEffectiveRates({
      shift,
      marginFormula,
      resources,
      workerRate,
      clientRate,
      applyWorkerSurcharges: getAppliedWorkerSurcharges(clientRate),
    }),
  }
}
