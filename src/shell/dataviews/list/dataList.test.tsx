// @vitest-environment jsdom
import { cleanup, fireEvent, render, renderHook, screen, within } from '@testing-library/react'
import { useAtomValue } from 'jotai'
import { type ReactNode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { registerEnum } from '@/core/enums/registry'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { createTestStore } from '@/domain/store/testStore'
import { useSelectionContext } from '@/ui/selection/context'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'
import { DataContextProvider } from '../DataContextProvider'
import type { DataViewAttribute } from './attribute'
import { CardList } from './CardList'
import { DataList } from './DataList'
import { ReorderableList } from './ReorderableList'
import { useAttributeRenderers } from './useAttributeRenderers'

// jsdom has no `matchMedia`; with this one no media query matches.
beforeEach(() => void vi.stubGlobal('matchMedia', () => ({ matches: false })))
// Without it the cards of one test would still be found by the queries of the next.
afterEach(cleanup)

/**
 * The job's title is longer than a card has room for, so that its shortening shows in the texts
 * below.
 */
const { wrapper: Store } = createTestStore(
  {
    roles: [{ id: 1, title: { nl: 'Kok' }, icon: 'fire', is_archived: false }],
    jobs: [{ id: 1, title: { nl: 'Avonddiensten in de keuken' } }],
  },
  { type: 'Staff' },
)

/**
 * Gives the history back, so that a test can read where a click has led.
 */
function show(content: ReactNode) {
  const history = createMemoryHistory('/')
  render(
    <Router history={history}>
      <ThemeProvider>
        <Store>{content}</Store>
      </ThemeProvider>
    </Router>,
  )
  return history
}

/**
 * An enum of the test's own, so that the tests don't depend on the values of a real one.
 */
const Colour = registerEnum('Colour', ['Red', 'Blue'])

/**
 * `secret` has no list role and must stay off the cards. `note` is hidden for records that lack
 * the key, and its "Let op" for the list must win over the "Notitie" of the table.
 */
const attributes: DataViewAttribute[] = [
  { accessor: 'name', listRole: 'title' },
  { accessor: 'colours', header: 'Kleuren', listRole: 'tag', dataType: Colour },
  { accessor: 'amount', header: 'Aantal', listRole: 'meta' },
  { accessor: 'price', header: 'Prijs', listRole: 'meta', dataType: 'currency' },
  { accessor: 'role_ids', header: 'Rollen', listRole: 'body', dataType: 'roleId' },
  { accessor: 'job_id', header: 'Vacature', listRole: 'meta', dataType: 'jobId' },
  {
    accessor: 'note',
    header: 'Notitie',
    listRole: 'meta',
    list: { hidden: (row) => !('note' in row), header: 'Let op' },
  },
  { accessor: 'secret', header: 'Alleen in de tabel' },
]

/**
 * The gaps matter: the first has no roles and no note, the second no price and no job. The second
 * also has a single colour where the first has a list.
 */
const rows = [
  { name: 'Eerste', colours: ['Red', 'Blue'], amount: 3, price: 12.5, role_ids: [], job_id: 1, secret: 'x' },
  { name: 'Tweede', colours: 'Blue', amount: 0, role_ids: [1], note: 'Nieuw' },
]

const inData = (content: ReactNode) => (
  <DataContextProvider records={rows} sortedRecords={rows} recordCount={rows.length}>
    {content}
  </DataContextProvider>
)

// The texts run from tags to title, meta and body. The dash that ends the first card stands for
// its empty roles, the one after "Aantal: 0" on the second for its missing job. The price is
// absent because it is hidden by name.
test('a card shows each attribute in its place, in the way of its type', () => {
  show(inData(<DataList attributes={attributes} hideAttributes={['price']} />))
  const texts = screen.getAllByRole('listitem').map(({ textContent }) => textContent)
  expect(texts).toEqual([
    '[Red][Blue]EersteAantal: 3Avonddiensten in ...-',
    '[Blue]TweedeAantal: 0-Let op: NieuwKok',
  ])
  // what an icon stands for is read aloud
  expect(screen.getAllByRole('img', { name: 'Vacature' })).toHaveLength(2)
})

// Both null and an empty list leave no tag. Other types keep their place without a value: of the
// four meta attributes amount, price and job remain, and only the note is hidden.
test('a card keeps no room for an enum without a value', () => {
  const { result } = renderHook(() => useAttributeRenderers(attributes), { wrapper: Store })
  const { getTags, getMeta } = result.current
  expect([getTags({ name: 'Derde', colours: null }), getTags({ name: 'Vierde', colours: [] })]).toEqual([
    [],
    [],
  ])
  expect(getMeta({ name: 'Derde' })).toHaveLength(3)
})

/**
 * An `output` has the role of status, by which the test finds the number.
 */
const Selected = () => <output>{useAtomValue(useSelectionContext()!.selectionAtom).length}</output>

// Pressing the amount on the first card selects it, and the checkbox adds the second, which makes
// two without opening either.
test('where cards can be selected, only the title opens one', () => {
  const handleSelect = vi.fn(() => '/klanten/1')
  const history = show(
    <SelectionProvider>
      {inData(
        <DataList
          attributes={attributes}
          onSelectItem={handleSelect}
          totalsItem={({ length }) => ({ title: `Totaal van ${length}` })}
        />,
      )}
      <Selected />
    </SelectionProvider>,
  )
  const [first] = screen.getAllByRole('listitem')
  fireEvent.click(within(first!).getByText('3', { exact: false }))
  fireEvent.click(screen.getByRole('checkbox', { name: /Tweede/ }))
  expect(screen.getByRole('status').textContent).toBe('2')
  expect(handleSelect).not.toHaveBeenCalled()
  // the totals are of what is selected, and no record themselves
  expect(screen.getByText('Totaal van 2')).toBeTruthy()
  // As many checkboxes as records: the card with the totals has none.
  expect(screen.getAllByRole('checkbox')).toHaveLength(rows.length)

  // The title is a button of its own; it goes to the path that the handler returns and leaves the
  // selection at two.
  fireEvent.click(screen.getByRole('button', { name: 'Eerste' }))
  expect(history.location.pathname).toBe('/klanten/1')
  expect(screen.getByRole('status').textContent).toBe('2')
})

test('the card of a record with a page is a link, over all that it tells', () => {
  const history = show(inData(<DataList attributes={attributes} linkTo={() => '/klanten/1'} />))
  const link = screen.getByRole('link', { name: /Eerste/ })
  expect(link.getAttribute('href')).toBe('/klanten/1')
  const text = within(screen.getAllByRole('listitem')[0]!).getByText('3', { exact: false })
  // jsdom doesn't work out what lies under the pointer, so the style is checked: the text must let
  // a press through to the link around or beneath it.
  expect(getComputedStyle(text.closest('[data-clickable] > *')!).pointerEvents).toBe('none')
  // the browser's own way: in a new tab
  expect(fireEvent.click(link, { ctrlKey: true })).toBe(true)
  expect(history.location.pathname).toBe('/')
  fireEvent.click(link)
  expect(history.location.pathname).toBe('/klanten/1')
})

// The action's press must not count as one on the card. After that each title is pressed once, and
// the switch once more, which makes one call for the first card, none for the disabled one and two
// for the choice.
test('what a card does when it is pressed', () => {
  const handle = { card: vi.fn(), action: vi.fn(), disabled: vi.fn(), choice: vi.fn() }
  show(
    <CardList
      items={[
        {
          title: 'Met actie',
          onClick: handle.card,
          actions: [{ key: 'edit', icon: 'pencil', title: 'Wijzig', onAction: handle.action }],
        },
        { title: 'Dicht', onClick: handle.disabled, isDisabled: true },
        { title: 'Keuze', onClick: handle.choice, withCheckbox: true, isChecked: true },
      ]}
    />,
  )
  fireEvent.click(screen.getByRole('button', { name: 'Wijzig' }))
  expect([handle.action.mock.calls.length, handle.card.mock.calls.length]).toEqual([1, 0])
  for (const title of ['Met actie', 'Dicht', 'Keuze']) fireEvent.click(screen.getByText(title))
  fireEvent.click(screen.getByRole('switch', { name: 'Keuze', checked: true }))
  expect(handle.card).toHaveBeenCalledOnce()
  expect(handle.disabled).not.toHaveBeenCalled()
  expect(handle.choice).toHaveBeenCalledTimes(2)
})

/**
 * The lock goes by id, so it moves along with card 2 when others pass it.
 */
function Reordering() {
  const [ids, setIds] = useState<SelectionKey[]>([1, 2, 3])
  return (
    <ReorderableList
      items={ids.map((id) => ({ id, title: `Kaart ${id}`, locked: id === 2 }))}
      onReordered={setIds}
    />
  )
}

// Up from the first place changes nothing. Each step down is sent to whatever has the focus, so
// the second one works only if the focus followed the card: 1, 2, 3 becomes 2, 1, 3 and then 2, 3,
// 1.
test('the arrow keys move a card, which keeps the focus', () => {
  show(<Reordering />)
  const readTitles = () => screen.getAllByRole('listitem').map(({ textContent }) => textContent)
  const handles = screen.getAllByRole('button')
  // a locked card has none
  expect(handles).toHaveLength(2)
  handles[0]!.focus()
  fireEvent.keyDown(document.activeElement!, { key: 'ArrowUp' })
  expect(readTitles()).toEqual(['Kaart 1', 'Kaart 2', 'Kaart 3'])
  for (const _step of [1, 2]) fireEvent.keyDown(document.activeElement!, { key: 'ArrowDown' })
  expect(readTitles()).toEqual(['Kaart 2', 'Kaart 3', 'Kaart 1'])
})
