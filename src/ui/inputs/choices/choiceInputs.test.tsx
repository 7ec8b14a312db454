// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FormInlineField } from '../FormInlineField'
import { ListInput } from '../lists/ListInput'
import { moveListItem } from '../lists/moveListItem'
import { TimeInput } from '../numbers/TimeInput'
import { OptionalField } from '../OptionalField'
import { TextInput } from '../text/TextInput'
import { TranslatableField } from '../translations/TranslatableField'
import { TranslatableInput } from '../translations/TranslatableInput'
import { CheckboxList } from './CheckboxList'
import { RadioCardSelect } from './RadioCardSelect'
import { RadioGroup } from './RadioGroup'
import { SegmentedControl } from './SegmentedControl'
import { Toggle } from './Toggle'

const user = userEvent.setup()

interface TestFormProps {
  initialData: object
  onSubmit: (data: object) => void
  children: ReactNode
}

/**
 * `useForm` is a hook and needs a component to run in, which is why `showForm` can't call it
 * itself.
 */
function TestForm({ initialData, onSubmit, children }: TestFormProps) {
  const form = useForm({ initialData, onSubmit })
  return (
    <Form form={form} hideDebugSection>
      {children}
      <button type="submit">Opslaan</button>
    </Form>
  )
}

/** Shows inputs in a form; the given function tells what the form would send. */
function showForm(initialData: object, children: ReactNode) {
  const onSubmit = vi.fn()
  renderInTheme(
    <TestForm initialData={initialData} onSubmit={onSubmit}>
      {children}
    </TestForm>,
  )
  // Gives the data of the latest submit, as a test may send the form more than once. It is
  // undefined while the form has never been sent, which is how a refused form shows. After an
  // earlier success a refusal would give the old data again, so test a refusal first.
  return async () => {
    await user.click(screen.getByText('Opslaan'))
    return onSubmit.mock.lastCall?.[0]
  }
}

/**
 * Only the locales are filled in, hence the cast. Null stands for a tenant that has set no
 * languages.
 */
const inLanguages = (locales: Tenant['locales'], children: ReactNode) => (
  <TenantContext value={{ domain: null, tenant: { locales } as Tenant, refetch: async () => {} }}>
    {children}
  </TenantContext>
)

test('a toggle is called after its name when it stands alone, and is clicked on its label', async () => {
  const onChange = vi.fn()
  renderInTheme(<Toggle name="is_enabled" isChecked onChange={onChange} invertValue subContent="Meer" />)
  // `invertValue` shows the given true as a switch that is off.
  expect(screen.getByRole<HTMLInputElement>('switch', { name: '[is_enabled]' }).checked).toBe(false)
  expect(screen.queryByText('Meer')).not.toBeNull()
  await user.click(screen.getByText('[is_enabled]'))
  // The click turns the switch on, which inverted is false. Comparing the whole list of calls also
  // proves that one click on the label reports once, and not a second time through the input.
  expect(onChange.mock.calls).toEqual([[false]])
})

test('a toggle in a field has the label of the field alone', async () => {
  const submit = showForm(
    { is_enabled: null },
    <FormField name="is_enabled">
      <Toggle />
    </FormField>,
  )
  // A single match shows that the toggle leaves out its own label when the field already has one.
  expect(screen.getAllByText('[is_enabled]')).toHaveLength(1)
  await user.click(screen.getByRole('switch', { name: '[is_enabled]' }))
  expect(await submit()).toEqual({ is_enabled: true })
})

// Both the label and the switch are clicked, since either could reach the input by itself.
test.each([{ isDisabled: true }, { isLoading: true }])('a toggle with %j ignores clicks', async (props) => {
  const onChange = vi.fn()
  renderInTheme(<Toggle label="Aan" isChecked={false} onChange={onChange} {...props} />)
  await user.click(screen.getByText('Aan'))
  await user.click(screen.getByRole('switch'))
  expect(onChange).not.toHaveBeenCalled()
})

/**
 * Shared by the tests of the segments and of the radio group. The last one is disabled, to be
 * clicked in vain.
 */
const options = [
  { value: 'day', label: 'Dag' },
  { value: 'week', label: 'Week' },
  { value: 'year', label: 'Jaar', isDisabled: true },
]

test('a segment is chosen by click or key, and can be let go', async () => {
  const submit = showForm({ period: 'day' }, <SegmentedControl name="period" options={options} nullable />)
  // The second click lands on a segment that is already chosen. It must not let go what the first
  // one chose, although the control is nullable.
  await user.dblClick(screen.getByText('Week'))
  expect(await submit()).toEqual({ period: 'week' })
  // Lets the double click pass, so that the next click on the chosen week counts as one of its own
  // and clears it.
  await new Promise((resolve) => setTimeout(resolve, 500))
  await user.click(screen.getByRole('radio', { name: 'Week' }))
  expect(await submit()).toEqual({ period: null })
  // Chooses the week again, so that the key has something to let go.
  await user.click(screen.getByText('Week'))
  // a browser makes no click of the space bar on a chosen radio button
  fireEvent.keyDown(screen.getByRole('radio', { name: 'Week' }), { key: ' ' })
  expect(await submit()).toEqual({ period: null })
})

test('a radio group leaves a disabled option alone', async () => {
  const submit = showForm({ period: 'day' }, <RadioGroup name="period" options={options} />)
  // This click must change nothing; the one on the week shows that the group still works after it.
  await user.click(screen.getByText('Jaar'))
  await user.click(screen.getByText('Week'))
  expect(await submit()).toEqual({ period: 'week' })
})

test('a card may stand for a record', async () => {
  const cards = [
    { value: { id: 1 }, title: 'Eén' },
    {
      value: { id: 2 },
      title: 'Twee',
      checks: [{ label: 'Gezien', checked: true }, { label: 'Geboekt' }],
    },
  ]
  // The initial value is another object than that of the first card, with the same content. That
  // the card is checked shows that records aren't compared by identity.
  const submit = showForm({ choice: { id: 1 } }, <RadioCardSelect name="choice" options={cards} />)
  expect(screen.getByRole<HTMLInputElement>('radio', { name: 'Eén' }).checked).toBe(true)
  // An assertion without `expect`: `getByRole` throws when nothing fits. The checks form the
  // description of the card, and one without `checked` reads as no.
  screen.getByRole('radio', { name: 'Twee', description: /^\[yes\] ?Gezien ?\[no\] ?Geboekt$/ })
  await user.click(screen.getByText('Twee'))
  expect(await submit()).toEqual({ choice: { id: 2 } })
})

test('an optional field holds null unless it is on, and then what it held before', async () => {
  const submit = showForm(
    { amount: null },
    <OptionalField name="amount" toggleLabel="Bedrag" initialValue="0">
      <TextInput />
    </OptionalField>,
  )
  expect(screen.queryByRole('textbox')).toBeNull()
  await user.click(screen.getByText('Bedrag'))
  // Switching the field on by hand moves the focus into its input, unlike a field that is already
  // on when the form opens.
  expect(document.activeElement).toBe(screen.getByRole('textbox'))
  // There was no earlier value to return to, so `initialValue` is used.
  expect(await submit()).toEqual({ amount: '0' })
  await user.type(screen.getByRole('textbox'), '7')
  await user.click(screen.getByText('Bedrag'))
  expect(await submit()).toEqual({ amount: null })
  await user.click(screen.getByText('Bedrag'))
  // The typed 7 took the place of the 0, and was kept while the field was off and sent null.
  expect(await submit()).toEqual({ amount: '7' })
})

test('a form that opens with an optional field switched on begins at its top', () => {
  showForm(
    { amount: '5' },
    <OptionalField name="amount" toggleLabel="Bedrag">
      <TextInput />
    </OptionalField>,
  )
  screen.getByRole('textbox')
  // The body is the active element when nothing has the focus, so the field didn't pull the reader
  // down to itself.
  expect(document.activeElement).toBe(document.body)
})

test('a list grows, is put in order and shrinks, and enter does not send the form', async () => {
  const submit = showForm({ skills: ['Koken', 'Bakken'] }, <ListInput name="skills" />)
  // The first Enter adds the entry and empties the input. The second finds nothing to add, and
  // must not reach the form either.
  await user.type(screen.getByRole('textbox'), 'Bedienen{Enter}{Enter}')
  const [first] = screen.getAllByRole('listitem')
  within(first!).getByRole('button', { name: '[move]' }).focus()
  // The focus is set once, before two moves, so the second press works only if the focus went
  // along with the row. Koken goes from place 0 to 1 and then to 2.
  await user.keyboard('{ArrowDown}{ArrowDown}')
  expect(await submit()).toEqual({ skills: ['Bakken', 'Bedienen', 'Koken'] })

  // The rows are asked for again, because moving has replaced the earlier elements. Place 1 now
  // holds Bedienen.
  const second = screen.getAllByRole('listitem')[1]!
  await user.click(within(second).getByRole('button', { name: '[delete]: Bedienen' }))
  expect(await submit()).toEqual({ skills: ['Bakken', 'Koken'] })
})

test('moves an item in a copy of a list', () => {
  const list = ['a', 'b', 'c']
  // The list itself is compared after both moves, which shows that neither wrote into it.
  expect([moveListItem(list, 0, 2), moveListItem(list, 2, 0), list]).toEqual([
    ['b', 'c', 'a'],
    ['c', 'a', 'b'],
    ['a', 'b', 'c'],
  ])
})

test('a translated text has an input for every language', async () => {
  const onChange = vi.fn()
  renderInTheme(
    inLanguages(['nl', 'en'], <TranslatableInput value={{ nl: 'Kok', en: 'C' }} onChange={onChange} />),
  )
  await user.type(screen.getByRole('textbox', { name: 'Engels' }), '{Backspace}')
  // The change holds every language, not just the edited one, and an emptied text stays as an
  // empty string.
  expect(onChange).toHaveBeenCalledWith({ nl: 'Kok', en: '' })
})

test('a tenant without languages writes Dutch, without a flag', () => {
  renderInTheme(inLanguages(null, <TranslatableInput value={{ nl: 'Kok' }} onChange={() => {}} />))
  expect([screen.getAllByRole('textbox').length, screen.queryByRole('img')]).toEqual([1, null])
})

test('a tenant that writes German can give the Dutch title that every record needs', async () => {
  const onChange = vi.fn()
  renderInTheme(inLanguages(['de'], <TranslatableInput value={{ de: 'Koch' }} onChange={onChange} />))
  // German is the tenant's one language, yet a Dutch input follows it.
  expect(screen.getAllByRole('textbox').map((input) => input.ariaLabel)).toEqual(['Duits', 'Nederlands'])
  // The mock doesn't feed the value back, so one letter is typed: a second would start from the
  // old value again.
  await user.type(screen.getByRole('textbox', { name: 'Nederlands' }), 'K')
  expect(onChange).toHaveBeenCalledWith({ de: 'Koch', nl: 'K' })
})

test('a translated field has a field for every language', async () => {
  const submit = showForm(
    { title: { nl: 'Kok' } },
    inLanguages(
      ['nl', 'en'],
      <TranslatableField name="title">
        <TextInput />
      </TranslatableField>,
    ),
  )
  // Each input is called after the field and its language. English is absent from the initial data
  // and joins the Dutch text once it is typed.
  await user.type(screen.getByRole('textbox', { name: '[title] (Engels)' }), 'Cook')
  expect(await submit()).toEqual({ title: { nl: 'Kok', en: 'Cook' } })
})

test('an inline field binds its input and is called after its last name', async () => {
  const submit = showForm(
    { shift: { remark: '' } },
    <FormInlineField name="shift.remark">
      <TextInput />
    </FormInlineField>,
  )
  // The label is the last part of the path, so `shift.remark` reads as remark. Clicking it puts
  // the focus in the input, where the keyboard then types.
  await user.click(screen.getByText('[remark]'))
  await user.keyboard('Goed')
  expect(await submit()).toEqual({ shift: { remark: 'Goed' } })
})

test('an inline field has one sign for each mistyped time, also when another was mended', async () => {
  const submit = showForm(
    { from: '09:00', until: '17:00' },
    <FormInlineField name="from" otherNames={['until']}>
      <TimeInput hideClockIcon aria-label="Van" />
      <TimeInput hideClockIcon name="until" aria-label="Tot" />
    </FormInlineField>,
  )
  // The triple click selects the time that is there, so the typed one replaces it.
  const type = async (label: string, time: string) => {
    await user.tripleClick(screen.getByLabelText(label))
    await user.keyboard(time)
  }
  await type('Van', '2561')
  await type('Tot', '2661')
  // 25:61 and 26:61 are no times of the day, so the form was never sent and there is no data.
  expect(await submit()).toBeUndefined()
  // Counts every drawing in the group, which works because the clock icons of both inputs are
  // hidden.
  const countSigns = () => screen.getByRole('group').querySelectorAll('svg').length
  expect(countSigns()).toBe(2)
  // Mending the first time must take away its own sign and leave that of the second.
  await type('Van', '0900')
  expect(countSigns()).toBe(1)
})

test('a list of switches holds what is on, and nothing that is no longer offered', async () => {
  const options = [
    { value: 'Email', label: 'E-mail' },
    { value: 'SMS', label: 'Sms' },
    { value: 'Post', label: 'Post', isDisabled: true },
  ]
  const submit = showForm(
    { channels: ['Fax', 'Email', 'Post'] },
    <FormField name="channels">
      <CheckboxList options={options} />
    </FormField>,
  )
  // Fax is dropped because no option has it. Post is disabled but still offered, so it stays.
  expect(await submit()).toEqual({ channels: ['Email', 'Post'] })
  for (const name of ['E-mail', 'Sms', 'Post']) await user.click(screen.getByRole('switch', { name }))
  // Email went off, SMS came on, and the click on the disabled Post did nothing. The order is not
  // that of the options, where SMS stands before Post.
  expect(await submit()).toEqual({ channels: ['Post', 'SMS'] })
})
