/*
 * Offers buttons that insert into the editor that the RichTextEditorsProvider reports as active.
 * Without one it renders null, which the :empty rule of the layout relies on. The offer follows
 * the schema of that editor: widgets, the call to action and the data fields each appear only if
 * their node exists there, so a subject with data fields alone gets just the tree.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { toIconName } from '@/ui/icons/toIconName'
import '@/ui/richText/insertCommands'
import { useMessageEvent } from '@/ui/richText/messageEvent'
import { useRichTextEditors } from '@/ui/richText/RichTextEditorsProvider'
import { space } from '@/ui/theme/styles'
import { TemplateFieldTree } from './TemplateFieldTree'

/** What can be put into the text that was edited last. */
export function TemplateInsertPanel() {
  const { t } = useI18n('components.rich-text-editor.insert-panel')
  const editor = useRichTextEditors()?.activeEditor
  // A widget is inserted with the first of its data_paths, or with null if that list is empty.
  const widgets = useMessageEvent()?.widgets ?? []
  if (!editor) return null
  const { nodes } = editor.schema
  return (
    <Column>
      {nodes.widget &&
        widgets.map(({ id, title, icon, data_paths: [dataPath = null] }) => (
          <Button
            key={id}
            plain
            size="small"
            icon={toIconName(icon ?? undefined)}
            label={t('widget', { title })}
            onClick={() => editor.chain().focus().insertWidget({ id, title, icon, dataPath }).run()}
          />
        ))}
      {nodes.callToAction && (
        <Button
          plain
          size="small"
          icon="hand-pointer"
          label={t('call-to-action')}
          onClick={() => editor.chain().focus().insertCallToAction().run()}
        />
      )}
      {nodes.dataField && <TemplateFieldTree editor={editor} />}
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`
