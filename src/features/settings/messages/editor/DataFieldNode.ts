/*
 * Defines the inline editor node that stands for a data field in a message text. The node is an
 * atom, so it is selected, moved and deleted as a whole and has no text to edit inside. What it
 * refers to is held in its attributes, which the insert command fills in.
 */
import { mergeAttributes, Node } from '@tiptap/core'
import { ReactNodeViewRenderer } from '@tiptap/react'
import '@/ui/richText/insertCommands'
import { DataFieldNodeView } from './DataFieldNodeView'
import { textAttribute } from './nodeAttributes'

/** Stands in a text for a value of the event's data. */
export const DataFieldNode = Node.create({
  name: 'dataField',
  group: 'inline',
  inline: true,
  atom: true,
  draggable: true,
  addAttributes: () => ({
    fieldName: textAttribute('fieldName'),
    label: textAttribute('label'),
    group: textAttribute('group'),
    icon: textAttribute('icon'),
  }),
  // Must match the span and class that renderHTML writes, or stored fields come back as plain
  // text.
  parseHTML: () => [{ tag: 'span.data-field' }],
  // The field name is also written as the text of the span, and a missing name gives an empty
  // span.
  renderHTML: ({ node, HTMLAttributes }) => [
    'span',
    mergeAttributes(HTMLAttributes, { class: 'data-field' }),
    node.attrs.fieldName ?? '',
  ],
  addNodeView: () => ReactNodeViewRenderer(DataFieldNodeView),
  addCommands() {
    return {
      insertDataField:
        (attributes) =>
        ({ commands }) =>
          commands.insertContent({ type: this.name, attrs: attributes }),
    }
  },
})
