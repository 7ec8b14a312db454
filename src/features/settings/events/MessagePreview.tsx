import type { Extensions } from '@tiptap/core'
import { useLocale } from '@/core/i18n/locale'
import type { MessageConfiguration } from '@/domain/records/templates'
import { RichDocument } from '@/ui/richText/RichDocument'
import { DataFieldNode } from '../messages/editor/DataFieldNode'

const extensions: Extensions = [DataFieldNode]

interface MessagePreviewProps {
  configuration: MessageConfiguration
}

/** What a message begins with, with the names of its data fields. */
export default function MessagePreview({ configuration }: MessagePreviewProps) {
  const { locale } = useLocale()
  const { subject_templates, short_message_templates } = configuration
  return (
    <RichDocument
      doc={subject_templates?.[locale] ?? short_message_templates?.[locale]}
      extensions={extensions}
    />
  )
}
