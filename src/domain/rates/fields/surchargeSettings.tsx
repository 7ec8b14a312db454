import { createContext, type ReactNode, useContext, useMemo } from 'react'
import type { ClientRateAgreementApplyWorkerRateSurcharges } from '@/domain/records/enumKeys'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFormData } from '@/ui/forms/useFormData'
import { isClientSide, type RateModelType } from './rateChoices'

interface RateSurchargeSettings {
  modelType: RateModelType
  applyWorkerRateSurcharges?: ClientRateAgreementApplyWorkerRateSurcharges | null
  /** Additional rates are for surcharges: a client who pays those of the worker has none of its own. */
  showAdditionalRates: boolean
}

const RateSurchargeSettingsContext = createContext<RateSurchargeSettings | undefined>(undefined)

/** How the rate that is being edited deals with surcharges. */
export const useRateSurchargeSettings = (): RateSurchargeSettings | undefined =>
  useContext(RateSurchargeSettingsContext)

interface RateSurchargeSettingsProviderProps {
  modelType: RateModelType
  children?: ReactNode
}

/** Stands around the fields of one rate, within their name's scope. */
export function RateSurchargeSettingsProvider({ modelType, children }: RateSurchargeSettingsProviderProps) {
  const path = useFieldName('apply_worker_rate_surcharges')
  const applied = useFormData<RateSurchargeSettings['applyWorkerRateSurcharges']>(path)
  const settings = useMemo(
    () => ({
      modelType,
      applyWorkerRateSurcharges: applied,
      showAdditionalRates: !isClientSide(modelType) || applied === 'None',
    }),
    [modelType, applied],
  )
  return <RateSurchargeSettingsContext value={settings}>{children}</RateSurchargeSettingsContext>
}
