/*
 * Rounds to whole kilometres, 12.6 to 13, and shows the empty mark for anything that isn't a
 * number, numeric strings included.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

/** A distance in whole kilometres. */
export function Distance({ km }: { km: unknown }) {
  const word = useBundleTranslator('words')
  return typeof km === 'number' ? word('x-km', { count: Math.round(km) }) : <EmptyValue />
}
