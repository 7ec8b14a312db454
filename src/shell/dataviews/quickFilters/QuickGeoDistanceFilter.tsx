/*
 * Turns a distance condition into two lines of text and never writes to the filter.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { SmallText } from '@/ui/primitives/text/SmallText'
import type { QuickInputProps } from './quickInput'
import { useQuickFilterValue } from './useQuickFilterValue'

/** Shows the place and the distance, which are chosen elsewhere. */
export function QuickGeoDistanceFilter({ option }: QuickInputProps) {
  const word = useBundleTranslator('words')
  const { value: condition } = useQuickFilterValue(option)
  // Without a condition there is no place or distance to tell. With a value of 10, the second line
  // joins the translated words around 10.
  if (!condition) return null
  return (
    <div>
      <div>{condition.latLng?.[2] ?? word('unknown-location')}</div>
      <SmallText muted>{[word('within'), condition.value, word('km')].join(' ')}</SmallText>
    </div>
  )
}
