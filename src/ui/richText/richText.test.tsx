// @vitest-environment jsdom
// loaded beforehand, so that no test waits for them
import './LoadedRichDocument'
import './LoadedRichTextInput'

import { act, fireEvent, renderHook, screen } from '@testing-library/react'
import { type Editor, Node } from '@tiptap/core'
import { useEffect } from 'react'
import { expect, test, vi } from 'vitest'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { renderInTheme } from '../primitives/renderInTheme'
import type { RichTextDocument } from './document'
import type { RichTextInputProps } from './LoadedRichTextInput'
import { DataFieldAttributesProvider, type MessageEvent, MessageEventProvider } from './messageEvent'
import { RichDocument } from './RichDocument'
import { RichTextEditorsProvider, useRichTextEditors } from './RichTextEditorsProvider'
import { RichTextInput } from './RichTextInput'
import { useDataFieldOptions } from './useDataFieldOptions'

/**
 * Builds a document of one paragraph with a single piece of text, to which the marks apply as a
 * whole.
 */
const write = (text: string, marks?: RichTextDocument['marks']): RichTextDocument => ({
  type: 'doc',
  content: [{ type: 'paragraph', content: [{ type: 'text', text, marks }] }],
})

const findBox = () => screen.findByRole('textbox')

/** The editor library leaves its editor on the page element. */
const getEditor = (element: HTMLElement) => (element as HTMLElement & { editor: Editor }).editor

// The double blank and the one at the end would get lost if the text were read with the usual
// collapsing of whitespace in HTML.
test('a stored text is shown as it is, and every change is stored as a document', async () => {
  const onChange = vi.fn()
  renderInTheme(<RichTextInput value={write('Twee  blanco’s ')} onChange={onChange} />)
  const box = await findBox()
  expect(box.textContent).toBe('Twee  blanco’s ')
  // Filling the editor with the stored value doesn't count as a change; the first call has to come
  // from the command below.
  expect(onChange).not.toHaveBeenCalled()
  // The void drops the boolean that run() returns, so that the callback gives act nothing back.
  act(() => void getEditor(box).chain().selectAll().toggleBold().run())
  expect(onChange).toHaveBeenLastCalledWith(write('Twee  blanco’s ', [{ type: 'bold' }]))
  // Translations read as their key in brackets in these tests, hence the name. The pressed state
  // shows that the toolbar follows the editor.
  expect(screen.getByRole('button', { name: '[bold]' }).getAttribute('aria-pressed')).toBe('true')
})

test('a text that comes from elsewhere takes the place of the old one', async () => {
  const onChange = vi.fn()
  const show = (text: string) => <RichTextInput value={write(text)} onChange={onChange} />
  const { rerender } = renderInTheme(show('Een'))
  const box = await findBox()
  // The same box has to show the new text, and without a call to onChange: the parent already has
  // this value.
  rerender(show('Twee  '))
  expect(box.textContent).toBe('Twee  ')
  expect(onChange).not.toHaveBeenCalled()
})

test('what stays of a text stays where it is on the page, for the window that is open for it', async () => {
  const show = (...texts: string[]) => (
    <RichTextInput
      value={{ type: 'doc', content: texts.flatMap((text) => write(text).content ?? []) }}
      onChange={() => {}}
    />
  )
  const { rerender } = renderInTheme(show('Een', 'Twee'))
  await findBox()
  // Held on to from before the change. "Een" moves from the first place to the second; an update
  // that went by position would have rewritten this very element to "Nul".
  const kept = screen.getByText('Een')
  rerender(show('Nul', 'Een', 'Twee'))
  expect(kept.textContent).toBe('Een')
  expect((await findBox()).textContent).toBe('NulEenTwee')
})

test('a text with unknown content is left alone', async () => {
  // Keeps warnings about the unknown node out of the test output.
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const onChange = vi.fn()
  renderInTheme(<RichTextInput value={{ type: 'doc', content: [{ type: 'poll' }] }} onChange={onChange} />)
  // A message stands where the box would be, so a text with a node that the editor doesn't know
  // can't be edited, and its "poll" can't get lost that way.
  expect(await screen.findByText('[unknown-content]')).toBeTruthy()
  expect(screen.queryByRole('textbox')).toBeNull()
})

// On a single line, paragraphs, list items and hard breaks all turn into blanks. Otherwise a table
// gives its caption and then a line for each row, with a blank between the cells. The last table
// has paragraphs inside its cells, so its rows aren't joined and each cell ends up on its own
// line.
test.each<[pasted: string, singleLine: boolean, html: string]>([
  ['<p>Een</p><ul><li>twee<br>drie</li></ul>', true, '<p>Een twee drie</p>'],
  // a copy from a text that may hold more
  [
    '<p data-pm-slice="0 0 []">Een</p><span class="button">twee <b>drie</b></span><p>vier</p>',
    true,
    '<p>Een twee <strong>drie</strong> vier</p>',
  ],
  [
    '<table><caption>Rooster</caption><col><tr><th>Dag</th><th>Tijd</th></tr><tr><td><b>Maandag</b></td><td>09:00</td></tr></table>',
    false,
    '<p>Rooster</p><p>Dag Tijd</p><p><strong>Maandag</strong> 09:00</p>',
  ],
  ['<table><tr><td><p>Dag</p></td><td><p>Tijd</p></td></tr></table>', false, '<p>Dag</p><p>Tijd</p>'],
])('%s is pasted (on a single line: %s) as %s', async (pasted, singleLine, html) => {
  renderInTheme(<RichTextInput singleLine={singleLine} onChange={() => {}} />)
  const box = await findBox()
  // An empty event will do, because the HTML is handed over directly instead of being read from a
  // clipboard. Without one, pasteHTML would construct a ClipboardEvent itself.
  const paste = new Event('paste') as ClipboardEvent
  act(() => void getEditor(box).view.pasteHTML(pasted, paste))
  expect(box.innerHTML).toBe(html)
})

test('dragging something to another text deletes nothing of what is selected in the first', async () => {
  renderInTheme(
    <>
      <RichTextInput value={write('Een')} onChange={() => {}} />
      <RichTextInput value={write('Twee')} onChange={() => {}} />
    </>,
  )
  const [first, second] = await screen.findAllByRole('textbox')
  // The whole first text is selected, so that a deletion after the drop would show.
  act(() => void getEditor(first!).commands.selectAll())
  fireEvent.dragStart(first!)
  // The drop handler of the second editor sends a "dragend" to the window, which has to end the
  // dragging before the first editor gets to delete its selection.
  fireEvent.drop(second!)
  // the editor deletes a moment later
  await act(() => new Promise((resolve) => setTimeout(resolve, 30)))
  expect(first!.textContent).toBe('Een')
})

/**
 * The toolbar looks for these names only. What the nodes render plays no part, as no option is
 * ever chosen.
 */
const DataField = Node.create({ name: 'dataField', group: 'inline', inline: true })
const Widget = Node.create({ name: 'widget', group: 'block' })
const nodes = [DataField, Widget]

/**
 * One widget is enough to make the widget select appear. The data schema can stay empty: the
 * select for data fields is expected regardless.
 */
const event: MessageEvent = { data_schema: [], widgets: [{ id: 'a', title: 'A', data_paths: [] }] }
const selects = ['[insert-data-field]', '[insert-widget]']

// Each case gives the extensions, the event, whether a registry surrounds the input, and the names
// of the selects to expect. Without widgets only the first name is left, although the widget node
// is there.
test.each<[string, RichTextInputProps['extensions'], MessageEvent, boolean, string[]]>([
  ['no such nodes', [], event, false, []],
  ['both nodes', nodes, event, false, selects],
  ['an event without widgets', nodes, { ...event, widgets: [] }, false, selects.slice(0, 1)],
  ['a page with a panel of its own', nodes, event, true, []],
])('with %s the toolbar offers what can be inserted', async (_, extensions, event, hasPanel, offered) => {
  const input = <RichTextInput extensions={extensions} onChange={() => {}} />
  renderInTheme(
    <MessageEventProvider event={event}>
      {hasPanel ? <RichTextEditorsProvider extensions={nodes}>{input}</RichTextEditorsProvider> : input}
    </MessageEventProvider>,
  )
  await findBox()
  // Uses queryAll because two of the cases expect no select at all, for which getAll would throw.
  expect(screen.queryAllByRole('combobox').map((select) => select.getAttribute('aria-label'))).toEqual(
    offered,
  )
})

/**
 * Reads the registry from below the provider and reports the text of the active editor, once at
 * the start and then whenever that text changes.
 */
function ActiveText({ onChange }: { onChange: (text: string | undefined) => void }) {
  const text = useRichTextEditors()?.activeEditor?.getText()
  useEffect(() => onChange(text), [text, onChange])
  return null
}

test('the page knows which of its editors had the focus last', async () => {
  const onActive = vi.fn()
  // The text is the key of each input, so leaving out "Een" later unmounts that input and keeps
  // the one with "Twee".
  const page = (texts: string[]) => (
    <RichTextEditorsProvider extensions={nodes}>
      {texts.map((text) => (
        <RichTextInput key={text} value={write(text)} onChange={() => {}} />
      ))}
      <ActiveText onChange={onActive} />
    </RichTextEditorsProvider>
  )
  const { rerender } = renderInTheme(page(['Een', 'Twee']))
  await findBoxes(2)
  const [first, second] = screen.getAllByRole('textbox')
  // Nothing has had the focus yet, and the first editor isn't taken as a default.
  expect(onActive).toHaveBeenLastCalledWith(undefined)
  act(() => second?.focus())
  expect(onActive).toHaveBeenLastCalledWith('Twee')
  act(() => first?.focus())
  expect(onActive).toHaveBeenLastCalledWith('Een')
  // Removes the editor that had the focus last. Its key no longer finds an editor, so the answer
  // is undefined and doesn't fall back to "Twee", which had the focus before.
  rerender(page(['Twee']))
  expect(onActive).toHaveBeenLastCalledWith(undefined)
})

/**
 * Waits for the exact number, where findAllByRole would settle for the first box to appear.
 * Standing below the test that uses it is fine, as test bodies run after the module has been
 * evaluated.
 */
const findBoxes = (count: number) =>
  vi.waitFor(() => expect(screen.getAllByRole('textbox')).toHaveLength(count))

test('data fields are named by their path and coloured by their group', () => {
  const attributes = [
    { name: 'id', type: 'number' as const, label: { nl: 'Nummer' } },
    {
      name: 'shift',
      type: 'group' as const,
      label: { nl: 'Dienst' },
      attributes: [
        { name: 'start', type: 'time' as const, label: { nl: 'Begin' } },
        {
          name: 'worker',
          type: 'group' as const,
          attributes: [{ name: 'email', type: 'email' as const, label: { nl: 'E-mail' } }],
        },
        { name: 'end', type: 'time' as const, label: { nl: 'Einde' } },
      ],
    },
  ]
  // The filter drops "id", the only number, before any colour is handed out, so the first colour
  // goes to the group "shift".
  const { result } = renderHook(() => useDataFieldOptions((field) => field.type !== 'number'), {
    wrapper: ({ children }) => (
      <DataFieldAttributesProvider attributes={attributes}>{children}</DataFieldAttributesProvider>
    ),
  })
  // "worker" has no label and shows its name. "end" comes after the nested group but belongs to
  // "shift" again, and so gets the same "primary" as "start".
  expect(result.current).toEqual([
    expect.objectContaining({ value: 'shift.start', label: 'Begin', color: 'primary', group: 'Dienst' }),
    expect.objectContaining({ value: 'shift.worker.email', color: 'secondary', group: 'Dienst - worker' }),
    expect.objectContaining({ value: 'shift.end', color: 'primary', icon: 'clock' }),
  ])
})

test('the words of a text are there before the code that formats them', () => {
  // A list item holds the paragraph itself, so only the content of the written document is used.
  const item = (text: string) => ({ type: 'listItem', content: write(text).content })
  const parts = [
    { type: 'text', text: 'Een ' },
    { type: 'text', text: 'klein team', marks: [{ type: 'bold' }] },
    { type: 'hardBreak' },
    { type: 'text', text: 'in Woerden' },
  ]
  const doc = {
    type: 'doc',
    content: [
      { type: 'paragraph', content: parts },
      { type: 'bulletList', content: [item('Vaste dagen'), item('Gratis parkeren')] },
    ],
  }
  // Looked at right after rendering, without waiting, so these are the words that stand there
  // before the formatted version takes over.
  const { container } = renderInTheme(<RichDocument doc={doc} />)
  const lines = Array.from(container.querySelectorAll('p'), ({ textContent }) => textContent)
  // A hard break becomes a new line within its paragraph, and a whole list becomes one paragraph
  // with a line for each item.
  expect(lines).toEqual(['Een klein team\nin Woerden', 'Vaste dagen\nGratis parkeren'])
})

const link = (href: string) => write('hier', [{ type: 'link', attrs: { href } }])

// The last column is a piece of the HTML to expect, not all of it. The script link keeps its
// element but loses its address. The heading stays an h1, while its aria-level moves from 1 to 2
// because of the heading above it.
test.each<[string, RichTextDocument, string]>([
  ['markup in a text', write('<b>5 < 6</b>'), '<p>&lt;b&gt;5 &lt; 6&lt;/b&gt;</p>'],
  ['a link', link('https://a.nl'), 'href="https://a.nl"'],
  ['a link that would run a script', link('javascript:alert(1)'), 'href=""'],
  [
    'a heading of level 1, below the title of its page,',
    {
      type: 'doc',
      content: [{ type: 'heading', attrs: { level: 1 }, content: [{ type: 'text', text: 'Werk' }] }],
    },
    '<h1 aria-level="2">Werk</h1>',
  ],
  ['unknown content', { type: 'doc', content: [{ type: 'poll' }] }, 'Unknown node type: poll'],
])('%s is shown as it should', async (_, doc, html) => {
  const { container } = renderInTheme(
    <BelowHeading>
      <RichDocument doc={doc} />
    </BelowHeading>,
  )
  // Tries again until the formatted version has replaced the plain words, which carry none of this
  // markup.
  await vi.waitFor(() => expect(container.innerHTML).toContain(html))
})
