import styled from '@emotion/styled'
import { type Editor, EditorContent } from '@tiptap/react'
import { useEffect, useMemo, useState } from 'react'
import { uniqueId } from '@/core/util/uniqueId'
import { InputWrapperBox } from '../inputs/InputWrapper'
import { touchMedia } from '../layout/breakpoints'
import { ownProps, readableColor, space, type Themed } from '../theme/styles'
import { CurrentRichTextEditorContext } from './currentEditor'
import { useRichTextEditors } from './RichTextEditorsProvider'
import { RichTextToolbar } from './RichTextToolbar'
import { richTextStyles } from './styles'

interface RichTextEditorFrameProps {
  editor: Editor
  singleLine?: boolean
  hideToolbar?: boolean
  autoFocus?: boolean
}

/** An editor with its toolbar. */
export function RichTextEditorFrame({
  editor,
  singleLine = false,
  hideToolbar = false,
  autoFocus = false,
}: RichTextEditorFrameProps) {
  useRegistration(editor)
  const current = useMemo(() => ({ editor }), [editor])
  useEffect(() => {
    if (autoFocus) editor.commands.focus()
  }, [editor, autoFocus])
  return (
    <CurrentRichTextEditorContext value={current}>
      <Column>
        {!hideToolbar && <RichTextToolbar />}
        <EditorBox singleLine={singleLine}>
          <EditorContent editor={editor} />
        </EditorBox>
      </Column>
    </CurrentRichTextEditorContext>
  )
}

/** Makes the editor known to the page, if that has a panel for its editors. */
function useRegistration(editor: Editor): void {
  const [key] = useState(uniqueId)
  const { registerEditor, unregisterEditor } = useRichTextEditors() ?? {}
  useEffect(() => {
    registerEditor?.(key, editor)
    return () => unregisterEditor?.(key)
  }, [key, editor, registerEditor, unregisterEditor])
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
`

const heights = ({ singleLine, theme }: { singleLine: boolean } & Themed) =>
  singleLine
    ? `height: 3.35em;
       min-height: 3.35em;
       padding: ${space(2)({ theme })};`
    : `> div {
         min-height: 150px;
         max-height: 60vh;
       }

       .ProseMirror {
         min-height: 120px;
         padding: ${space(2, 0)({ theme })};
       }

       .ProseMirror > * + * {
         margin-top: ${space(2)({ theme })};
       }`

const EditorBox = styled(InputWrapperBox, ownProps())<{ singleLine: boolean }>`
  > div {
    flex: 1 1 auto;
    min-width: 0;
    max-height: 100%;
    overflow-y: auto;
    cursor: text;
  }

  .ProseMirror {
    outline: none;
    ${richTextStyles}
  }

  /* below this size phones zoom in on a field that is tapped */
  ${touchMedia} {
    font-size: 16px;
  }

  .ProseMirror-gapcursor::after {
    border-color: currentColor;
  }

  .is-editor-empty::before {
    content: attr(data-placeholder);
    float: left;
    height: 0;
    color: ${readableColor('muted')};
    pointer-events: none;
  }

  ${heights}
`
