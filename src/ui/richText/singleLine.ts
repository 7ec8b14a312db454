import { Extension } from '@tiptap/core'
import { Fragment, type Node, Slice } from '@tiptap/pm/model'
import { Plugin } from '@tiptap/pm/state'

/** The pasted texts after each other, with a blank in place of each new line. */
function joinLines(slice: Slice): Slice {
  const parts: Node[] = []
  slice.content.descendants((block) => {
    if (!block.isTextblock) return true
    const blank = block.type.schema.text(' ')
    if (parts.length) parts.push(blank)
    block.forEach((part) => {
      parts.push(part.type.name === 'hardBreak' ? blank : part)
    })
    return false
  })
  return parts.length ? new Slice(Fragment.from(parts), 0, 0) : slice
}

/** Keeps a text on one line: a second one would be there without being seen. */
export const SingleLine = Extension.create({
  name: 'singleLine',
  priority: 1000,
  addKeyboardShortcuts: () => ({
    Enter: () => true,
    'Shift-Enter': () => true,
    'Mod-Enter': () => true,
  }),
  addProseMirrorPlugins: () => [new Plugin({ props: { transformPasted: joinLines } })],
})
