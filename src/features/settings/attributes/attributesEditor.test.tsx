// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { AttributeConfiguration, AttributeEntry } from '@/domain/records/attributes'
import type { TestRecords } from '@/domain/store/testStore'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { AttributeConfigurationEditPage } from './AttributeConfigurationEditPage'
import { AttributesEditorField } from './AttributesEditorField'

afterEach(() => {
  // The stubbed fetch and the tenant prefix outlive a test, so without this they would leak into
  // the next one.
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * What the last submit handed over. It stays undefined until the form really submits, which is how
 * tests see that a submit was refused.
 */
let sent: AttributeEntry[] | undefined

/** As a colleague leaves them. */
let changeFields: (fields: AttributeEntry[]) => void

/** As the user leaves them. */
let changeValue: (fields: AttributeEntry[]) => void

/**
 * The state plays the part of what is stored: it feeds both the initial data and `stored`. So
 * changeFields brings in a newer stored version, while changeValue writes to the form alone.
 */
function Editor({ fields: first }: { fields: AttributeEntry[] }) {
  const [fields, setFields] = useState(first)
  changeFields = setFields
  const form = useForm<{ fields: AttributeEntry[] }>({
    initialData: { fields },
    // The data is kept before the wait, so `sent` is already filled while the save is still under
    // way.
    onSubmit: async (data) => {
      sent = data.fields
      await Promise.resolve()
    },
  })
  // Assigned again on each render, so a test calls setValue on the form of the latest render.
  changeValue = (value) => form.setValue('fields', value)
  return (
    <Form form={form}>
      <AttributesEditorField name="fields" stored={fields} />
      <FormActions />
    </Form>
  )
}

function show(...fields: AttributeEntry[]) {
  sent = undefined
  renderForUser(<Editor fields={fields} />)
}

/** Answers every question; gives what was asked. */
function showWithAnswer(answer: boolean, records: TestRecords): string[] {
  // Returned while still empty and filled as questions come, so a test can read it after its
  // clicks.
  const asked: string[] = []
  const showDialog = async ({ message }: { message?: unknown }) => {
    asked.push(String(message))
    return answer
  }
  sent = undefined
  renderForUser(
    <FeedbackContext value={{ showDialog } as unknown as Feedback}>
      <Editor fields={[size]} />
    </FeedbackContext>,
    records,
  )
  return asked
}

/**
 * The async callback makes act wait for promises that the click sets off, such as a dialog's
 * answer or a submit.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
/**
 * Braces are how user-event writes a named key: key('Escape') types '{Escape}'.
 */
const key = (name: string) => act(() => userEvent.keyboard(`{${name}}`))

/**
 * Submits first, then gives a row of Dutch label, type and remaining properties per entry. The
 * name is left out, as a test can't know it for a new field. After a refused submit this still
 * gives the previous result, so undefined only means something when nothing was sent before.
 */
async function readSent() {
  await press('[submit]')
  return sent?.map(({ type, name, label, ...rest }) => [label.nl, type, rest])
}

/**
 * Records in the tests hold their value for this field under its name, as in { id: 1, custom_1:
 * 'S' }.
 */
const size: AttributeEntry = {
  ...{ type: 'enum', name: 'custom_1', label: { nl: 'Maat' }, options: ['S', 'M'], isRequired: true },
}
/**
 * What a new text field carries besides its name, label and type.
 */
const open = { policyWorker: 'None', policyClient: 'None' }

// Typing goes into the tree at once, so the first submit has the new label although the field is
// still open. Escape then cancels both open fields: the old one gets back 'Maat', and the new one,
// which had no label when it was opened, is dropped.
test('a new field goes when it is cancelled without a name, and an old one is as it was', async () => {
  show(size)
  await press('Wijzigen: Maat')
  await userEvent.type(screen.getAllByRole('textbox')[0]!, ' van de schoen')
  expect((await readSent())?.map(([label]) => label)).toEqual(['Maat van de schoen'])
  await press('[add-field]')
  await key('Escape')
  expect(await readSent()).toEqual([['Maat', 'enum', { options: ['S', 'M'], isRequired: true }]])
})

test('Enter confirms all fields that are open, and doesn’t send the form', async () => {
  show()
  await press('[empty-group-placeholder]')
  await userEvent.type(screen.getAllByRole('textbox')[0]!, 'Een')
  await press('[add-field]')
  await key('Enter')
  // Enter in an input would normally submit the form around it; here it may only confirm.
  expect(sent).toBeUndefined()
  expect(screen.getByRole('button', { name: 'Wijzigen: Een' })).toBeTruthy()
  // the one without a name is still open
  await press('Annuleren')
  expect(await readSent()).toEqual([['Een', 'text', open]])
})

// Confirming with an empty label keeps the field open with a message, and the submit is refused as
// well. Cancelling puts 'Maat' back, so after that only the nameless group stands in the way.
test('neither a field nor a group is saved without a name', async () => {
  show(size)
  await press('Wijzigen: Maat')
  await userEvent.clear(screen.getAllByRole('textbox')[0]!)
  await press('Oké')
  expect(screen.getByText('[too_small.string]')).toBeTruthy()
  expect(await readSent()).toBeUndefined()
  await press('Annuleren')
  await press('[add-group]')
  expect(await readSent()).toBeUndefined()
  await userEvent.type(screen.getByRole('textbox', { name: '[group.placeholder]' }), 'Kleding')
  expect((await readSent())?.map(([label]) => label)).toEqual(['Maat', 'Kleding'])
})

// Confirming takes over what still stands in the inputs before the field closes; otherwise the 'L'
// would be lost.
test('a choice that was typed but not added yet stays', async () => {
  show(size)
  await press('Wijzigen: Maat')
  await userEvent.type(screen.getByPlaceholderText('[options.placeholder]'), 'L')
  await press('Oké')
  expect(await readSent()).toEqual([['Maat', 'enum', { options: ['S', 'M', 'L'], isRequired: true }]])
})

// The plain 'S' becomes an object with its own value, so records that hold 'S' still point to it.
// The untouched 'M' stays a plain string.
test('a choice keeps its value under another name', async () => {
  show(size)
  await press('Wijzigen: Maat')
  await userEvent.type(screen.getByRole('textbox', { name: 'S' }), 'Small')
  await press('Oké')
  expect((await readSent())?.[0]?.[2]).toMatchObject({ options: [{ nl: 'Small', value: 'S' }, 'M'] })
})

test.each([
  [false, ['S', 'M']],
  [true, ['M']],
])('deleting a choice that is in use is asked first; with %s there are %j', async (answer, options) => {
  // The condition sits two levels deep and has a prefix in its key, so it is found only by going
  // down through the nested q and comparing the last part, custom_1.
  const q = [{ key: 'worker.custom_1', type: 'Array', operator: 'IN', values: ['S'] }]
  const asked = showWithAnswer(answer, {
    workers: [{ id: 1, custom_1: 'S' }],
    roles: [{ id: 1, title: { nl: 'Kok' }, worker_filter: { q: [{ logic: 'Or', q }] } }],
  })
  await press('Wijzigen: Maat')
  await press('Verwijderen: S')
  // Holders and rules come in a single question. The s flag lets the dot run across the line
  // breaks between the two parts.
  expect(asked).toEqual([expect.stringMatching(/records.*rules/s)])
  await press('Oké')
  expect((await readSent())?.[0]?.[2]).toMatchObject({ options })
})

// The user's 'Pet' and the colleague's 'Schoenen' are both added to a group that held one field.
// Taking either version whole would lose the other's field.
test('a group keeps the fields of two people who add to it at once', async () => {
  const group = (...attributes: AttributeEntry[]): AttributeEntry => ({
    ...{ type: 'group', name: 'group_1', label: { nl: 'Kleding' }, attributes },
  })
  const theirs: AttributeEntry = { type: 'text', name: 'custom_2', label: { nl: 'Schoenen' } }
  show(group(size))
  await act(async () => void fireEvent.click(screen.getAllByRole('button', { name: '[add-field]' })[0]!))
  // the first is that of the group
  await userEvent.type(screen.getAllByRole('textbox')[1]!, 'Pet')
  await press('Oké')
  // The colleague's version arrives after 'Pet' was confirmed but before the submit, and it knows
  // nothing of 'Pet'.
  act(() => changeFields([group(size, theirs)]))
  await press('[submit]')
  expect(sent).toMatchObject([{ attributes: [{ name: 'custom_1' }, { label: { nl: 'Pet' } }, theirs] }])
})

// The cap is submitted and then removed by the user before the stored version with the cap comes
// in. It must not be taken for a colleague's addition and put back, nor may the new label be
// overwritten.
test('what is changed back while the fields are saved stays so', async () => {
  const cap: AttributeEntry = { type: 'text', name: 'custom_2', label: { nl: 'Pet' } }
  show(size)
  act(() => changeValue([size, cap]))
  await press('[submit]')
  act(() => changeValue([{ ...size, label: { nl: 'Kledingmaat' } }]))
  act(() => changeFields([size, cap]))
  expect((await readSent())?.map(([label]) => label)).toEqual(['Kledingmaat'])
})

// The second name equals the one the page was opened with. Compared with that old version nothing
// would seem changed, yet it differs from what the first save stored, so it has to be sent.
test('what is changed back after it was saved is saved so', async () => {
  const bodies: { model_attributes: AttributeEntry[] }[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    bodies.push(JSON.parse(String(body)))
    return Response.json({ data: { id: '3', type: 'attribute_configurations', attributes: {} } })
  })
  setTenantUrlPrefix(1)
  const opened: AttributeConfiguration = { id: 3, model: 'Client', model_attributes: [size] }
  const model_attributes = [{ ...size, label: { nl: 'Kledingmaat' } }]
  // as the first save leaves it
  const stored = { ...opened, model_attributes, updated_at: '2026-01-05 12:00:00' }
  renderForUser(<AttributeConfigurationEditPage attributeConfiguration={opened} />, {
    attributeConfigurations: [stored],
  })
  await press('Wijzigen: Maat')
  for (const name of ['Kledingmaat', 'Maat']) {
    // A change event replaces the whole text at once, whereas userEvent.type would add to what is
    // there.
    fireEvent.change(screen.getAllByRole('textbox')[0]!, { target: { value: name } })
    await press('[submit]')
  }
  expect(bodies.map((body) => body.model_attributes[0]?.label.nl)).toEqual(['Kledingmaat', 'Maat'])
})

test('what a colleague adds before the answer stays when a choice is deleted', async () => {
  // Takes the resolver of the open question, so the test decides when the answer comes.
  let answer: (value: boolean) => void = () => {}
  const showDialog = () => new Promise<boolean>((resolve) => (answer = resolve))
  renderForUser(
    <FeedbackContext value={{ showDialog } as unknown as Feedback}>
      <Editor fields={[size]} />
    </FeedbackContext>,
    { workers: [{ id: 1, custom_1: 'S' }] },
  )
  await press('Wijzigen: Maat')
  await press('Verwijderen: S')
  // Arrives while the question is open. The deletion must work on these options, not on those from
  // the time of the click: ['XS', 'S', 'M'] without 'S' gives ['XS', 'M'], and the colleague's
  // isRequired stays false.
  act(() => changeFields([{ ...size, options: ['XS', 'S', 'M'], isRequired: false }]))
  await act(async () => answer(true))
  await press('Oké')
  expect((await readSent())?.[0]?.[2]).toEqual({ options: ['XS', 'M'], isRequired: false })
})

// A refusal leaves the one field, a yes leaves none. The 0 in the second case makes sure that a
// falsy value still counts as something a record has.
test.each([
  [false, 'M', 1],
  [true, 0, 0],
])(
  'a field that records have and settings ask for goes only when that is meant: %s, with %j',
  async (answer, custom_1, left) => {
    const asked = showWithAnswer(answer, {
      workers: [{ id: 1, custom_1 }],
      roles: [{ id: 1, title: { nl: 'Kok' }, worker_filter: { q: [{ key: 'custom_1', values: ['L'] }] } }],
    })
    await press('Verwijderen: Maat')
    expect(asked).toEqual([expect.stringMatching(/records.*rules/s)])
    expect(await readSent()).toHaveLength(left)
  },
)

// The answer is no, and the message has to begin with the part on documents.
test('nobody is told that a deleted field is gone where colleagues go on reading it: in documents', async () => {
  const asked = showWithAnswer(false, { documents: [{ id: 1, custom_1: 'M' }] } as never)
  await press('Verwijderen: Maat')
  expect(asked).toEqual([expect.stringMatching(/^\[documents\]/)])
})

test('forms and exports that name a field are told before it goes', async () => {
  // The name is found behind the prefix 'worker.'. The other export names custom_12, which begins
  // with the same characters but is another field.
  const settings = { columns: ['id', 'worker.custom_1'] }
  const asked = showWithAnswer(false, {
    signupFlows: [{ id: 1, title: 'Inschrijven', model_attributes: { Worker: [{ name: 'custom_1' }] } }],
    invoiceMethods: [
      { id: 1, title: 'Export', private_adapter_settings: settings },
      { id: 2, title: 'Facturen', private_adapter_settings: { columns: ['worker.custom_12'] } },
    ],
  } as never)
  await press('Verwijderen: Maat')
  expect(asked).toEqual([expect.stringMatching(/named/)])
})

// The pay rule alone doesn't bring up the notice; it appears once the field is hidden from
// workers.
test('a field that decides on what workers earn is not kept from them unnoticed', async () => {
  const shift_filter = { q: [{ key: 'worker.custom_1', type: 'Array', operator: 'IN', values: ['S'] }] }
  showWithAnswer(true, {
    salaryHouses: [{ id: 1, title: 'Cao', target: 'WorkerRate', shift_filter }],
  } as never)
  await press('Wijzigen: Maat')
  expect(screen.queryByText('[decides-on-pay]')).toBeNull()
  const policy = screen.getByRole('combobox', { name: '[policy_worker]' })
  await act(async () => void fireEvent.click(policy))
  await act(async () => void fireEvent.click(screen.getByRole('option', { name: 'Verborgen' })))
  expect(screen.getByText('[decides-on-pay]')).toBeTruthy()
})

// 'M' is no number, so one dialog appears and the type stays enum. As several choices it is read
// as ['M'], which fits, so nothing is asked. The answer true changes neither case, and the record
// without a value isn't counted.
test.each([
  ['Getal', 'enum', 1],
  ['Meerdere keuzes uit een lijst', 'enumMultiple', 0],
])('what is filled in as one choice can’t become every type: %s', async (name, type, refusals) => {
  const asked = showWithAnswer(true, { workers: [{ id: 1, custom_1: 'M' }, { id: 2 }] })
  await press('Wijzigen: Maat')
  await act(async () => void fireEvent.click(screen.getAllByRole('combobox')[0]!))
  await act(async () => void fireEvent.click(screen.getByRole('option', { name })))
  expect(asked).toHaveLength(refusals)
  await press('Oké')
  expect((await readSent())?.[0]?.[1]).toBe(type)
})

test('a field whose highest value is below its lowest is not confirmed', async () => {
  show({ type: 'number', name: 'custom_2', label: { nl: 'Schaal' }, minValue: 10 })
  await press('Wijzigen: Schaal')
  const highest = screen.getByRole('textbox', { name: '[maxValue]' })
  await userEvent.type(highest, '5')
  await press('Oké')
  expect(highest.getAttribute('aria-invalid')).toBe('true')
  // Typing adds to the text, so the refused 5 becomes 50, which is above the lowest value of 10.
  await userEvent.type(highest, '0')
  await press('Oké')
  expect(await readSent()).toEqual([['Schaal', 'number', { minValue: 10, maxValue: 50 }]])
})

// Both limits stand on a choice field from the start and are gone after the switch, while the
// options go along to the long text.
test('a field keeps the choices of its old type, but no limits that nobody sees', async () => {
  show({ ...size, maxLength: 10, maxValue: 5 })
  await press('Wijzigen: Maat')
  const type = screen.getAllByRole('combobox')[0]!
  // The input holds the name of the current type, which has to go before another can be searched
  // for.
  await userEvent.clear(type)
  await userEvent.type(type, 'Lange tekst{Enter}')
  await press('Oké')
  expect(await readSent()).toEqual([['Maat', 'longText', { options: ['S', 'M'], isRequired: true }]])
})

// The field goes to another type and back before it is confirmed, so limits that the other type
// lacks must survive the detour.
test.each<[string, string, AttributeEntry]>([
  ['Lange tekst', 'Tekst', { type: 'text', name: 'custom_2', label: { nl: 'BIG' }, maxLength: 11 }],
  [
    'Tekst',
    'Getal',
    {
      ...{ type: 'number', name: 'custom_2', label: { nl: 'BIG' } },
      ...{ minValue: 1, maxValue: 9, decimals: 2, unit: 'kg' },
    },
  ],
])('a field finds its limits again after a look at the type %s', async (other, own, field) => {
  show(field)
  await press('Wijzigen: BIG')
  for (const name of [other, own]) {
    await act(async () => void fireEvent.click(screen.getAllByRole('combobox')[0]!))
    await act(async () => void fireEvent.click(screen.getByRole('option', { name })))
  }
  await press('Oké')
  await press('[submit]')
  // Compares the whole entry, name included, which readSent would leave out. toEqual passes over
  // keys that are undefined, but not over changed values.
  expect(sent).toEqual([field])
})
