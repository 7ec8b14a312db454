import { Extension } from '@tiptap/core'
import { Fragment, type Node, Slice } from '@tiptap/pm/model'
import { Plugin } from '@tiptap/pm/state'

/** The pasted texts after each other, with a blank in place of each new line. */
function joinLines(slice: Slice): Slice {
  const parts: Node[] = []
  slice.content.descendants((node, _place, parent, index) => {
    const blank = node.type.schema.text(' ')
    // of a button, which can't stand here, the bare text is left beside the paragraphs
    const isAfterBlock = index > 0 && (parent ?? slice.content).child(index - 1).isBlock
    if (parts.length && (node.isTextblock || (node.isInline && isAfterBlock))) parts.push(blank)
    if (node.isInline) parts.push(node.type.name === 'hardBreak' ? blank : node)
    return node.isBlock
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
