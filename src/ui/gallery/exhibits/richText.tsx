/*
 * Shows the rich text input next to the viewer that renders the same document. In both exhibits
 * one piece of state feeds input and viewer, so an edit goes through onChange into state and comes
 * back in both. The first starts from a filled document, built with two small helpers; the second
 * starts empty and adds a custom inline node, plus an event whose schema describes the fields of a
 * message.
 */
import { Node } from '@tiptap/core'
import { useState } from 'react'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Grid } from '@/ui/primitives/layout/Grid'
import { FieldLayout } from '../../forms/FieldLayout'
import type { RichTextDocument } from '../../richText/document'
import { type MessageEvent, MessageEventProvider } from '../../richText/messageEvent'
import { RichDocument } from '../../richText/RichDocument'
import { RichTextInput } from '../../richText/RichTextInput'
import type { Exhibit } from '../exhibit'

/**
 * Turns mark names into objects: text('druk café', 'bold') gets marks [{ type: 'bold' }], and text
 * without marks gets an empty list.
 */
const text = (text: string, ...marks: string[]): RichTextDocument => ({
  type: 'text',
  text,
  marks: marks.map((type) => ({ type })),
})

const paragraph = (...content: RichTextDocument[]): RichTextDocument => ({ type: 'paragraph', content })

const job: RichTextDocument = {
  type: 'doc',
  content: [
    paragraph(text('Je werkt achter de bar van een '), text('druk café', 'bold'), text(' in Utrecht.')),
    paragraph(text('Ervaring is '), text('mooi meegenomen', 'italic'), text(', maar hoeft niet.')),
    {
      type: 'bulletList',
      content: ['Goed loon', 'Een gezellig team'].map((line) => ({
        type: 'listItem',
        content: [paragraph(text(line))],
      })),
    },
    paragraph(text('Tot snel!')),
  ],
}

function Editors() {
  // The input may hand back a document, a string or null, but the viewer takes no string, so it
  // gets null in that case.
  const [value, setValue] = useState<RichTextDocument | string | null>(job)
  return (
    <Grid columns={2} gap={4}>
      <FieldLayout label="Omschrijving" info="Zo ziet een kandidaat de vacature.">
        <RichTextInput value={value} onChange={setValue} />
      </FieldLayout>
      <FieldLayout label="Zoals hij getoond wordt">
        <RichDocument doc={typeof value === 'string' ? null : value} />
      </FieldLayout>
      <FieldLayout label="Leeg">
        <RichTextInput onChange={() => {}} />
      </FieldLayout>
      <FieldLayout label="Onderwerp">
        <RichTextInput singleLine hideToolbar onChange={() => {}} />
      </FieldLayout>
      <FieldLayout label="Om mee te vergelijken">
        <TextInput value="Een tekstveld" onChange={() => {}} />
      </FieldLayout>
      <RichDocument doc={{ type: 'doc', content: [{ type: 'onbekend' }] }} />
    </Grid>
  )
}

/**
 * An atom is handled as one unit: the cursor can't enter it, and what it shows comes from its
 * attributes.
 */
const DataField = Node.create({
  name: 'dataField',
  group: 'inline',
  inline: true,
  atom: true,
  addAttributes: () => ({ fieldName: { default: null }, label: { default: null }, group: { default: null } }),
  renderHTML: ({ node }) => ['span', { class: 'data-field' }, node.attrs.fieldName],
  // A method and not an arrow function, as Tiptap supplies the node through `this`, and this.name
  // ties the inserted content to this node type.
  addCommands() {
    return {
      insertDataField:
        (attrs) =>
        ({ commands }) =>
          commands.insertContent({ type: this.name, attrs }),
    }
  },
})

const event: MessageEvent = {
  data_schema: [
    { name: 'id', type: 'number', label: { nl: 'Nummer' } },
    {
      name: 'worker',
      type: 'group',
      label: { nl: 'Kandidaat' },
      attributes: [
        { name: 'first_name', type: 'text', label: { nl: 'Voornaam' } },
        { name: 'email', type: 'email', label: { nl: 'E-mailadres' } },
      ],
    },
  ],
  widgets: [{ id: 'shifts', title: 'Diensten', icon: 'calendar', color: 'primary', data_paths: ['shifts'] }],
}

/**
 * Made once, outside the component, so that a render doesn't pass a new array. Input and viewer
 * share it, since a document with a dataField node needs that type on both sides.
 */
const dataFields = [DataField]

function Message() {
  const [value, setValue] = useState<RichTextDocument | string | null>(null)
  return (
    <MessageEventProvider event={event}>
      <FieldLayout label="Bericht">
        <RichTextInput extensions={dataFields} value={value} onChange={setValue} />
      </FieldLayout>
      <RichDocument doc={typeof value === 'string' ? null : value} extensions={dataFields} margin={[3, 0]} />
    </MessageEventProvider>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'RichTextInput', Component: Editors },
  { name: 'RichTextInput met velden', Component: Message },
]
