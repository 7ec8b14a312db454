/*
 * Places two rate tables under each other, first the worker's and then the client's, from the
 * outcome of one calculation. The client's table also receives the margin formula, the base rate
 * from before that formula and the amount that the worker's rates come to, so that it can show the
 * step from one to the other.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getShiftAmounts } from '@/domain/rates/amounts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import type { ShiftRates } from '../shift/shiftRates'
import { EffectiveRatesTable } from './EffectiveRatesTable'

/** How the worker's and the client's rate of one shift came about. */
export function RatesOverview({
  workerRate,
  clientRate,
  laborRelation,
}: Pick<ShiftRates, 'workerRate' | 'clientRate' | 'laborRelation'>) {
  const word = useBundleTranslator('words')
  // Whether the worker's surcharges are applied is passed on from the client's rate agreement,
  // unless the client's rate has a salary house: then it stays undefined and the explanation has
  // no line about it.
  return (
    <>
      <PlainHeading element="h4" icon={modelIcons.worker.icon}>
        {word('worker-rates')}
      </PlainHeading>
      <EffectiveRatesTable
        baseRate={workerRate.baseRate}
        rates={workerRate.effectiveRates}
        showBothOnCallRates
        laborRelation={laborRelation}
      />
      <PlainHeading element="h4" icon={modelIcons.client.icon}>
        {word('client-rates')}
      </PlainHeading>
      <EffectiveRatesTable
        isClientRate
        clientRateIncludesVat={clientRate.rateIncludesVat}
        workerAmount={getShiftAmounts({ workerRate, clientRate }).workerShiftAmount}
        marginFormula={clientRate.marginFormula}
        rates={clientRate.effectiveRates}
        baseRate={clientRate.baseRateBeforeMarginFormula}
        applyWorkerSurcharges={
          clientRate.salaryHouse ? undefined : clientRate.rateAgreement?.apply_worker_rate_surcharges
        }
        showBothOnCallRates
        laborRelation={laborRelation}
      />
    </>
  )
}
