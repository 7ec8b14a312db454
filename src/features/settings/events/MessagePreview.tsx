import type { Extensions } from '@tiptap/core'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { listRequiredTemplates } from '@/domain/messages/requiredTemplates'
import type { MessageConfiguration } from '@/domain/records/templates'
import { hasContent } from '@/ui/richText/document'
import { DataFieldNode } from '../messages/editor/DataFieldNode'

const extensions: Extensions = [DataFieldNode]

interface MessagePreviewProps {
  configuration: MessageConfiguration
}

/** What a message begins with, with the names of its data fields. */
export default function MessagePreview({ configuration }: MessagePreviewProps) {
  // the texts of channels that were switched off are still there
  const used: readonly string[] = listRequiredTemplates(configuration)
  const text = (['subject_templates', 'short_message_templates'] as const)
    .flatMap((name) => (used.includes(name) && configuration[name]) || [])
    .find((texts) => Object.values(texts).some(hasContent))
  return <TranslatedDocument text={text} extensions={extensions} />
}
