import type { Extensions } from '@tiptap/core'
import { useLocale } from '@/core/i18n/locale'
import { listRequiredTemplates } from '@/domain/messages/requiredTemplates'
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
  // the texts of channels that were switched off are still there
  const used: readonly string[] = listRequiredTemplates(configuration)
  const [text] = (['subject_templates', 'short_message_templates'] as const).flatMap(
    (name) => (used.includes(name) && configuration[name]?.[locale]) || [],
  )
  return <RichDocument doc={text} extensions={extensions} />
}
