// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { dropStrayPresses } from '../overlays/strayPresses'
import { clickAt } from '../overlays/testClicks'
import { renderInTheme } from '../primitives/renderInTheme'
import { Modal } from '../windows/Modal'
import { Select } from './Select'
import type { SelectProps } from './selectProps'

/**
 * The value false is there on purpose: it must count as chosen, unlike null.
 */
const options = [
  { value: 1, label: 'Kok' },
  { value: 2, label: 'Barmedewerker' },
  { value: false, label: 'Geen' },
]

const handleChange = vi.fn()

/**
 * Keeps the value as a form would. The initial one is read at mounting only, so a rerender with
 * other options leaves the choice as it was.
 */
function TestSelect({ value: initial = null, ...props }: Partial<SelectProps>) {
  const [value, setValue] = useState<unknown>(initial)
  function store(next: unknown) {
    handleChange(next)
    setValue(next)
  }
  // Options and label can be replaced by the props, but value and onChange come last and stay with
  // this component.
  return <Select options={options} aria-label="functie" {...props} value={value} onChange={store} />
}

const show = (props: Partial<SelectProps> = {}, screenSize = {}) => {
  // The mock is shared by the tests, so calls of an earlier one would otherwise be counted in this
  // one.
  handleChange.mockClear()
  return renderInTheme(<TestSelect {...props} />, screenSize)
}
const field = () => screen.getByRole('combobox')
/**
 * Gives an empty list for a closed menu, where getAllByRole would throw. The menu draws only the
 * rows near the view, so a long list isn't here in full.
 */
const rows = () => screen.queryAllByRole('option').map(({ textContent }) => textContent)

// first of all: the search by likeness loads once
test('what was found stays where it is when the search by likeness has loaded', async () => {
  // The first two contain the typed word. The better match stands second, so a new ranking would
  // show as a swap.
  const labels = ['Afdeling West van Stichting De Regenboog in Utrecht', 'De Regenboog', 'De Regent']
  show({ options: labels.map((label, value) => ({ value, label })) })
  fireEvent.click(field())
  fireEvent.change(field(), { target: { value: 'regenboog' } })
  expect(rows()).toEqual(labels.slice(0, 2))
  // Importing the same module here waits until it has loaded, and act lets the menu draw what
  // follows from that.
  await act(async () => void (await import('./fuzzySearch')))
  expect(rows()).toEqual(labels.slice(0, 2))
  // Another text is a new search, and only now may the best match move to the top.
  await userEvent.type(field(), '{Backspace}')
  expect(rows()[0]).toBe('De Regenboog')
})

test('searching and choosing by key sends no form and leaves the dialog open', async () => {
  // jsdom can't send a form, so the default is prevented.
  const handleSubmit = vi.fn((event) => event.preventDefault())
  const handleClose = vi.fn()
  renderInTheme(
    <Modal onClose={handleClose} showCloseButton>
      <form onSubmit={handleSubmit}>
        <TestSelect />
        <button type="submit">send</button>
      </form>
    </Modal>,
  )
  await userEvent.click(field())
  expect(rows()).toEqual(['Kok', 'Barmedewerker', 'Geen'])
  // Only Barmedewerker has a b, so Enter takes value 2.
  await userEvent.keyboard('b{Enter}')
  expect(handleChange).toHaveBeenLastCalledWith(2)
  expect(rows()).toEqual([])
  expect(document.querySelector('[aria-live=polite]')?.textContent).toBe('Barmedewerker')

  await userEvent.keyboard('{ArrowDown}{ArrowDown}')
  // The focus stays in the field; a screen reader knows the marked row only by this id, which must
  // be that of a drawn row.
  expect(field().getAttribute('aria-activedescendant')).toBe(screen.getAllByRole('option')[0]?.id)
  await userEvent.keyboard('{Escape}')
  // A key held down repeats: the Escape that closed the menu must not close the dialog as well.
  // Only the fresh press further on does.
  fireEvent.keyDown(document.body, { key: 'Escape', repeat: true })
  expect(rows()).toEqual([])
  expect(handleClose).not.toHaveBeenCalled()
  expect(handleSubmit).not.toHaveBeenCalled()
  await userEvent.keyboard('{Escape}')
  expect(handleClose).toHaveBeenCalledOnce()
})

test.each([
  { multiple: false, chosen: 2 },
  { multiple: true, chosen: [2] },
])(
  'a choice that others add or take away moves no other in an open menu: %j',
  async ({ multiple, chosen }) => {
    const list = (values: number[]) => values.map((value) => ({ value, label: `Kandidaat ${value}` }))
    const { rerender } = show({ multiple, options: list([1, 2, 3]) })
    const offer = (...values: number[]) => rerender(<TestSelect multiple={multiple} options={list(values)} />)
    await userEvent.click(field())
    // Option 1 goes and 0 comes while the menu is open: 1 keeps its row, and 0 is put at the end
    // instead of in front.
    offer(0, 2, 3)
    expect(rows()).toEqual(['Kandidaat 1', 'Kandidaat 2', 'Kandidaat 3', 'Kandidaat 0'])
    // The row of the option that has gone is still there, but a click on it only closes the menu.
    await userEvent.click(screen.getAllByRole('option')[0]!)
    expect(handleChange).not.toHaveBeenCalled()
    expect(rows()).toEqual([])
    await userEvent.click(field())
    expect(rows()).toEqual(['Kandidaat 0', 'Kandidaat 2', 'Kandidaat 3'])
    // The open menu now has 0, 2, 3, 1, so the second row is still 2; in the order of the new
    // options it would be 1.
    offer(0, 1, 2, 3)
    await userEvent.click(screen.getAllByRole('option')[1]!)
    expect(handleChange).toHaveBeenLastCalledWith(chosen)
  },
)

test('several values: the menu stays, Backspace takes the last, chips can be taken away', async () => {
  show({ multiple: true, nullable: true })
  await userEvent.click(field())
  await userEvent.click(screen.getByRole('option', { name: 'Kok' }))
  await userEvent.click(screen.getByRole('option', { name: 'Geen' }))
  expect(rows()).toEqual(['Barmedewerker'])
  // Enter held down must not choose the row that is left.
  fireEvent.keyDown(field(), { key: 'Enter', repeat: true })
  expect(rows()).toEqual(['Barmedewerker'])
  expect(document.activeElement).toBe(field())
  // This Backspace takes the typed b. Its repeat finds an empty field and must not go on to the
  // values, so both are still there.
  await userEvent.keyboard('b{Backspace}')
  fireEvent.keyDown(field(), { key: 'Backspace', repeat: true })
  expect(handleChange).toHaveBeenLastCalledWith([1, false])
  await userEvent.keyboard('{Backspace}')
  expect(handleChange).toHaveBeenLastCalledWith([1])
  // Backspace on the last value leaves an empty list, whereas the button of the last chip below
  // leaves null.
  await userEvent.keyboard('{Backspace}{Backspace}')
  expect(handleChange).toHaveBeenLastCalledWith([])
  await userEvent.click(screen.getByRole('option', { name: 'Kok' }))
  await userEvent.click(screen.getByRole('button', { name: '[delete] Kok' }))
  expect(handleChange).toHaveBeenLastCalledWith(null)
})

test('a double click chooses or takes away one of several values, though the next has its place by then', () => {
  // The function that comes back undoes the listening when the test ends, so that other tests keep
  // their clicks.
  onTestFinished(dropStrayPresses())
  show({ multiple: true })
  fireEvent.click(field())
  // Looks up the first element anew at each click, since the click before may have put another in
  // its place.
  const clickFirst = (role: string, name: RegExp, time: number, count = 1) =>
    clickAt(time, screen.getAllByRole(role, { name })[0]!, count)
  clickFirst('option', /./, 5000)
  // By now Barmedewerker is the first row. The second half of the double click must not take it,
  // hence a single call with [1].
  clickFirst('option', /./, 5200, 2)
  expect(handleChange.mock.calls).toEqual([[[1]]])
  clickFirst('option', /./, 6500)
  expect(handleChange).toHaveBeenLastCalledWith([1, 2])
  clickFirst('button', /delete/, 8000)
  clickFirst('button', /delete/, 8200, 2)
  expect(handleChange).toHaveBeenLastCalledWith([2])
})

test('who goes on clicking after a double click chooses the next ones, or takes them away', () => {
  onTestFinished(dropStrayPresses())
  show({ multiple: true, options: [1, 2, 3, 4].map((value) => ({ value, label: `${value}` })) })
  fireEvent.click(field())
  const clickOn = (role: string, name: RegExp, start: number, counts: number[]) => {
    // Clicks come 250 ms apart. Of the counts 1 to 4 only the second is dropped, so three options
    // are chosen; of three clicks on chips, two take one away.
    for (const count of counts) clickAt(start + count * 250, screen.getAllByRole(role, { name })[0]!, count)
  }
  clickOn('option', /./, 5000, [1, 2, 3, 4])
  expect(handleChange).toHaveBeenLastCalledWith([1, 2, 3])
  clickOn('button', /delete/, 8000, [1, 2, 3])
  expect(handleChange).toHaveBeenLastCalledWith([3])
})

test('what was typed goes when the user leaves, and false is a value', async () => {
  show({ value: false, nullable: true })
  await userEvent.type(field(), 'ko')
  // The mark comes with the matches, which may take a moment. It has the capital of the label, not
  // the typed letter.
  await waitFor(() => expect(document.querySelector('mark')?.textContent).toBe('Ko'))
  await userEvent.tab()
  expect(rows()).toEqual([])
  expect(field()).toHaveProperty('value', '')
  expect(screen.getByText('Geen')).toBeTruthy()
  await userEvent.click(field())
  expect(screen.getByRole('option', { selected: true }).textContent).toBe('Geen')
  await userEvent.keyboard('{Delete}')
  expect(handleChange).toHaveBeenLastCalledWith(null)
})

test('among thousands the matches come when typing rests, and Enter waits for none', async () => {
  // Each value equals the number in its label, so the expected value can be read from the typed
  // text.
  const people = Array.from({ length: 2000 }, (_, value) => ({ value, label: `Persoon ${value}` }))
  show({ options: people })
  await userEvent.type(field(), 'Persoon 1234')
  await waitFor(() => expect(rows()[0]).toBe('Persoon 1234'))
  await userEvent.clear(field())
  // Enter follows at once, before typing rests, and must go by the full text and not by the rows
  // of an earlier one. The same holds for the arrow below.
  await userEvent.type(field(), 'Persoon 1678{Enter}')
  expect(handleChange).toHaveBeenLastCalledWith(1678)
  await userEvent.type(field(), 'Persoon 1543{ArrowDown}{Enter}')
  expect(handleChange).toHaveBeenLastCalledWith(1543)
})

test('a touch screen has no search: a tap opens and closes the menu', async () => {
  show({ placeholder: 'Kies' }, { canHover: false })
  expect(screen.queryByRole('textbox')).toBeNull()
  await userEvent.click(field())
  expect(rows()).toHaveLength(3)
  await userEvent.click(field())
  expect(rows()).toEqual([])
  // Without a search field the space bar chooses like Enter: the menu opens, the arrows reach the
  // second row, and the space takes it.
  await userEvent.keyboard('{Enter}{ArrowDown}{ArrowDown} ')
  expect(handleChange).toHaveBeenLastCalledWith(2)
})

test('in the small window of a laptop one types what to choose', async () => {
  show({}, { width: 911 })
  await userEvent.click(field())
  // One call in all: the space typed after the word neither loses the match nor leads to a second
  // choice.
  await userEvent.keyboard('Barmede {Enter}')
  expect(handleChange.mock.calls).toEqual([[2]])
})

test('where values only come by typing, a touch screen has a search too', async () => {
  const handleSearch = vi.fn()
  show({ combo: true, onSearch: handleSearch }, { canHover: false })
  // No option has this text, so the text itself becomes the value.
  await userEvent.type(field(), 'Afwas{Enter}')
  expect(handleSearch).toHaveBeenLastCalledWith('Afwas')
  expect(handleChange).toHaveBeenLastCalledWith('Afwas')
})

test('a read-only select shows its values and nothing else', async () => {
  // Several values, nullable and autoOpen would each bring buttons or a menu if the select weren't
  // read-only.
  show({ multiple: true, readOnly: true, value: [1], nullable: true, autoOpen: 0 })
  // Gives a menu that opens by itself the time to do so, or its absence would prove nothing.
  await act(async () => new Promise((resolve) => setTimeout(resolve, 5)))
  await userEvent.click(screen.getByText('Kok'))
  expect([screen.queryAllByRole('button').length, rows().length]).toEqual([0, 0])
})

test.each([
  ['a colleague adds one before it', [{ value: 3, label: 'Afwasser' }, ...options], [[2]]],
  ['it is no longer offered', options.toSpliced(1, 1), []],
])('Enter takes the option that the arrows have come to, and no other when %s', async (_, later, changes) => {
  const { rerender } = show()
  await userEvent.click(field())
  await userEvent.keyboard('{ArrowDown}{ArrowDown}')
  // The arrows stand on Barmedewerker, the second row, when the options change. The mark must
  // follow the option and not its index: Enter gives 2, or nothing once it is gone.
  rerender(<TestSelect options={later} />)
  await userEvent.keyboard('{Enter}')
  expect(handleChange.mock.calls).toEqual(changes)
})
