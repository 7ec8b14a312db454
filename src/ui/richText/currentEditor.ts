/*
 * Hands the editor of a frame down through a React context. Reading it outside a frame throws, so
 * callers never have to handle a missing editor.
 */
import type { Editor } from '@tiptap/react'
import { createContext, useContext } from 'react'

interface CurrentRichTextEditor {
  editor: Editor
}

export const CurrentRichTextEditorContext = createContext<CurrentRichTextEditor | null>(null)

/** The editor of the frame around a component. */
export function useCurrentRichTextEditor(): CurrentRichTextEditor {
  const current = useContext(CurrentRichTextEditorContext)
  if (!current) throw new Error('You can only use "useCurrentRichTextEditor" within a RichTextEditorFrame')
  return current
}
