import type { ComponentProps } from 'react'
import { useLocale } from '@/core/i18n/locale'
import type { TranslatedRichText } from '@/domain/records/templates'
import { hasContent } from '@/ui/richText/document'
import { RichDocument } from '@/ui/richText/RichDocument'

interface TranslatedDocumentProps extends Pick<ComponentProps<typeof RichDocument>, 'extensions'> {
  text: TranslatedRichText | null | undefined
}

/** A rich text in the user's language, or else the first there is; one that was emptied is none. */
export function TranslatedDocument({ text, extensions }: TranslatedDocumentProps) {
  const { locale } = useLocale()
  const doc = [text?.[locale], ...Object.values(text ?? {})].find(hasContent)
  return <RichDocument doc={doc} extensions={extensions} />
}
