import { Extension } from '@tiptap/core'
import { Plugin } from '@tiptap/pm/state'

/**
 * Leaves what is dragged to another text in its place too: the editor would delete what happens to be selected
 * there, and the blocks beside it. It does so until the dragging has ended.
 */
export const CopiedDrops = Extension.create({
  name: 'copiedDrops',
  priority: 1000,
  addProseMirrorPlugins: () => [
    new Plugin({
      props: {
        handleDOMEvents: {
          drop() {
            window.dispatchEvent(new Event('dragend'))
            return false
          },
        },
      },
    }),
  ],
})
