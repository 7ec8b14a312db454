import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { useWorkerShiftRate } from '../worker/useWorkerShiftRate'
import { EffectiveRatesBar } from './EffectiveRatesBar'

/** What the signed-in worker earns for a shift that they are booked on. */
export function OwnShiftRate({ shift }: { shift: Shift }) {
  const t = useBundleTranslator('modules.rates.display.own-rate')
  const { rate } = useWorkerShiftRate(shift, useAuthenticatedWorker(), true)
  // the error itself tells staff what to mend
  return rate ? <EffectiveRatesBar rate={rate} shift={shift} /> : <ErrorMessage error={t('failed')} />
}
