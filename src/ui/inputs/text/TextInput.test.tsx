// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type FormEvent, type ReactNode, useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { FormProvider } from '@/ui/forms/engine/context'
import { FieldNameProvider, FieldNameScope } from '@/ui/forms/engine/fieldName'
import { useForm } from '@/ui/forms/engine/useForm'
import { buildTheme } from '@/ui/theme/theme'
import { TextInput, type TextInputProps } from './TextInput'

/**
 * One instance serves the whole file. Its `keyboard` types into whatever has the focus, so a test
 * has to give the focus first.
 */
const user = userEvent.setup()
afterEach(cleanup)

/**
 * Throws unless exactly one textbox is on the page, so a test shows one input at a time.
 */
const readInput = () => screen.getByRole<HTMLInputElement>('textbox')

const show = (children: ReactNode) => render(<ThemeProvider theme={buildTheme()}>{children}</ThemeProvider>)

/**
 * `TextInput` keeps no copy of its value, so without this state each typed character would be gone
 * after the next render. The caller's `onChange` still hears every value.
 */
function Holder({ value: first, onChange, ...props }: TextInputProps) {
  const [value, setValue] = useState(first)
  function handleChange(next: string | null) {
    onChange?.(next)
    setValue(next)
  }
  return <TextInput {...props} value={value} onChange={handleChange} />
}

function showControlled(props: TextInputProps) {
  const onChange = vi.fn()
  show(<Holder {...props} onChange={onChange} />)
  return onChange
}

// Tab selects "12", so the first key replaces it. The zero in front of "07" would be lost if the
// text became a number on its way.
test('gives the text as typed, also for numbers, and replaces what was there', async () => {
  const onChange = showControlled({ type: 'tel', value: '12' })
  await user.tab()
  await user.keyboard('07')
  expect(onChange.mock.calls).toEqual([['0'], ['07']])
})

// The blur of the window notes the input as the element that was left, so `selectText` skips it on
// the focusin that follows. The order matters: the window's own focus event makes it forget that
// element.
test('a field that has the focus back with the whole window keeps the caret', () => {
  showControlled({ value: 'Bakker' })
  const input = readInput()
  act(() => input.focus())
  expect([input.selectionStart, input.selectionEnd]).toEqual([0, 6])
  input.setSelectionRange(6, 6)
  fireEvent.blur(window)
  fireEvent.focusIn(input)
  fireEvent.focus(window)
  expect([input.selectionStart, input.selectionEnd]).toEqual([6, 6])
})

test('the click that gives the focus leaves all selected; the next one places the cursor', () => {
  showControlled({ value: 'Bakker' })
  const input = readInput()
  // `fireEvent` returns false when a listener prevented the default. The first focus sets a
  // listener for one mouseup; on the second click the input already has the focus, so no new one
  // is set.
  const click = () => {
    fireEvent.pointerDown(input)
    act(() => input.focus())
    return fireEvent.mouseUp(input)
  }
  // Safari drops the selection unless told not to
  expect([click(), click()]).toEqual([false, true])
})

test('a field that the Tab key reaches comes into view', async () => {
  showControlled({ value: 'Bakker' })
  const scrollIntoViewIfNeeded = vi.fn()
  // jsdom has no such function, and the code calls it only where it exists, so the element gets
  // one of its own.
  Object.assign(readInput(), { scrollIntoViewIfNeeded })
  // Safari only does it itself for a field that leaves the selecting to the browser
  await user.tab()
  expect(document.activeElement).toBe(readInput())
  expect(scrollIntoViewIfNeeded).toHaveBeenCalledOnce()
})

test('can be emptied as a whole, by mouse and by key', async () => {
  const onChange = showControlled({ nullable: true, value: 'Noor' })
  await user.click(screen.getByRole('button', { name: '[clear]' }))
  expect(onChange).toHaveBeenLastCalledWith(null)
  expect(screen.queryByRole('button')).toBeNull()

  // The first Backspace finds "N" at keydown, so it is an ordinary change to an empty text. Only
  // the second one finds nothing left to delete and gives null.
  await user.type(readInput(), 'N{Backspace}')
  expect(onChange).toHaveBeenLastCalledWith('')
  await user.keyboard('{Backspace}')
  expect(onChange).toHaveBeenLastCalledWith(null)
})

test.each([{ readOnly: true }, { disabled: true }])('%j leaves the text as it is', async (props) => {
  const onChange = showControlled({ ...props, nullable: true, value: 'Noor' })
  await user.type(readInput(), 'x{Backspace}')
  expect(onChange).not.toHaveBeenCalled()
  expect(screen.queryByRole('button')).toBeNull()
})

/**
 * `cast` makes the shown text from the stored one and `uncast` goes back: "noor" is shown as
 * "NOOR".
 */
const upperCase = {
  cast: (stored?: string) => stored?.toUpperCase() ?? null,
  uncast: (shown: string | null) => shown?.toLowerCase(),
}

/**
 * The input gets no name of its own: scope, field and suffix together point to
 * `worker.first_name.nl`.
 */
function DutchNameForm({ onSubmit }: { onSubmit: (data: object) => void }) {
  const form = useForm({ initialData: { worker: { first_name: { nl: 'noor' } } }, onSubmit })
  return (
    <FormProvider {...form}>
      <FieldNameScope name="worker" nameSuffix=".nl">
        <FieldNameProvider name="first_name">
          <TextInput transformValue={upperCase} />
        </FieldNameProvider>
      </FieldNameScope>
      <button type="button" onClick={() => form.handleSubmit()}>
        Klaar
      </button>
    </FormProvider>
  )
}

test('in a form it edits its field, shown and stored in different forms', async () => {
  const onSubmit = vi.fn()
  show(<DutchNameForm onSubmit={onSubmit} />)
  expect(readInput().value).toBe('NOOR')
  // The focus selects everything, so the caret is put after the fourth letter; otherwise "tje"
  // would replace the name.
  await user.type(readInput(), 'tje', { initialSelectionStart: 4 })
  await user.click(screen.getByRole('button'))
  expect(onSubmit.mock.lastCall?.[0]).toEqual({ worker: { first_name: { nl: 'noortje' } } })
})

test.each([
  { search: false, sent: 1 },
  { search: true, sent: 0 },
])('Enter sends the form $sent times from an input with search $search', async ({ search, sent }) => {
  // jsdom can't send a form and would log an error if the default weren't prevented.
  const handleSubmit = vi.fn((event: FormEvent) => event.preventDefault())
  show(
    <form onSubmit={handleSubmit}>
      <Holder search={search} value="kok" />
    </form>,
  )
  await user.type(readInput(), '{Enter}')
  expect(handleSubmit).toHaveBeenCalledTimes(sent)
})

test('a named field needs a form', () => {
  // React logs what is thrown while rendering, also when the test expects it.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const nameless = () =>
    show(
      <FieldNameProvider name="first_name">
        <TextInput />
      </FieldNameProvider>,
    )
  expect(nameless).toThrow('You can only use "useField" within a FormContext')
})
