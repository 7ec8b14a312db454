import { useLocale } from '@/core/i18n/locale'
import type { TranslatedRichText } from '@/domain/records/templates'
import { RichDocument } from '@/ui/richText/RichDocument'

/** A rich text in the user's language, or else the first there is. */
export function TranslatedDocument({ text }: { text: TranslatedRichText | null | undefined }) {
  const { locale } = useLocale()
  return <RichDocument doc={text?.[locale] ?? Object.values(text ?? {}).find(Boolean)} />
}
