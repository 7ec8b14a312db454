import { useBundleTranslator } from '@/core/i18n/useI18n'
import { InfoMessage } from '@/shell/page/InfoMessage'

/** Beside a rate from now on: what is booked already doesn't follow by itself. */
export function BookedRatesNotice() {
  const t = useBundleTranslator('modules.rates')
  const recalculate = useBundleTranslator('components.create-shifts.details.rates')('recalculate-rates')
  return <InfoMessage unimportant message={t('booked-shifts', { action: recalculate })} />
}
