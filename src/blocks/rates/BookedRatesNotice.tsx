import { useBundleTranslator } from '@/core/i18n/useI18n'
import { InfoMessage } from '@/shell/page/InfoMessage'

/** Beside a rate from now on: what is booked already doesn't follow by itself, beside others that may. */
export function BookedRatesNotice({ besideOthers }: { besideOthers?: boolean }) {
  const t = useBundleTranslator('modules.rates')
  const recalculate = useBundleTranslator('components.create-shifts.details.rates')('recalculate-rates')
  const message = t(besideOthers ? 'other-booked-shifts' : 'booked-shifts', { action: recalculate })
  return <InfoMessage unimportant message={message} />
}
