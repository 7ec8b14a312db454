/*
 * Defines the tiptap node for a widget: an atom, so without content to edit, that WidgetNodeView
 * shows in the editor and that HTML holds as a span with class widget. parseHTML matches that same
 * span, which lets a copied widget come back with its attributes.
 */
import { mergeAttributes, Node } from '@tiptap/core'
import { ReactNodeViewRenderer } from '@tiptap/react'
import '@/ui/richText/insertCommands'
import { continueAfterBlock, insertBlock } from './insertBlock'
import { objectAttribute, textAttribute } from './nodeAttributes'
import { WidgetNodeView } from './WidgetNodeView'

/** A block that the server draws from the event's data. */
export const WidgetNode = Node.create({
  name: 'widget',
  group: 'block',
  atom: true,
  draggable: true,
  addAttributes: () => ({
    id: textAttribute('id'),
    icon: textAttribute('icon'),
    title: textAttribute('title'),
    dataPath: textAttribute('dataPath'),
    options: objectAttribute('options'),
  }),
  parseHTML: () => [{ tag: 'span.widget' }],
  renderHTML: ({ node, HTMLAttributes }) => [
    'span',
    mergeAttributes(HTMLAttributes, { class: 'widget' }),
    node.attrs.title ?? '',
  ],
  addNodeView: () => ReactNodeViewRenderer(WidgetNodeView),
  addCommands() {
    return {
      insertWidget:
        (attributes) =>
        ({ tr }) => {
          // The place is only known after the insertion, and continueAfterBlock needs it to find
          // the end of the widget.
          continueAfterBlock(tr, insertBlock(tr, { type: this.name, attrs: attributes }))
          return true
        },
    }
  },
})
