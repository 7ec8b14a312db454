/*
 * Pairs each of two values given by the caller with a translated label, an icon and a colour, for
 * a segmented control to offer.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SegmentOption } from '@/ui/inputs/choices/SegmentedControlOption'

/** Whether someone can work, as two large buttons. */
export function useYesNoOptions<Value>(yes: Value, no: Value): SegmentOption<Value>[] {
  const word = useBundleTranslator('words')
  return [
    { key: 'yes', value: yes, label: word('yes'), icon: 'thumbs-up', color: 'success' },
    { key: 'no', value: no, label: word('no'), icon: 'thumbs-down', color: 'danger' },
  ]
}
