// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { Popover } from '../overlays/Popover'
import { useSelectionContext } from '../selection/context'
import { SelectionProvider } from '../selection/SelectionProvider'
import { ThemeProvider } from '../theme/ThemeProvider'
import { getRecordKey } from './getRecordKey'
import { KeyValueList } from './KeyValueList'
import { List, type ListRow } from './List'
import { MetaList } from './MetaList'

// jsdom has no matchMedia; this one answers every query with no match, and one that exists already
// is kept.
beforeAll(() => {
  window.matchMedia ??= vi.fn().mockReturnValue({ matches: false })
})

// The tests share one document: without this, rows of an earlier test would turn up in the queries
// of the next.
afterEach(cleanup)

/**
 * Starts at the path / and returns the history, so that a test can read where a click has led.
 */
function show(content: ReactNode) {
  const history = createMemoryHistory('/')
  render(
    <Router history={history}>
      <ThemeProvider>{content}</ThemeProvider>
    </Router>,
  )
  return history
}

/**
 * Writes the selection into the page as JSON. It must stand within a SelectionProvider, as it
 * reads the context without a check.
 */
function Selected() {
  const context = useSelectionContext()
  return <output>{JSON.stringify(useAtomValue(context!.selectionAtom))}</output>
}

const showSelectable = (items: ListRow[]) =>
  show(
    <SelectionProvider>
      <List items={items} enableSelection />
      <Selected />
    </SelectionProvider>,
  )

/**
 * An output element has the role status. The query throws unless exactly one is there, so a test
 * that calls this shows Selected once.
 */
const selected = () => JSON.parse(screen.getByRole('status').textContent)

test('a row that leads somewhere is selected in its own column', () => {
  const history = showSelectable([{ key: 1, selectionKey: 1, title: 'Dienst', linkTo: '/diensten/1' }])
  fireEvent.click(screen.getByRole('checkbox', { name: 'Dienst' }))
  expect([history.location.pathname, selected()]).toEqual(['/', [1]])
  // The selection is still [1] after this click: the title follows the link and does not toggle
  // the row.
  fireEvent.click(screen.getByText('Dienst'))
  expect([history.location.pathname, selected()]).toEqual(['/diensten/1', [1]])
})

test('a press beside an open menu selects no row, unless it is on a checkbox; a link leads on', async () => {
  const history = show(
    <SelectionProvider>
      <Popover trigger="menu">content</Popover>
      <List items={[{ key: 1, title: 'Dienst', linkTo: '/diensten/1' }]} />
      <List items={[{ key: 1, selectionKey: 1, title: 'Anna' }]} enableSelection />
      <Selected />
    </SelectionProvider>,
  )
  // Opens the menu first, so it has to be closed at the start. userEvent sends the whole press
  // with its pointer events, where fireEvent.click would send the click alone.
  async function pressBesideMenu(element: HTMLElement) {
    await userEvent.click(screen.getByText('menu'))
    await userEvent.click(element)
    expect(screen.queryByText('content')).toBeNull()
    return selected()
  }
  // The press that closes the menu is used up by that, as RowTarget then skips onSelect; the same
  // click selects the row once the menu is gone.
  expect(await pressBesideMenu(screen.getByText('Anna'))).toEqual([])
  await userEvent.click(screen.getByText('Anna'))
  expect(selected()).toEqual([1])
  // Empty because the checkbox took the selected row out again, not because the press was ignored.
  expect(await pressBesideMenu(screen.getByRole('checkbox', { name: 'Anna' }))).toEqual([])
  await pressBesideMenu(screen.getByRole('link', { name: 'Dienst' }))
  expect(history.location.pathname).toBe('/diensten/1')
})

test('any other row is selected by a click anywhere, unless it takes no part', () => {
  showSelectable([
    { key: 1, selectionKey: 1, title: 'Anna' },
    { key: 2, selectionKey: 2, title: 'Bram', selectionDisabled: true },
    { key: 3, title: 'Zonder sleutel' },
    { key: 4, selectionKey: 4, title: 'Dewi', body: <button type="button">Bel</button> },
  ])
  // Only key 1 remains: row 2 is disabled, row 3 has no selectionKey, and the click in row 4
  // belongs to its own button.
  for (const text of ['Anna', 'Bram', 'Zonder sleutel', 'Bel']) fireEvent.click(screen.getByText(text))
  expect(selected()).toEqual([1])
})

test('the keyboard goes through the rows and selects them', async () => {
  // The keys are the indexes 0 to 3, so this also covers 0 as a selection key.
  showSelectable(['Anna', 'Bram', 'Chris', 'Dewi'].map((title, key) => ({ key, selectionKey: key, title })))
  const user = userEvent.setup()
  screen.getByRole('checkbox', { name: 'Anna' }).focus()
  await user.keyboard(' {ArrowDown}')
  expect(document.activeElement).toBe(screen.getByRole('checkbox', { name: 'Bram' }))
  expect(selected()).toEqual([0])
  // The first arrow moves from Bram to Chris without selecting. With Shift, the row that is left
  // and the one that is reached are both selected, which adds 2 and 3 and leaves out 1.
  await user.keyboard('{ArrowDown}{Shift>}{ArrowDown}{/Shift}')
  expect(selected()).toEqual([0, 2, 3])
})

test('a control in a row does not follow the row', () => {
  const onRow = vi.fn()
  const onDelete = vi.fn()
  show(<List items={[{ key: 1, title: 'Rij', body: <a href="#x">Elders</a>, onClick: onRow, onDelete }]} />)
  const row = within(screen.getByRole('listitem'))
  fireEvent.click(row.getByText('Elders'))
  // Relies on the delete button being the last one in the row.
  fireEvent.click(row.getAllByRole('button').at(-1)!)
  expect([onRow.mock.calls.length, onDelete.mock.calls.length]).toEqual([0, 1])
  // This is the button that lies under the content and takes its name from the title. It has no
  // handler itself: its click bubbles up to the area of the row.
  fireEvent.click(row.getByRole('button', { name: 'Rij' }))
  expect(onRow).toHaveBeenCalledTimes(1)
})

test('a control in a row that is a link can be reached by the pointer', async () => {
  const onCall = vi.fn()
  const call = (
    <button type="button" onClick={onCall}>
      Bel
    </button>
  )
  show(<List items={[{ key: 1, title: 'Rij', body: call, linkTo: '/diensten/1' }]} />)
  // userEvent refuses to click where pointer-events is none, which fireEvent would not notice. The
  // content after a row's link gets none, and its controls get auto back.
  await userEvent.click(screen.getByText('Bel'))
  expect(onCall).toHaveBeenCalledTimes(1)
})

test('a virtual list draws the rows in view and stripes the even ones', () => {
  // jsdom lays nothing out and reports sizes of 0, with which no row would be in view.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(120)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300)
  const items = Array.from({ length: 10_000 }, (_, key) => ({ key, title: `Rij ${key}` }))
  show(<List items={items} virtualize />)
  const rows = screen.getAllByRole('listitem')
  expect(rows.length).toBeLessThan(30)
  const backgrounds = rows.slice(0, 3).map((row) => getComputedStyle(row).backgroundColor)
  expect(backgrounds[0]).toBe(backgrounds[2])
  expect(backgrounds[1]).not.toBe(backgrounds[0])
  vi.restoreAllMocks()
})

test('while a list jumps it draws what is in view and what has the focus; the rest follows', async () => {
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(120)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300)
  // As high as 10,000 rows of 120 pixels, so that the scroll positions below lie within the list.
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockReturnValue(1_200_000)
  const items = Array.from({ length: 10_000 }, (_, key) => ({ key, title: `Rij ${key}`, onClick: vi.fn() }))
  show(<List items={items} virtualize />)
  const list = screen.getByRole('list')
  // Focus in row 0 keeps rows 0 to 2 drawn; the indexes -2 and -1 that come with them are dropped.
  act(() => screen.getAllByRole('button')[0]?.focus())
  const countRows = () => screen.getAllByRole('listitem').length

  fireEvent.scroll(list, { target: { scrollTop: 60_000 } })
  // Counted before the list comes to rest, which takes 500 ms without scrolling. Moving 60,000
  // pixels is far more than the list shows, so it counts as a jump and the overscan is held back.
  const whileJumping = countRows()
  expect(screen.getByText('Rij 0')).toBeTruthy()
  // The six are the overscan of three rows on either side. waitFor tries for a second by default,
  // longer than the 500 ms.
  await waitFor(() => expect(countRows()).toBeGreaterThanOrEqual(whileJumping + 6))
  vi.restoreAllMocks()
})

test('a text that is still to be corrected stays when its row scrolls away', async () => {
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(120)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300)
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockReturnValue(1_200_000)
  const items = Array.from({ length: 10_000 }, (_, key) => ({
    key,
    body: <TimeInput aria-label={`Tijd ${key}`} value="09:00" onChange={() => {}} />,
  }))
  show(<List items={items} virtualize />)
  const scrollTo = (scrollTop: number) =>
    fireEvent.scroll(screen.getByRole('list'), { target: { scrollTop } })
  // The text 25:75 is no valid time and stands only in the input, as value remains 09:00.
  await userEvent.type(screen.getByLabelText('Tijd 0'), '2575')
  scrollTo(60_000)
  // Takes the focus to a row far down, so that row 0 is no longer kept for having it.
  await userEvent.click(screen.getAllByRole('textbox').at(-1)!)
  scrollTo(60_600)
  scrollTo(120_000)
  // Row 2 was kept only as a neighbour of the focused row. That it is gone shows that row 0 stays
  // because of its wrong text.
  expect(screen.queryByLabelText('Tijd 2')).toBeNull()
  expect(screen.getByLabelText<HTMLInputElement>('Tijd 0').value).toBe('25:75')
  vi.restoreAllMocks()
})

test('a long fact is cut and shows in full as its title; empty entries leave no gap', () => {
  const text = 'x'.repeat(250)
  show(<MetaList items={[null, false, { key: 'a', label: text }, <b key="b">element</b>]} />)
  // The default limit of 200 includes the dots: 197 characters and three dots.
  expect(screen.getByTitle(text).textContent).toBe(`${'x'.repeat(197)}...`)
  expect(screen.getByText('element')).toBeTruthy()
})

// An id of 0 counts as a key, since only null and undefined fall through. A named primaryKey goes
// before the id, and a record with none of these gets the fallback.
test.each([
  [{ id: 0, key: 'a' }, {}, 0],
  [{ key: 'a' }, {}, 'a'],
  [{}, {}, '{unknown}'],
  [{ id: 1, code: 'x' }, { primaryKey: 'code' }, 'x'],
])('the key of %j with %j is %s', (record, options, expected) => {
  expect(getRecordKey(record, options)).toBe(expected)
})

test('a value is labelled by its key unless it has a label or wants none', () => {
  show(
    <KeyValueList
      items={[
        { key: 'shift.worker_rate', title: 'een' },
        { key: 'b', label: 'Kop', title: 'twee' },
        null,
        { key: 'c', label: false, title: 'drie' },
      ]}
    />,
  )
  // The null entry gives no term at all, while label false gives an empty one, hence three terms
  // for four items.
  expect(screen.getAllByRole('term').map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('worker_rate'),
    'Kop',
    '',
  ])
})
