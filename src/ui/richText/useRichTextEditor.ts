import type { EditorOptions } from '@tiptap/core'
import { Placeholder } from '@tiptap/extensions'
import { type Editor, useEditor } from '@tiptap/react'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'

/** An editor for as long as the component lives; later changes of the options have no effect. */
export function useRichTextEditor({ extensions = [], ...options }: Partial<EditorOptions>): Editor | null {
  const { t } = useI18n('components.rich-text-editor')
  const [firstOptions] = useState(() => ({
    ...options,
    // an editor made while drawing is gone again when the drawing takes long
    immediatelyRender: false,
    extensions: [Placeholder.configure({ placeholder: t('placeholder') }), ...extensions],
  }))
  return useEditor(firstOptions)
}
