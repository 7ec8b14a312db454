import { useBundleTranslator } from '@/core/i18n/useI18n'
import { SmallText } from '@/ui/primitives/text/SmallText'

/** Behind an amount that can be either; nothing where that isn't known. */
export function VatNote({ isIncluded }: { isIncluded: boolean | null | undefined }) {
  const word = useBundleTranslator('words')
  if (typeof isIncluded !== 'boolean') return null
  return <SmallText muted>{word(isIncluded ? 'including-vat' : 'excluding-vat')}</SmallText>
}
