/*
 * Builds small rich text trees and checks what the template functions make of them. Most cases go
 * through writeMessage, which picks a language, fills in fields and widgets, and takes the app's
 * address from the button. The dead button case asks hasDeadButton alone.
 */
import { expect, test } from 'vitest'
import type { RichTextDocument } from '@/ui/richText/document'
import { hasDeadButton, writeMessage } from './messageTemplates'

const text = (text: string, type?: string): RichTextDocument => ({
  type: 'text',
  text,
  marks: type ? [{ type }] : [],
})
const field = (fieldName: string): RichTextDocument => ({ type: 'dataField', attrs: { fieldName } })
const paragraph = (...content: RichTextDocument[]): RichTextDocument => ({ type: 'paragraph', content })
const channels = ['Email' as const, 'SMS' as const]
/**
 * Dutch only, the language that is tried first.
 */
const doc = (...content: RichTextDocument[]) => ({ nl: { type: 'doc', content } })

test('a message is written out of its templates and the data of the event', () => {
  // The Dutch short message is an empty paragraph, which doesn't count as content, so the English
  // "Hi" is sent instead.
  const configuration = {
    channels,
    subject_templates: doc(paragraph(text('Hoi '), field('recipient.name'))),
    short_message_templates: {
      nl: { type: 'doc', content: [paragraph()] },
      en: doc(paragraph(text('Hi'))).nl,
    },
    full_message_templates: doc(
      paragraph(text('1 < 2', 'bold'), field('recipient.name'), field('unknown')),
      paragraph(field('recipient.note')),
      { type: 'widget', attrs: { id: 'list', options: { size: 2 } } },
      {
        type: 'callToAction',
        attrs: { url: { type: 'DataField', value: 'url' } },
        content: [text('Kijk')],
      },
    ),
  }
  // The name holds markup and the note a line break: the subject keeps the name as it is, while
  // the HTML escapes it and turns the break into a br element. The field "unknown" has no value
  // here and adds nothing.
  const fields = { url: '/agenda?a="1"', recipient: { name: '<i>Wim</i>', note: 'Hek\nBel' } }
  const widgets = { list: ({ size }: Record<string, unknown>) => `<hr size="${size}">` }
  expect(writeMessage(configuration, { fields, widgets })).toEqual({
    subject: 'Hoi <i>Wim</i>',
    short_message: 'Hi',
    full_message_html:
      '<p><strong>1 &#60; 2</strong>&#60;i&#62;Wim&#60;/i&#62;</p><p>Hek<br>Bel</p><hr size="2">' +
      '<p class="call-to-action"><a href="/agenda?a=&#34;1&#34;">Kijk</a></p>',
    call_to_action_uri: '/agenda?a="1"',
  })
})

test.each([
  [null, true],
  ['/zoek-werk', false],
])('a button to %s leads nowhere: %s', (value, expected) => {
  // The button stands beside a paragraph inside the doc, so it is found only by searching the
  // children.
  const button = { type: 'callToAction', attrs: { url: { type: 'Custom', value } }, content: [text('Kijk')] }
  expect(hasDeadButton(doc(paragraph(text('Hoi')), button).nl)).toBe(expected)
})

test.each([
  ['/zoek-werk', '/zoek-werk'],
  ['https://vlot.example/welkom', undefined],
  ['mailto:info@vlot.example', undefined],
])('a message whose button leads to %s opens %s in the app', (value, page) => {
  const button = { type: 'callToAction', attrs: { url: { type: 'Custom', value } }, content: [text('Kijk')] }
  const written = writeMessage(
    { channels, subject_templates: {}, short_message_templates: {}, full_message_templates: doc(button) },
    { fields: {} },
  )
  // Only a path that begins with a single slash is a page of the app; a full address or a mailto
  // gives undefined.
  expect(written.call_to_action_uri).toBe(page)
  // The link in the HTML stays, whatever it leads to. These values have no signs that get escaped,
  // so they can be looked up literally.
  expect(written.full_message_html).toContain(value)
})
