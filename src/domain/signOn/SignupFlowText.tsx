import { useLocale } from '@/core/i18n/locale'
import type { TranslatedRichText } from '@/domain/records/templates'
import { RichDocument } from '@/ui/richText/RichDocument'

/** An introduction that an agency wrote for its signup, in the user's language or else the first there is. */
export function SignupFlowText({ text }: { text: TranslatedRichText | null | undefined }) {
  const { locale } = useLocale()
  return <RichDocument doc={text?.[locale] ?? Object.values(text ?? {}).find(Boolean)} />
}
