import { useBundleTranslator } from '@/core/i18n/useI18n'
import { InfoMessage } from '@/shell/page/InfoMessage'

/** Beside what workers will earn: those who are booked already don't get a raise by themselves. */
export function BookedRatesNotice() {
  const t = useBundleTranslator('modules.rates')
  const recalculate = useBundleTranslator('components.create-shifts.details.rates')('recalculate-rates')
  return <InfoMessage unimportant message={t('booked-shifts', { action: recalculate })} />
}
