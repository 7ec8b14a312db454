// @vitest-environment jsdom
// loaded beforehand, so that no test waits for it
import '@/ui/richText/LoadedRichTextInput'

import { act, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { Editor } from '@tiptap/core'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { CommunicableEvent } from '@/domain/records/templates'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'
import { MessageEventProvider } from '@/ui/richText/messageEvent'
import { CallToActionNode } from './CallToActionNode'
import { DataFieldNode } from './DataFieldNode'
import { TemplateEditorLayout } from './TemplateEditorLayout'
import { TemplateField } from './TemplateField'
import { WidgetNode } from './WidgetNode'

// a cursor is scrolled to, which takes a page with measures
Range.prototype.getClientRects = () => document.body.getClientRects()
// jsdom does no layout and has no such methods on a Range, so the body's measures serve for both.
Range.prototype.getBoundingClientRect = () => document.body.getBoundingClientRect()

/**
 * Sits within shift below, so that city lies two groups deep and its path gets three parts.
 */
const worker = {
  type: 'group',
  name: 'worker',
  label: { nl: 'Kandidaat' },
  attributes: [{ type: 'text', name: 'city', label: { nl: 'Stad' } }],
} as const

/**
 * The url comes first here but has to be listed last, and the group "empty" must not be listed.
 * The widget has no data_paths, so its dataPath becomes null. The dot in "look.title" shows that
 * an option is saved as a nested object.
 */
const event = {
  data_schema: [
    { type: 'url', name: 'url', label: { nl: 'Adres' } },
    { type: 'group', name: 'shift', label: { nl: 'Dienst' }, attributes: [worker] },
    { type: 'group', name: 'empty', label: { nl: 'Leeg' }, attributes: [] },
  ],
  widgets: [
    {
      ...{ id: '12', title: 'Lijst', icon: 'list', color: 'primary', data_paths: [] },
      options: [{ type: 'text', name: 'look.title', label: { nl: 'Kop' }, defaultValue: 'Diensten' }],
    },
  ],
} as unknown as CommunicableEvent

/**
 * Kept outside the component, because TemplateEditorLayout needs the same list on each render.
 */
const nodes = [DataFieldNode, CallToActionNode, WidgetNode]
/**
 * With data fields alone, the subject must not be offered widgets or a call to action.
 */
const subjectNodes = [DataFieldNode]

/**
 * FormUnderTest replaces this on each render, so read it only after act or an awaited user event.
 */
let data: Record<string, { content: unknown[] }>

function FormUnderTest() {
  const form = useForm({ onSubmit: () => {} })
  data = useFormData(undefined, form)
  return (
    <MessageEventProvider event={event}>
      <Form form={form} hideDebugSection>
        <TemplateEditorLayout extensions={nodes}>
          <TemplateField name="subject" extensions={subjectNodes} singleLine hideToolbar />
          <TemplateField name="message" />
        </TemplateEditorLayout>
      </Form>
    </MessageEventProvider>
  )
}

/**
 * The panel lies in an aside, which keeps the buttons of a toolbar out of this list.
 */
const listOffers = () => [...document.querySelectorAll('aside button')].map(({ textContent }) => textContent)
const insert = (name: string) => userEvent.click(screen.getByRole('button', { name }))

/**
 * Waits for both editors, which come in the order of the fields. The cast relies on tiptap keeping
 * its editor on the element that is edited.
 */
async function openEditors() {
  renderForUser(<FormUnderTest />, { attributeConfigurations: [] })
  await waitFor(() => expect(screen.getAllByRole('textbox')).toHaveLength(2))
  const [subject, message] = screen.getAllByRole('textbox') as (HTMLElement & { editor: Editor })[]
  return { subject: subject!, message: message! }
}

test('the panel offers what the text that was edited last can hold', async () => {
  const { subject, message } = await openEditors()
  // No text has had the focus yet, so the panel renders null.
  expect(listOffers()).toEqual([])
  act(() => subject.focus())
  // Groups go first on each level, which puts "Adres" last. "Leeg" is missing because it has no
  // attributes.
  const fields = ['Dienst', 'Kandidaat', 'Stad', 'Adres']
  expect(listOffers()).toEqual(fields)
  act(() => message.focus())
  expect(listOffers()).toEqual(['[widget]', '[call-to-action]', ...fields])

  // The message had the focus last, so the field must land there and not in the subject.
  await insert('Stad')
  expect(data.message?.content).toEqual([
    {
      type: 'paragraph',
      content: [
        {
          type: 'dataField',
          attrs: {
            fieldName: 'shift.worker.city',
            label: 'Stad',
            group: 'Dienst > Kandidaat',
            icon: 'text',
          },
        },
      ],
    },
  ])
})

test('a widget keeps its options, also when it is copied, and what follows comes after it', async () => {
  const { message } = await openEditors()
  act(() => message.focus())
  await insert('[widget]')
  // Goes in at the cursor that insertWidget left in the paragraph after the widget.
  act(() => void message.editor.commands.insertContent('Groet'))
  await userEvent.click(await screen.findByRole('button', { name: 'Lijst' }))
  // Nothing was changed in the window, so what is saved are the defaults: "look.title" with
  // "Diensten" becomes { look: { title: 'Diensten' } }.
  await userEvent.click(await screen.findByRole('button', { name: '[submit]' }))
  const widget = {
    type: 'widget',
    attrs: {
      ...{ id: '12', icon: 'list', title: 'Lijst', dataPath: null },
      options: { look: { title: 'Diensten' } },
    },
  }
  const text = { type: 'paragraph', content: [{ type: 'text', text: 'Groet' }] }
  expect(data.message?.content).toEqual([widget, text])
  // Going out to HTML and back does what a copy does: the id has to stay the text "12" and the
  // options have to survive as JSON. With emitUpdate the form data follow the change.
  act(() => void message.editor.commands.setContent(message.editor.getHTML(), { emitUpdate: true }))
  expect(data.message?.content).toEqual([widget, text])
})

test('a widget that was saved without options can get some', async () => {
  const { message } = await openEditors()
  // An empty list is not nullish, so the defaults are not used: spread into an object it gives {},
  // and "Kop" starts empty. That is why the result is "Nieuw" and not "DienstenNieuw".
  const widget = { type: 'widget', attrs: { id: '12', title: 'Lijst', options: [] } }
  act(() => void message.editor.commands.setContent(widget, { emitUpdate: true }))
  await userEvent.click(await screen.findByRole('button', { name: 'Lijst' }))
  await userEvent.type(await screen.findByRole('textbox', { name: 'Kop' }), 'Nieuw')
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  expect(data.message?.content).toMatchObject([{ attrs: { options: { look: { title: 'Nieuw' } } } }])
})

test('a button asks for its address until it has one', async () => {
  const { message } = await openEditors()
  act(() => message.focus())
  await insert('[call-to-action]')
  // Gives the whole last block, here the button, as it is at the time of the call.
  const readUrl = () => data.message?.content.at(-1)
  // The window has opened by itself after the insertion. Closing it leaves the button in the text,
  // still without an address.
  await userEvent.click(await screen.findByRole('button', { name: 'Sluiten' }))
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(readUrl()).toMatchObject({ attrs: { url: { type: 'DataField', value: null } } })

  await insert('[options.title]')
  // The first combobox is the kind of value, the second the data field, which is there because the
  // kind starts as DataField.
  const [type, value] = screen.getAllByRole('combobox')
  await userEvent.click(value!)
  await userEvent.click(screen.getByRole('option', { name: 'Adres' }))
  await userEvent.click(type!)
  await userEvent.click(screen.getByRole('option', { name: 'Eigen tekst' }))
  const dialog = screen.getByRole('dialog')
  // A combobox has a role, so this finds the plain text input that took the place of the data
  // field select.
  const input = dialog.querySelector<HTMLInputElement>('input:not([role])')!
  // a data field is no address to start from
  expect(input.value).toBe('')
  await userEvent.type(input, 'vlot.example/welkom')
  await userEvent.click(dialog.querySelector('[type=submit]')!)
  expect(readUrl()).toMatchObject({
    type: 'callToAction',
    attrs: { url: { type: 'Custom', value: 'https://vlot.example/welkom' } },
    content: [{ text: '[call to action tekst]' }],
  })
})

test('a button in the middle of a text leaves it whole, and is copied with its address', async () => {
  const { message } = await openEditors()
  // Position 1 is just before the "B", so 6 lies right after the five letters of "Beste".
  act(() => void message.editor.chain().focus().insertContent('Beste(lezer)').setTextSelection(6).run())
  const url = { type: 'Custom', value: 'https://vlot.example' }
  // "Kijk" has to become the text of the button, which shows that the cursor is inside it after
  // the insertion.
  act(() => void message.editor.chain().insertCallToAction({ url }).insertContent('Kijk').run())
  const content = [
    { type: 'paragraph', content: [{ type: 'text', text: 'Beste' }] },
    {
      type: 'callToAction',
      attrs: { label: { type: 'Custom', value: null }, url },
      content: [{ type: 'text', text: 'Kijk' }],
    },
    { type: 'paragraph', content: [{ type: 'text', text: '(lezer)' }] },
  ]
  expect(data.message?.content).toEqual(content)
  // Here the url is an object, which has to come back from the HTML as one.
  act(() => void message.editor.commands.setContent(message.editor.getHTML(), { emitUpdate: true }))
  expect(data.message?.content).toEqual(content)
})
