import { useLocale } from '@/core/i18n/locale'
import type { TranslatedRichText } from '@/domain/records/templates'
import { hasContent } from '@/ui/richText/document'
import { RichDocument } from '@/ui/richText/RichDocument'

/** A rich text in the user's language, or else the first there is; one that was emptied is none. */
export function TranslatedDocument({ text }: { text: TranslatedRichText | null | undefined }) {
  const { locale } = useLocale()
  return <RichDocument doc={[text?.[locale], ...Object.values(text ?? {})].find(hasContent)} />
}
