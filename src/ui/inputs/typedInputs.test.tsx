// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ComponentType, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { BreaktimeInput } from './numbers/BreaktimeInput'
import { CurrencyInput } from './numbers/CurrencyInput'
import { NumberInput } from './numbers/NumberInput'
import { NumberStepper } from './numbers/NumberStepper'
import { TimeInput, type TimeInputProps } from './numbers/TimeInput'
import { IbanInput } from './text/IbanInput'
import LoadedPhoneInput from './text/LoadedPhoneInput'
import { TextArea } from './text/TextArea'
import { UrlInput } from './text/UrlInput'
import { VatNumberInput } from './text/VatNumberInput'
import { endTimeFormat } from './typing/inputFormats'

/**
 * Shared by all tests; `keyboard` and `paste` go to the element that has the focus, hence the
 * click before them.
 */
const user = userEvent.setup()

interface Binding<Value> {
  value?: Value | null
  onChange?(value: Value): void
}

/** Shows an input that holds its value, and tells what it gave last. */
function show<Value, Props extends Binding<Value>>(
  Input: ComponentType<Props>,
  props: Props,
  screenSize?: Parameters<typeof renderInTheme>[1],
) {
  // Hears only what the input gives, not the value it starts with.
  const onChange = vi.fn()
  function Holder(given: Props) {
    const [value, setValue] = useState(props.value)
    function handleChange(next: Value) {
      onChange(next)
      // React would call a bare function as an updater; wrapped like this, any kind of value is
      // stored as it is.
      setValue(() => next)
    }
    return <Input {...given} value={value} onChange={handleChange} />
  }
  const { rerender } = renderInTheme(<Holder {...props} />, screenSize)
  // Takes the first field in the whole document, so an earlier one must be gone before another is
  // shown.
  const input = document.querySelector<HTMLInputElement>('input, textarea')!
  // `update` changes the other props only: the state read `props.value` once, at the first render,
  // and keeps what it holds.
  return { input, onChange, update: (next: Props) => rerender(<Holder {...next} />) }
}

/**
 * A caller that changes what it is given: 300 is stored as 250, and null as 0.
 */
function ShortDistance() {
  const [value, setValue] = useState(50)
  return <NumberInput value={value} onChange={(next) => setValue(Math.min(next ?? 0, 250))} />
}

test('after Enter a number shows what was made of it', async () => {
  renderInTheme(<ShortDistance />)
  const input = screen.getByRole<HTMLInputElement>('textbox')
  await user.click(input)
  await user.keyboard('300')
  // The state holds 250 by now, but the text isn't rewritten under the hands of who types.
  expect(input.value).toBe('300')
  await user.keyboard('{Enter}')
  expect(input.value).toBe('250')
})

// Each row has the keys, the text while typing, the last value given and the text after leaving.
// Where that value is 7, the text can't be read as one number: the field gives back what it
// started with and leaves the text to be corrected. A point before three digits parts thousands,
// so "12.500" is 12500 while "1.50" is 1.5.
test.each([
  ['1,5', '1,5', 1.5, '1,5'],
  ['1.50', '1.50', 1.5, '1,5'],
  ['12.500', '12.500', 12500, '12500'],
  ['1,', '1,', 1, '1'],
  ['-2', '-2', -2, '-2'],
  ['12a', '12', 12, '12'],
  ['12,-', '12,', 12, '12'],
  ['3O', '30', 30, '30'],
  ['17euro', '17', 17, '17'],
  ['30 min.', '30 ', 30, '30'],
  ['2x 125', '2x 125', 7, '2x 125'],
  // it could be 26,50 or 2650
  ['26;50', '26;50', 7, '26;50'],
  ['26;,50', '26,50', 26.5, '26,5'],
])('the number %s stays as it is typed until one leaves', async (keys, typed, value, left) => {
  const { input, onChange } = show(NumberInput, { value: 7 })
  await user.click(input)
  await user.keyboard(keys)
  expect(input.value).toBe(typed)
  expect(onChange).toHaveBeenLastCalledWith(value)
  await user.tab()
  expect(input.value).toBe(left)
})

// Line break and tab both turn into a semicolon. Simply dropped, they would make 2530 out of 25
// and 30.
test.each([
  ['25\n30', '25;30'],
  ['€ 25 \t€ 300 ', '25;300'],
])('two cells of a sheet, %j, are not one number', async (cells, left) => {
  const { input, onChange } = show(NumberInput, { value: 7 })
  await user.click(input)
  await user.paste(cells)
  expect(input.value).toBe(left)
  expect(onChange).not.toHaveBeenCalled()
})

// A minus behind the amount or brackets around it make it negative, but the dash in "7,-" stands
// for the cents and leaves it positive.
test.each([
  ['€ 1.250,00-', -1250],
  ['250,00 -', -250],
  ['€ (1.250,00)', -1250],
  ['€ 7,-', 7],
])('the amount %j is pasted as %d', async (amount, expected) => {
  const { input, onChange } = show(CurrencyInput, { value: 3 })
  await user.click(input)
  await user.paste(amount)
  expect(onChange).toHaveBeenLastCalledWith(expected)
})

// The limit is tested after Tab, since 400 is a readable number that is only too high; the text
// stays as it was typed.
test('says what is wrong with a number, and keeps it to be corrected', async () => {
  const { input, onChange } = show(NumberInput, { value: 7, max: 360 })
  await user.type(input, 'x')
  expect(input.getAttribute('aria-description')).toBe('[invalid]')
  await user.clear(input)
  await user.keyboard('400')
  await user.tab()
  expect([input.value, input.getAttribute('aria-description')]).toEqual(['400', '[too-high]'])

  await user.clear(input)
  await user.keyboard('1 2')
  expect(input.getAttribute('aria-description')).toBe('[format]')
  // "1 2" is neither 1 nor 12, so the value goes back to the 7 that the field started with.
  expect(onChange).toHaveBeenLastCalledWith(7)
})

// Zero is falsy, so a plain check of the value would hide the button here. Only null makes it go
// away.
test('clears a number, also zero', async () => {
  const { onChange } = show(NumberInput, { value: 0, nullable: true })
  await user.click(screen.getByRole('button'))
  expect(onChange).toHaveBeenCalledWith(null)
  expect(screen.queryByRole('button')).toBeNull()
})

test('shows money with its cents, and a break in minutes', async () => {
  expect(show(CurrencyInput, { value: 12.5 }).input.value).toBe('12,50')
  // `show` looks for the first field in the document and would find the currency input again.
  document.body.replaceChildren()
  const { input, onChange } = show(BreaktimeInput, { value: 0.5, valueType: 'hours' })
  expect(input.value).toBe('30')
  // The selection covers "30", so that 45 replaces it; 45 minutes are given as 0.75 hours.
  await user.type(input, '45', { initialSelectionStart: 0, initialSelectionEnd: 2 })
  expect(onChange).toHaveBeenLastCalledWith(0.75)
})

// In the last row the date comes first, and its "05-01" must not be taken for a time.
test.each([
  ['0900 - 1700', '09:00'],
  ['5pm - 10pm', '17:00'],
  [' 8:15', '08:15'],
  ['05-01-2027 08:30', '08:30'],
])('of what is pasted as %j the first time is taken', async (text, time) => {
  const { input, onChange } = show(TimeInput, { value: '08:00' })
  await user.click(input)
  await user.paste(text)
  await user.tab()
  expect(onChange).toHaveBeenLastCalledWith(time)
})

// Values are in hours, the text is in minutes: "1h30" gives 1.5 and is shown as 90 after leaving.
// "7:00" gives 7 but keeps its form. "1:75" has too many minutes, so the last value is the 0.5 it
// started with, and the text stays.
test.each([
  ['1:00', 1, '60'],
  ['0:45', 0.75, '45'],
  ['1h', 1, '60'],
  ['1h30', 1.5, '90'],
  ['1 Std.', 1, '60'],
  ['45 minuten', 0.75, '45'],
  ['7:00', 7, '7:00'],
  ['1:75', 0.5, '1:75'],
])('a break typed as %s lasts %d hours', async (keys, hours, left) => {
  const { input, onChange } = show(BreaktimeInput, { value: 0.5, valueType: 'hours' })
  await user.click(input)
  await user.keyboard(keys)
  await user.tab()
  expect(onChange).toHaveBeenLastCalledWith(hours)
  expect(input.value).toBe(left)
})

// There is no Tab here: the description is read while the focus is still in the field.
test('the word for an hour is no mistake in a break', async () => {
  const { input } = show(BreaktimeInput, { value: 30 })
  await user.click(input)
  await user.keyboard('1 uur')
  expect(input.getAttribute('aria-description')).toBeNull()
})

// One step from 2.5 gives 4, not 3.5, and the arrow with Control adds no call of its own. The next
// step reaches the maximum of 5, which disables the button.
test('steps by button and by key', async () => {
  const { input, onChange } = show(NumberStepper, { value: 2.5, max: 5 })
  const more = screen.getByRole<HTMLButtonElement>('button', { name: '[more]' })
  await user.click(more)
  await user.type(input, '{Control>}{ArrowUp}{/Control}')
  expect(onChange.mock.calls).toEqual([[4]])
  await user.keyboard('{ArrowRight}')
  expect([onChange.mock.lastCall, more.disabled]).toEqual([[5], true])
})

/**
 * A time on its own gets its day from the moment it must come after: 23:00 still falls on the
 * 12th, but 06:00 lies before 22:00 and so moves to the 13th.
 */
const night: TimeInputProps = {
  valueType: 'dateTime',
  date: '2026-03-12',
  forceValueAfter: '2026-03-12 22:00:00',
}

// Each row has the props, the keys, the value given and the text after leaving. An undefined value
// means that nothing was given at all, unlike null, which an emptied field gives. "2400" is
// refused as an ordinary time, but with `endTimeFormat` it becomes 00:00.
test.each([
  [{}, '0600', '06:00', '06:00'],
  [{}, '7', '07:00', '07:00'],
  [{}, '1O:00', '10:00', '10:00'],
  [{}, '09:', '09:00', '09:00'],
  [{}, '8.30', '08:30', '08:30'],
  [{}, '17.', '17:00', '17:00'],
  // half past eight, but ten to nine to who reads it as minutes
  [{}, '8,5', undefined, '08,5'],
  [{}, 'half 9', undefined, 'half 9'],
  [{}, 'h0830', '08:30', '08:30'],
  [{}, '2570', undefined, '25:70'],
  [{}, '2400', undefined, '24:00'],
  [{ options: endTimeFormat }, '2400', '00:00', '00:00'],
  [{}, '{Backspace}', null, ''],
  [{ nullable: true }, '{Backspace}', null, ''],
  [night, '0600', '2026-03-13 06:00:00', '06:00'],
  [night, '2300', '2026-03-12 23:00:00', '23:00'],
])('%j: typing the time %s gives %s', async (props, keys, value, left) => {
  // Rows with a `valueType` hold a full moment, the others a bare time; both start at eight
  // o'clock.
  const first: TimeInputProps = { ...props, value: 'valueType' in props ? '2026-03-13 08:00:00' : '08:00' }
  const { input, onChange } = show(TimeInput, first)
  await user.click(input)
  await user.keyboard(keys)
  await user.tab()
  expect(onChange.mock.lastCall).toEqual(value === undefined ? undefined : [value])
  expect(input.value).toBe(left)
})

// Showing the input gives nothing, as 06:00 on the 13th already fits. Once the limit is 05:00 on
// the 12th, the first 06:00 after it is a day earlier, so the same time is given with another
// date.
test('a time follows the moment that it must come after', () => {
  const first: TimeInputProps = { ...night, value: '2026-03-13 06:00:00' }
  const { onChange, update } = show(TimeInput, first)
  expect(onChange).not.toHaveBeenCalled()
  update({ ...night, forceValueAfter: '2026-03-12 05:00:00' })
  expect(onChange.mock.calls).toEqual([['2026-03-12 06:00:00']])
})

// jsdom changes no number on a wheel event, so the test looks at the means instead: the input
// gives up the focus.
test('who scrolls on from a number changes nothing', async () => {
  const { input } = show(NumberStepper, { value: 2 })
  await user.click(input)
  fireEvent.wheel(input)
  expect(document.activeElement).not.toBe(input)
})

// `canHover: false` stands for a touch screen.
test("takes the phone's own time picker", () => {
  expect(show(TimeInput, { value: '08:00' }, { canHover: false }).input.type).toBe('time')
})

// An empty field has no `aria-invalid` at all. One character short, the number is a mistake; the
// last zero completes it. It is shown in groups, but stored in capitals without blanks.
test('groups an IBAN and checks it', async () => {
  const { input, onChange } = show(IbanInput, { value: '' })
  expect(input.getAttribute('aria-invalid')).toBeNull()
  await user.type(input, 'nl91abna041716430')
  expect(input.getAttribute('aria-description')).toBe('[invalid-iban]')
  await user.keyboard('0')
  expect(input.getAttribute('aria-invalid')).toBeNull()
  expect([input.value, onChange.mock.lastCall]).toEqual(['NL 91 ABNA 0417 1643 00', ['NL91ABNA0417164300']])
})

// The groups hold 14 characters, so the last "99" finds no place. Dots and blanks are dropped, and
// so are the words in front: their letters would otherwise fill the first groups. The Austrian
// number shows that a letter may follow the country code.
test('groups a VAT number, and stops at its end', async () => {
  const { input, onChange } = show(VatNumberInput, { value: '' })
  await user.type(input, 'NL123456789b0199')
  expect([input.value, onChange.mock.lastCall]).toEqual(['NL 123456789 b 01', ['NL123456789b01']])
  await user.clear(input)
  await user.paste('NL1234.56.789.B01')
  expect(onChange.mock.lastCall).toEqual(['NL123456789B01'])
  await user.clear(input)
  await user.paste('Btw-nr: NL 0012.34.567.B01')
  expect(onChange.mock.lastCall).toEqual(['NL001234567B01'])
  await user.clear(input)
  await user.paste('VAT: ATU12345678')
  expect(onChange.mock.lastCall).toEqual(['ATU12345678'])
  // as a browser or a phone's keyboard fills it in
  fireEvent.input(input, { target: { value: 'NL9876.54.321.B02' } })
  expect([input.value, onChange.mock.lastCall]).toEqual(['NL 987654321 B 02', ['NL987654321B02']])
})

// Each event carries the whole word so far, as a composing keyboard does. Blanks put in halfway
// would disturb it, so "NL91" becomes "NL 91" only when the composition ends.
test("a phone's keyboard can write a whole word before it is laid out", () => {
  const { input, onChange } = show(IbanInput, { value: '' })
  for (const text of ['N', 'NL', 'NL9', 'NL91']) {
    const composing = { inputType: 'insertCompositionText', isComposing: true }
    fireEvent.input(input, { target: { value: text }, ...composing })
    expect(input.value).toBe(text)
  }
  fireEvent.compositionEnd(input)
  expect([input.value, onChange.mock.lastCall]).toEqual(['NL 91', ['NL91']])
})

// Without a value a number counts as Dutch, and 00 in front works like a plus. A complete Dutch
// mobile number wins over the country of the old value, unless it fits there too, as with the
// French one. "06912345678" begins like a Dutch mobile but is a digit too long, so it stays
// German.
test.each([
  [null, '0612345678', '+31612345678'],
  [null, '0032475123456', '+32475123456'],
  // that of a Pole who has a Dutch one now
  ['+48600700800', '0612345678', '+31612345678'],
  ['+31600700800', '0612345678', '+31612345678'],
  ['+447911123456', '0612345678', '+31612345678'],
  ['+4915112345678', '0612345678{Enter}', '+31612345678'],
  ['+4915112345678', '0612345678{Tab}', '+31612345678'],
  ['+4915112345678', '0612345679{Backspace}8{Tab}', '+31612345678'],
  // others from there: each could be Dutch too, or begins as one
  ['+48600700800', '601234567', '+48601234567'],
  ['+32475123456', '0475123457', '+32475123457'],
  ['+32475123456', '{Backspace}0475123457', '+32475123457'],
  ['+48600700800', '{Backspace}0612345678', '+31612345678'],
  ['+380501234567', '{Backspace}0612345678', '+31612345678'],
  ['+33612345678', '0612345679{Tab}', '+33612345679'],
  ['+4915112345678', '06912345678{Tab}', '+496912345678'],
  ['+48600700800', '0048601234567', '+48601234567'],
  ['+48600700800', '0032475123456', '+32475123456'],
])('typed over %s, the phone number %s is stored as %s', async (value, keys, stored) => {
  // The `onChange` given here is never called, because `Holder` puts its own in its place.
  const { input, onChange } = show(LoadedPhoneInput, { value, onChange: () => {} })
  // All of the old number is selected, so the first key replaces it, country code included.
  await user.type(input, keys, { initialSelectionStart: 0, initialSelectionEnd: input.value.length })
  expect(onChange).toHaveBeenLastCalledWith(stored)
})

// These ten digits look like a Dutch mobile number. The country was picked from the list this
// time, not left over from an old value, so it decides.
test('a landline of the country that was chosen is no Dutch mobile', async () => {
  const { input, onChange } = show(LoadedPhoneInput, { value: null, onChange: () => {} })
  await user.selectOptions(screen.getByRole('combobox'), 'DE')
  await user.type(input, '0611123456{Tab}')
  expect(onChange).toHaveBeenLastCalledWith('+49611123456')
})

// The selection is just "+48"; with that gone, the field must not fill in the Dutch code by
// itself.
test('the code of another country can be taken out of a phone number', async () => {
  const { input } = show(LoadedPhoneInput, { value: '+48600700800', onChange: () => {} })
  await user.type(input, '{Delete}', { initialSelectionStart: 0, initialSelectionEnd: 3 })
  expect(input.value).not.toContain('31')
})

// The value starts with http, not https, so it is wrong from the start, before anything is typed.
test('checks a web address, and stores none as null', async () => {
  const { input, onChange } = show(UrlInput, { value: 'http://vlot.nl' })
  expect(input.getAttribute('aria-description')).toBe('[invalid-url]')
  await user.clear(input)
  expect(onChange).toHaveBeenLastCalledWith(null)
})

// Only the Enter with shift leaves a line break. The plain one calls `onEnter` once and adds
// nothing after the "b".
test('enter can send a text, and with shift still breaks the line', async () => {
  const onEnter = vi.fn()
  const { input } = show(TextArea, { value: '', onEnter })
  await user.type(input, 'a{Shift>}{Enter}{/Shift}b{Enter}')
  expect([input.value, onEnter.mock.calls.length]).toEqual(['a\nb', 1])
})
