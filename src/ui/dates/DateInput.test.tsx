// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { StrictMode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { buildTheme } from '../theme/theme'
import { DateInput, type DateInputProps } from './DateInput'

beforeEach(() => {
  // Only `Date` stands still; the real timeouts go on, as user-event waits on them between keys. A
  // date typed without a year falls in 2026 because of this day.
  vi.useFakeTimers({ now: new Date('2026-06-15T12:00:00Z'), toFake: ['Date'] })
  // jsdom has no `matchMedia`. With no match and a wide window the typed input is drawn; the phone
  // tests stub it again before they render.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  window.innerWidth = 1280
})
afterEach(() => {
  // Unmounts while the stubs are still in place.
  cleanup()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const onChange = vi.fn()
/**
 * jsdom can't submit a form, so the default is stopped here and only the call is counted.
 */
const onSubmit = vi.fn((event: { preventDefault: () => void }) => event.preventDefault())
let setValueFromOutside: (value: string | null) => void
let setLimits: (limits: Pick<DateInputProps, 'maxDate'>) => void

/**
 * Plays the parent that holds the value: what the input stores comes back as its next value. The
 * setters are handed out on render, so that a test can change the value or the limits as another
 * field would, inside `act`. The limits are spread last and win over the props.
 */
function Field({ value: initialValue = null, ...props }: DateInputProps) {
  const [value, setValue] = useState<string | null>(initialValue)
  const [limits, setOtherLimits] = useState({})
  setValueFromOutside = setValue
  setLimits = setOtherLimits
  onChange.mockImplementation(setValue)
  return (
    <form onSubmit={onSubmit}>
      <DateInput {...props} {...limits} value={value} onChange={onChange} />
      <button type="submit">Verder</button>
    </form>
  )
}

function show(props: DateInputProps = {}) {
  // This also drops the implementation, which `Field` puts back as it renders; `mockClear` below
  // keeps the one that stops the submit.
  onChange.mockReset()
  onSubmit.mockClear()
  render(
    <StrictMode>
      <ThemeProvider theme={buildTheme()}>
        <Field {...props} />
      </ThemeProvider>
    </StrictMode>,
  )
  const input = screen.getByRole<HTMLInputElement>('combobox')
  return { user: userEvent.setup(), input }
}

/**
 * One entry for each argument of each call, so a list of one value also proves that it was stored
 * once.
 */
const stored = () => onChange.mock.calls.flat()

// The keys replace the whole old text. A missing year comes from `initialDate`, or else from
// today: 29-2 exists in 2028. What can't be read or lies outside the bounds stays as typed and
// isn't stored, and neither is the date that was already there. An emptied input stores null only
// if it is nullable.
test.each([
  ['5-3', {}, ['2026-03-05'], '5 maart 2026'],
  ['29-2', { initialDate: parseDate('2028-06-10') }, ['2028-02-29'], '29 februari 2028'],
  ['ooit', {}, [], 'ooit'],
  ['9-6', { minDate: parseDate('2026-06-10') }, [], '9-6'],
  ['10-06-2026', {}, [], '10 juni 2026'],
  ['{Delete}', {}, [''], ''],
  ['{Delete}', { nullable: true }, [null], ''],
] as [string, DateInputProps, unknown[], string][])(
  'leaving after typing %s with %j stores %j and shows "%s"',
  async (keys, props, values, text) => {
    const { user, input } = show({ value: '2026-06-10', ...props })
    await user.click(input)
    await user.keyboard(keys)
    // Nothing is stored during typing, only on leaving.
    expect(stored()).toEqual([])
    await user.tab()
    expect(stored()).toEqual(values)
    expect(input.value).toBe(text)
    expect(screen.queryByRole('grid')).toBeNull()
  },
)

test('a text that is no date stays, with the reason, until it fits or another value comes', async () => {
  const { user, input } = show({ value: '2026-06-10', maxDate: parseDate('2026-12-31') })
  const mistake = () => input.getAttribute('aria-description')
  await user.click(input)
  await user.keyboard('31-02{Tab}')
  expect([input.value, mistake()]).toEqual(['31-02', '[invalid]'])
  await user.click(input)
  await user.keyboard('1-1-2027{Tab}')
  // A real day this time, but one past the last day of 2026.
  expect(mistake()).toBe('[too-late]')
  act(() => setValueFromOutside('2026-08-01'))
  expect([input.value, mistake()]).toEqual(['1 augustus 2026', null])
  await user.click(input)
  await user.keyboard('1-1-2027{Tab}')
  // a later last day is chosen in another field
  act(() => setLimits({ maxDate: parseDate('2027-12-31') }))
  // The refused text is judged again under the new limit, and stored without the user coming back
  // to the input.
  expect([input.value, mistake()]).toEqual(['1 januari 2027', null])
  expect(stored()).toEqual(['2027-01-01'])
})

test('a change from outside leaves the typed text alone, and shows once that is dropped', async () => {
  const { user, input } = show({ value: '2026-06-10' })
  await user.click(input)
  await user.keyboard('24-')
  act(() => setValueFromOutside('2026-08-01'))
  expect(input.value).toBe('24-')
  await user.keyboard('{Escape}')
  // Escape shows the newest value, not the 10 June with which the typing began.
  expect(input.value).toBe('1 augustus 2026')
  expect(document.activeElement).not.toBe(input)
  act(() => setValueFromOutside(null))
  expect(input.value).toBe('')
  // Changes from outside are not sent back through `onChange`.
  expect(stored()).toEqual([])
})

test('Enter stores the typed date and submits nothing', async () => {
  const { user, input } = show()
  await user.click(input)
  await user.keyboard('5 maart{Enter}')
  expect(stored()).toEqual(['2026-03-05'])
  expect(screen.queryByRole('grid')).toBeNull()
  // Enter in an input submits its form by default, so the input has to stop that itself.
  expect(onSubmit).not.toHaveBeenCalled()
})

test('a day is reached by key, over the edge of the month, and the focus comes back', async () => {
  const { user, input } = show({ value: '2026-07-28', maxDate: parseDate('2026-09-02') })
  await user.click(input)
  await user.keyboard('{ArrowDown}{ArrowDown}{PageDown}')
  // A month on from August goes past the last allowed day, so the focus stops at 2 September.
  expect(document.activeElement?.getAttribute('aria-label')).toBe('woensdag 2 september 2026')
  // Home goes to the Monday of that week, 31 August, which lies in the month before.
  await user.keyboard('{Home}{Enter}')
  expect(stored()).toEqual(['2026-08-31'])
  expect(document.activeElement).toBe(input)
  expect(screen.queryByRole('grid')).toBeNull()
})

test('a click on a day wins over what was typed', async () => {
  const { user, input } = show({ value: '2026-06-10' })
  await user.click(input)
  await user.keyboard('1-1')
  // "1-1" is a date too, and would be stored on leaving. The press doesn't take the focus from the
  // input, so only the clicked day is stored.
  await user.click(screen.getByRole('button', { name: 'vrijdag 12 juni 2026' }))
  expect(stored()).toEqual(['2026-06-12'])
  expect(input.value).toBe('12 juni 2026')
})

test('a named day is shown by its name and marks no day', async () => {
  const { user, input } = show({ value: 'Today', allowMetaValue: true })
  expect(input.value).toContain('Today')
  await user.click(input)
  expect(screen.queryByRole('gridcell', { selected: true })).toBeNull()
  await user.tab()
  // Passing through leaves the name as it is, and doesn't turn it into the date of today.
  expect(stored()).toEqual([])
})

test('a phone gets its own date control, also for a named day', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  onChange.mockReset()
  const { container } = render(
    <ThemeProvider theme={buildTheme()}>
      <Field value="Tomorrow" nullable minDate={parseDate('2026-06-10 14:00:00')} />
    </ThemeProvider>,
  )
  const input = container.querySelector('input')
  // Tomorrow is counted from the fixed 15 June, and the time of `minDate` is cut off.
  expect([input?.type, input?.value, input?.min]).toEqual(['date', '2026-06-16', '2026-06-10'])
  // otherwise a year takes six digits
  expect(input?.max).toBe('9999-12-31')
})

test('a year of two digits is refused in the device’s own control, once it is left', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  const { container } = render(
    <ThemeProvider theme={buildTheme()}>
      <Field />
    </ThemeProvider>,
  )
  const input = container.querySelector('input')!
  const mistake = () => input.getAttribute('aria-description')
  // A year of 98 reaches the page as 0098. It may still grow into 1998, so the mistake waits for
  // the blur.
  fireEvent.change(input, { target: { value: '0098-04-12' } })
  expect(mistake()).toBeNull()
  fireEvent.blur(input)
  expect(mistake()).toBe('[invalid]')
  fireEvent.change(input, { target: { value: '1998-04-12' } })
  fireEvent.blur(input)
  expect(mistake()).toBeNull()
})
