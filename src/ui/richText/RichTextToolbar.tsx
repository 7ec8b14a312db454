/*
 * Renders the controls that act on the editor of the surrounding frame. Which ones appear follows
 * from the names of the editor's extensions and, for those that insert something, from whether a
 * registry of editors surrounds the toolbar. A click runs a command chain on the editor, and the
 * resulting state comes back through a selector that marks the buttons as pressed.
 */
import styled from '@emotion/styled'
import { useEditorState } from '@tiptap/react'
import { useI18n } from '@/core/i18n/useI18n'
import { colorAlpha, space } from '../theme/styles'
import { useCurrentRichTextEditor } from './currentEditor'
import { DataFieldInsertSelect } from './DataFieldInsertSelect'
import './insertCommands'
import { useRichTextEditors } from './RichTextEditorsProvider'
import { RichTextToolbarButton } from './RichTextToolbarButton'
import { WidgetInsertSelect } from './WidgetInsertSelect'

/** What can be done to the text of the current editor; its extensions decide. */
export function RichTextToolbar() {
  const { t } = useI18n('components.rich-text-editor')
  const { editor } = useCurrentRichTextEditor()
  // Inside a registry of editors the controls for inserting are left out here; the toggles for
  // bold and italic stay.
  const isOnItsOwn = useRichTextEditors() === null
  // Renders the toolbar again when one of these flags changes, not at every keystroke.
  const active = useEditorState({
    editor,
    selector: ({ editor }) => ({
      bold: editor.isActive('bold'),
      italic: editor.isActive('italic'),
      callToAction: editor.isActive('callToAction'),
    }),
  })
  const names = new Set(editor.extensionManager.extensions.map(({ name }) => name))
  // Focus comes first in the chain, so that typing goes on in the text after a click.
  const edit = () => editor.chain().focus()

  return (
    <Row role="toolbar" aria-label={t('toolbar')}>
      {names.has('bold') && (
        <RichTextToolbarButton
          icon="bold"
          title={t('bold')}
          isActive={active.bold}
          onClick={() => edit().toggleBold().run()}
        />
      )}
      {names.has('italic') && (
        <RichTextToolbarButton
          icon="italic"
          title={t('italic')}
          isActive={active.italic}
          onClick={() => edit().toggleItalic().run()}
        />
      )}
      {(names.has('bold') || names.has('italic')) && <Separator />}
      {isOnItsOwn && names.has('callToAction') && (
        <>
          <RichTextToolbarButton
            icon="hand-pointer"
            label={t('call-to-action')}
            isActive={active.callToAction}
            onClick={() => edit().insertCallToAction().run()}
          />
          <Separator />
        </>
      )}
      {isOnItsOwn && names.has('dataField') && <DataFieldInsertSelect />}
      {isOnItsOwn && names.has('widget') && <WidgetInsertSelect />}
    </Row>
  )
}

const Row = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1)};
`

/**
 * Hides itself as the last child: with nothing to insert, no line is left dangling after the
 * toggles, also when a select below renders nothing.
 */
const Separator = styled.span`
  align-self: stretch;
  width: 1px;
  margin: ${space(1)};
  background: ${colorAlpha('muted', 0.25)};

  &:last-child {
    display: none;
  }
`
