import type { Editor, Extensions } from '@tiptap/core'
import { createContext, type ReactNode, useCallback, useContext, useMemo, useRef, useState } from 'react'

interface RichTextEditors {
  /** What the page offers to insert. */
  extensions: Extensions
  editors: ReadonlyMap<string, Editor>
  registerEditor: (key: string, editor: Editor) => void
  unregisterEditor: (key: string) => void
  /** The editor that had the focus last. */
  activeEditor: Editor | undefined
}

const RichTextEditorsContext = createContext<RichTextEditors | null>(null)

/** The editors of the page around a component; null where each stands on its own. */
export const useRichTextEditors = (): RichTextEditors | null => useContext(RichTextEditorsContext)

interface RichTextEditorsProviderProps {
  extensions: Extensions
  children?: ReactNode
}

/** Knows the editors below it, so that one panel can insert into whichever is being edited. */
export function RichTextEditorsProvider({ extensions, children }: RichTextEditorsProviderProps) {
  const [editors, setEditors] = useState<ReadonlyMap<string, Editor>>(new Map())
  const [activeKey, setActiveKey] = useState<string>()
  const stopListening = useRef(new Map<string, () => void>())

  const unregisterEditor = useCallback((key: string) => {
    stopListening.current.get(key)?.()
    stopListening.current.delete(key)
    setEditors((editors) => new Map([...editors].filter(([each]) => each !== key)))
  }, [])

  const registerEditor = useCallback((key: string, editor: Editor) => {
    const handleFocus = () => setActiveKey(key)
    stopListening.current.get(key)?.()
    stopListening.current.set(key, () => editor.off('focus', handleFocus))
    editor.on('focus', handleFocus)
    setEditors((editors) => new Map(editors).set(key, editor))
  }, [])

  const activeEditor = activeKey === undefined ? undefined : editors.get(activeKey)
  const registry = useMemo(
    () => ({ extensions, editors, registerEditor, unregisterEditor, activeEditor }),
    [extensions, editors, registerEditor, unregisterEditor, activeEditor],
  )
  return <RichTextEditorsContext value={registry}>{children}</RichTextEditorsContext>
}
