// @vitest-environment jsdom
import { fireEvent, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ReactNode, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { DateInput } from '../dates/DateInput'
import { FileInput } from '../files/FileInput'
import { useForm } from '../forms/engine/useForm'
import { Form } from '../forms/Form'
import { FormField } from '../forms/FormField'
import { useFieldValue } from '../forms/useFieldValue'
import { renderInTheme } from '../primitives/renderInTheme'
import { Select } from '../select/Select'
import { ListInput } from './lists/ListInput'
import { BreaktimeInput } from './numbers/BreaktimeInput'
import { CurrencyInput } from './numbers/CurrencyInput'
import { NumberInput } from './numbers/NumberInput'
import { NumberStepper } from './numbers/NumberStepper'
import { TimeInput } from './numbers/TimeInput'
import { OptionalField } from './OptionalField'

const user = userEvent.setup()

interface TestFormProps {
  value: unknown
  onSubmit: (data: object) => void
  children: ReactNode
}

/**
 * A form with one field, `value`. The tests find its buttons by their text: "Opslaan" submits and
 * "Terug" resets.
 */
function TestForm({ value, onSubmit, children }: TestFormProps) {
  const form = useForm({ initialData: { value }, onSubmit })
  return (
    <Form form={form} hideDebugSection>
      {children}
      <button type="submit">Opslaan</button>
      <button type="button" onClick={form.resetForm}>
        Terug
      </button>
    </Form>
  )
}

/**
 * Shows the input in a form and returns the spy that stands for submitting, so that a test can see
 * what was sent, if anything. The screen size matters to inputs that use the browser's own control
 * on a phone.
 */
function showField(input: ReactNode, value?: unknown, screenSize?: Parameters<typeof renderInTheme>[1]) {
  const onSubmit = vi.fn()
  renderInTheme(
    <TestForm value={value} onSubmit={onSubmit}>
      {input}
    </TestForm>,
    screenSize,
  )
  return onSubmit
}

/**
 * The input gets its name from the `FormField` around it, so the cases can pass a bare element.
 */
const inField = (input: ReactNode) => <FormField name="value">{input}</FormField>

/** Its value is held by a parent, as where one choice changes another. */
function OwnTimeInput() {
  const [value, setValue] = useFieldValue<string | null>('value')
  return <TimeInput value={value} onChange={setValue} />
}

interface SentCase {
  what: string
  input: ReactNode
  first: unknown
  keys: string
  /** Missing when the form is turned down. */
  sent?: unknown
}

// Each case starts from a stored value, types `keys` into the box and saves. With `sent` the form
// must give exactly that; without it nothing may be submitted, the typed text must stay, and a
// reset must bring `first` back. Some cases send the stored value itself: "half uur" holds no
// digits, so the break stays 30. A break of 400 is refused because the limit of 360 is in minutes,
// also when the field holds hours.
test.each<SentCase>([
  { what: 'a half-typed time', input: <TimeInput />, first: '08:00', keys: '14:3{Enter}', sent: '14:30' },
  { what: 'an afternoon', input: <TimeInput />, first: '08:00', keys: '5.30pm', sent: '17:30' },
  { what: 'midnight', input: <TimeInput />, first: '08:00', keys: '12 a.m.{Enter}', sent: '00:00' },
  {
    what: 'an afternoon without a colon',
    input: <TimeInput />,
    first: '08:00',
    keys: '230pm',
    sent: '14:30',
  },
  { what: 'ten at night', input: <TimeInput />, first: '08:00', keys: '10:00 p.m.', sent: '22:00' },
  // the key beside the zero
  { what: 'a time with a slip in it', input: <TimeInput />, first: '09:00', keys: '08p00', sent: '08:00' },
  { what: 'a time with a slip after it', input: <TimeInput />, first: '09:00', keys: '0800p', sent: '08:00' },
  { what: 'an emptied time', input: <TimeInput />, first: '08:00', keys: '{Backspace}' },
  {
    what: 'a stored time with seconds',
    input: <TimeInput />,
    first: '08:00:00',
    keys: ' ',
    sent: '08:00:00',
  },
  { what: 'no time', input: <TimeInput />, first: '08:00', keys: '25' },
  { what: 'a time that its parent holds', input: <OwnTimeInput />, first: '08:00', keys: '25:00' },
  { what: 'an amount with thousands', input: <CurrencyInput />, first: null, keys: '12.500', sent: 12500 },
  { what: 'an amount with too many cents', input: <CurrencyInput />, first: 5, keys: '1,234' },
  { what: 'an amount that may be a thousand', input: <CurrencyInput />, first: 5, keys: '1,250' },
  { what: 'a number that is too high', input: <NumberInput max={24} />, first: 5, keys: '240' },
  { what: 'a break that is too long', input: <BreaktimeInput valueType="hours" />, first: 0.5, keys: '400' },
  { what: 'a break in words alone', input: <BreaktimeInput />, first: 30, keys: 'half uur', sent: 30 },
  { what: 'a step too far', input: <NumberStepper max={5} />, first: 1, keys: '9' },
  {
    what: 'an entry that was not added',
    input: <ListInput />,
    first: ['Koken'],
    keys: 'Bakken',
    sent: ['Koken', 'Bakken'],
  },
  {
    what: 'a value that is no option',
    input: <Select combo options={[{ value: 'Hal', label: 'Hal' }]} />,
    first: 'Hal',
    keys: 'Magazijn',
    sent: 'Magazijn',
  },
  {
    what: 'a value that was given up',
    input: <Select combo options={[]} />,
    first: 'Hal',
    keys: 'Magazijn{Escape}',
    sent: 'Hal',
  },
])('what is seen is sent, or nothing: $what', async ({ input, first, keys, sent }) => {
  const onSubmit = showField(inField(input), first)
  const box = document.querySelector<HTMLInputElement>('input')!
  await user.click(box)
  await user.keyboard(keys)
  // This click also takes the focus from the box, so what an input does on blur happens before the
  // form is submitted. A case without {Enter}, such as "5.30pm", depends on that.
  await user.click(screen.getByText('Opslaan'))
  // One check serves both outcomes: without `sent` the expected value is undefined, and so is the
  // last call of a spy that was never called. The last call is taken because {Enter} may have
  // submitted the form before the button does.
  expect(onSubmit.mock.lastCall?.[0]).toEqual(sent && { value: sent })
  if (sent) return
  // What was refused is still there to be corrected. {Backspace} is a key and not text, so for
  // that case the box must be empty.
  expect(box.value).toBe(keys.replace('{Backspace}', ''))
  await user.click(screen.getByText('Terug'))
  await user.click(screen.getByText('Opslaan'))
  // The reset has to lift the problem as well as restore the value, or this second attempt would
  // be turned down too.
  expect(onSubmit).toHaveBeenCalledWith({ value: first }, expect.anything())
})

test.each([
  ['date', <DateInput key="date" nullable />, '2026-03-04'],
  ['time', <TimeInput key="time" nullable />, '08:00'],
])("a %s that is filled in in part on a phone isn't sent as none", async (_, input, first) => {
  // At this width `TimeInput` uses the browser's own time control, which reports an empty value
  // while only a part is filled in.
  const onSubmit = showField(inField(input), first, { width: 390 })
  const box = document.querySelector<HTMLInputElement>('input')!
  // Stands in for a half-filled control: as long as the box is empty its input is bad. It is
  // worked out at each reading, so filling in the whole value further on ends it.
  Object.defineProperty(box, 'validity', { get: () => ({ badInput: !box.value }) })
  await user.click(box)
  // as the control does when its day or hour goes
  fireEvent.change(box, { target: { value: '' } })
  await user.click(screen.getByText('Opslaan'))
  expect(screen.getAllByText('[incomplete]').length).toBeGreaterThan(0)
  expect(onSubmit).not.toHaveBeenCalled()
  // Once the value is whole the problem must be gone, and the form goes with it.
  fireEvent.change(box, { target: { value: first } })
  await user.click(screen.getByText('Opslaan'))
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ value: first })
})

test('a form waits for a file that is on its way, and does not go without one that failed', async () => {
  setTenantUrlPrefix(1)
  const answers: ((response: Response) => void)[] = []
  // Each request stays open until the test answers it: `answers[0]` belongs to the first upload
  // and `answers[1]` to the retry.
  vi.spyOn(globalThis, 'fetch').mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const onSubmit = showField(inField(<FileInput />))
  const picker = document.querySelector<HTMLInputElement>('input[type=file]')!
  await user.upload(picker, new File(['x'], 'cv.pdf'))
  // Pressed while the upload is still open, so the form has to wait. The answer that follows is a
  // failure, after which nothing may be sent.
  await user.click(screen.getByText('Opslaan'))
  answers[0]?.(new Response('{}', { status: 500 }))
  expect((await screen.findAllByText('[failed]')).length).toBeGreaterThan(0)
  expect(onSubmit).not.toHaveBeenCalled()

  await user.click(screen.getByRole('button', { name: '[retry]' }))
  await user.click(screen.getByText('Opslaan'))
  // The retry has no answer yet, so this second press must wait as well.
  expect(onSubmit).not.toHaveBeenCalled()
  const file = { type: 'files', id: 7, attributes: { name: 'cv.pdf', size: 1, mime_type: 'application/pdf' } }
  answers[1]?.(new Response(JSON.stringify({ data: file })))
  // The form goes by itself once the file has arrived, without another press. It sends the id of
  // the file, in a list.
  await waitFor(() => expect(onSubmit.mock.lastCall?.[0]).toEqual({ value: [7] }))
})

test('an optional field follows a form that is reset', async () => {
  showField(
    <OptionalField name="value" toggleLabel="Bonus" initialValue={50}>
      <NumberInput />
    </OptionalField>,
    null,
  )
  await user.click(screen.getByText('Bonus'))
  await user.clear(screen.getByRole('textbox'))
  // Emptying the amount is not the same as switching the field off: the input must stay, so that
  // another amount can be typed.
  expect(screen.queryByRole('textbox')).not.toBeNull()
  await user.click(screen.getByText('Terug'))
  // The reset brings back the null from the start, with which the field is off.
  expect(screen.queryByRole('textbox')).toBeNull()
})

/** An amount whose lowest value follows from another choice. */
function BoundAmount() {
  // The cases store 12, which is right at 10 but too low at 14, or 8, which is too low at both.
  const [min, setMin] = useState(10)
  const [isShown, setIsShown] = useState(true)
  return (
    <>
      {isShown && inField(<CurrencyInput min={min} />)}
      <button type="button" onClick={() => setMin(14)}>
        Kok
      </button>
      <button type="button" onClick={() => setIsShown(!isShown)}>
        Anders
      </button>
    </>
  )
}

// A value that was already too low when the form opened may be saved, but one that a new bound
// makes too low may not. In the last two cases the bound changes while the input is off the
// screen, so the difference has to outlive the input. The numbers are the stored amount and how
// often the form is submitted.
test.each([
  ['one that was right until then is turned down', 12, ['Kok'], 0],
  ['one that was stored below it can be saved', 8, ['Kok'], 1],
  ['one that was right is turned down when it comes back', 12, ['Anders', 'Kok', 'Anders'], 0],
  ['one that was stored below it can be saved when it comes back', 8, ['Anders', 'Kok', 'Anders'], 1],
])('an amount is checked against the bounds that hold when saving: %s', async (_, stored, presses, times) => {
  const onSubmit = showField(<BoundAmount />, stored)
  for (const name of presses) await user.click(screen.getByRole('button', { name }))
  await user.click(screen.getByRole('button', { name: 'Opslaan' }))
  expect(onSubmit).toHaveBeenCalledTimes(times)
})

// The 9 is below 10 like a stored 8 would be, but it was typed here, so it is refused even after
// the input has gone and come back.
test('an amount that was typed too low stays so when its field was off the screen', async () => {
  const onSubmit = showField(<BoundAmount />, 12)
  await user.clear(screen.getByRole('textbox'))
  await user.type(screen.getByRole('textbox'), '9')
  // The first press hides the input and the second shows it again, before the form is saved.
  for (const name of ['Anders', 'Anders', 'Opslaan']) await user.click(screen.getByRole('button', { name }))
  expect(onSubmit).not.toHaveBeenCalled()
})

/** Two amounts in one field, of which the first has come to have a lowest value. */
function AmountPair() {
  const [isShown, setIsShown] = useState(true)
  const [value, setValue] = useFieldValue<readonly [number | null, number | null]>('value')
  // Each input changes its own half and passes the other one on as it was; without a value both
  // start empty.
  const [first, second] = value ?? [null, null]
  return (
    <>
      <FormField name="value">
        {isShown && <CurrencyInput min={10} value={first} onChange={(next) => setValue([next, second])} />}
        <CurrencyInput value={second} onChange={(next) => setValue([first, next])} />
      </FormField>
      <button type="button" onClick={() => setIsShown(!isShown)}>
        Anders
      </button>
    </>
  )
}

// Both inputs stand under one field name and hold the same 8, but only the first has a lowest
// value. Taking that one away and showing it again must not make its stored amount count as a new
// mistake.
test('an amount that was stored too low can be saved beside another that may be so', async () => {
  const onSubmit = showField(<AmountPair />, [8, 8])
  for (const name of ['Anders', 'Anders', 'Opslaan']) await user.click(screen.getByRole('button', { name }))
  expect(onSubmit).toHaveBeenCalledOnce()
})
