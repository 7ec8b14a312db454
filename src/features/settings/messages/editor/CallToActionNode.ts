/*
 * Defines the editor node for a button in a message, with the caption as editable content and the
 * address and label as attributes. The insert command puts a button with a placeholder caption in
 * the document and selects that caption. In the editor the React view draws the node; for HTML it
 * becomes a span that parseHTML recognises again.
 */
import { mergeAttributes, Node } from '@tiptap/core'
import { TextSelection } from '@tiptap/pm/state'
import { ReactNodeViewRenderer } from '@tiptap/react'
import '@/ui/richText/insertCommands'
import { CallToActionNodeView } from './CallToActionNodeView'
import { insertBlock } from './insertBlock'
import { objectAttribute } from './nodeAttributes'

const firstCaption = '[call to action tekst]'

/** A button that leads to an address. */
export const CallToActionNode = Node.create({
  name: 'callToAction',
  group: 'block',
  content: 'inline*',
  draggable: true,
  // The address starts without a value, and that is what makes the node view open its options at
  // once.
  addAttributes: () => ({
    label: objectAttribute('label', { type: 'Custom', value: null }),
    url: objectAttribute('url', { type: 'DataField', value: null }),
  }),
  // The tag and class must stay equal to what renderHTML writes, or stored buttons are no longer
  // recognised when the text is loaded.
  parseHTML: () => [{ tag: 'span.call-to-action' }],
  renderHTML: ({ HTMLAttributes }) => [
    'span',
    mergeAttributes(HTMLAttributes, { class: 'call-to-action' }),
    0,
  ],
  addNodeView: () => ReactNodeViewRenderer(CallToActionNodeView),
  addCommands() {
    return {
      insertCallToAction:
        (attributes) =>
        ({ tr }) => {
          const content = [{ type: 'text', text: firstCaption }]
          // The added 1 steps over the node's opening and into its content. For a node at position
          // 10 the caption of 22 characters runs from 11 to 33.
          const start = insertBlock(tr, { type: this.name, attrs: attributes, content }) + 1
          // the caption is selected, so that what is typed takes its place
          tr.setSelection(TextSelection.create(tr.doc, start, start + firstCaption.length))
          return true
        },
    }
  },
})
