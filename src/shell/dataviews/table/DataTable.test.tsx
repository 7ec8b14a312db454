// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import type { DataTableOptions, TableCellProps, TableColumn } from '../columns'
import { DataProvider } from '../DataProvider'
import { SelectionActions } from '../selection/SelectionActions'
import { DataTable } from './DataTable'

/**
 * Titles are texts by language and hours may be lacking, so the tests cover translation and empty
 * values too.
 */
interface Job {
  id: number
  title: { nl: string }
  hours?: number
  city: string
}

/**
 * The order given is neither by city nor by hours, so that each sort shows. Utrecht stands twice,
 * to show what happens to equal values.
 */
const jobs: Job[] = [
  { id: 1, title: { nl: 'Kok' }, hours: 8, city: 'Utrecht' },
  { id: 2, title: { nl: 'Verzorgende' }, city: 'Zeist' },
  { id: 3, title: { nl: 'Barista' }, hours: 4.1, city: 'Amersfoort' },
  { id: 4, title: { nl: 'Gastheer' }, hours: 0.2, city: 'Utrecht' },
]

/**
 * An index below zero means the totals row, where the row passed is the last record counted: "12.3
 * uur (t/m 4)", against "8 uur (0)" for the first job. Without hours the result is false, which
 * React draws as nothing.
 */
const Hours = ({ value, row, rowIndex }: TableCellProps<Job>) =>
  typeof value === 'number' && `${value} uur (${rowIndex < 0 ? `t/m ${row.id}` : rowIndex})`

const columns: TableColumn<Job>[] = [
  { accessor: 'title', header: 'Functie', disableSorting: true },
  { accessor: 'hours', header: 'Uren', render: Hours, totals: true, sortDescFirst: true },
  { accessor: 'city', header: 'Plaats', totals: (rows) => `${rows.length} plaatsen` },
  {
    key: 'link',
    // A function gives no path to sort by. The render below leaves the value alone and makes its
    // link from the row.
    accessor: ({ id }) => id,
    header: 'Link',
    render: ({ row }) => <a href={`#${row.id}`}>{row.city}</a>,
  },
]

const reportSelection = vi.fn()

const tenant = { tenant: { id: 3 } } as SelectedTenant

/**
 * With selection, key 99 is selected from the start though no job has it, as if its record stood
 * on another page.
 */
function show(options: DataTableOptions<Job> = {}, withSelection = false) {
  const table = <DataTable inline columns={columns} {...options} />
  return renderInTheme(
    <TenantContext value={tenant}>
      <DataProvider records={jobs}>
        {withSelection ? (
          <SelectionProvider initialSelection={[99]} onChangeSelection={reportSelection}>
            {table}
          </SelectionProvider>
        ) : (
          table
        )}
      </DataProvider>
    </TenantContext>,
  )
}

/**
 * The first row holds the headers. Where totals show, the last row here is theirs.
 */
const rows = () => screen.getAllByRole('row').slice(1)
const readRow = (row: HTMLElement | undefined) =>
  row &&
  within(row)
    .getAllByRole('cell')
    .map(({ textContent }) => textContent)
const titles = () => rows().map((row) => readRow(row)?.[0])

// Storage outlives a test within the same environment, so what one test leaves there could change
// the next.
beforeEach(() => localStorage.clear())

test('a header sorts one way, then the other, then not', async () => {
  show()
  const city = screen.getByRole('columnheader', { name: 'Plaats' })
  const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
  await press('Plaats')
  expect([city.getAttribute('aria-sort'), titles()]).toEqual([
    'ascending',
    ['Barista', 'Kok', 'Gastheer', 'Verzorgende'],
  ])
  // Descending turns the whole ascending order around, equal values included: Gastheer now comes
  // before Kok, both in Utrecht.
  await press('Plaats')
  expect(titles()).toEqual(['Verzorgende', 'Gastheer', 'Kok', 'Barista'])
  await press('Plaats')
  expect(titles()).toEqual(['Kok', 'Verzorgende', 'Barista', 'Gastheer'])
  // Because of sortDescFirst the first press gives 8, 4.1, 0.2. Verzorgende has no hours and stays
  // last, whatever the direction.
  await press('Uren')
  expect(titles()).toEqual(['Kok', 'Barista', 'Gastheer', 'Verzorgende'])
  expect(screen.queryByRole('button', { name: 'Functie' })).toBeNull()
  expect(screen.queryByRole('button', { name: 'Link' })).toBeNull()
})

test('totals are drawn as the column draws its values', () => {
  show({ showTotals: true })
  // 8 + 4.1 + 0.2 makes 12.3; the job without hours adds nothing. Columns without totals keep an
  // empty cell, so that the others stay in place.
  expect(readRow(rows().at(-1))).toEqual(['', '12.3 uur (t/m 4)', '4 plaatsen', ''])
})

test('totals are of what is selected', () => {
  show({ showTotals: true }, true)
  // Counted from the end, so cells before the columns don't matter: the last is Link's, and the
  // two before it are Uren and Plaats.
  const readTotals = () => readRow(rows().at(-1))?.slice(-3, -1)
  // Only 99 is selected so far, which is none of these rows, and the totals are still of all four.
  expect(readTotals()).toEqual(['12.3 uur (t/m 4)', '4 plaatsen'])
  fireEvent.click(screen.getByText('Kok'))
  fireEvent.click(screen.getByText('Barista'))
  expect(readTotals()).toEqual(['12.1 uur (t/m 3)', '2 plaatsen'])
})

test('a click opens the row, with shift in a new tab; a control in it keeps its own click', () => {
  const { history } = show({ onSelectRow: ({ id }) => `/vacatures/${id}` })
  // The link leads to `#2`, which leaves the path alone; it would change only if the row reacted
  // too.
  fireEvent.click(screen.getByRole('link', { name: 'Zeist' }))
  expect(history.location.pathname).toBe('/start')
  fireEvent.click(screen.getByText('Kok'))
  expect(history.location).toMatchObject({ pathname: '/vacatures/1' })
  expect(history.location.state?.tabId).toBeUndefined()
  fireEvent.click(screen.getByRole('button', { name: 'Barista' }), { shiftKey: true })
  expect(history.location).toMatchObject({ pathname: '/vacatures/3', state: { tabId: expect.any(String) } })
})

test('where rows can be selected a click does that', async () => {
  const handleSelect = vi.fn()
  show({ onSelectRow: handleSelect }, true)
  const isChecked = () =>
    screen.getAllByRole('checkbox').map((checkbox) => checkbox.getAttribute('aria-checked'))
  fireEvent.click(screen.getByText('Kok'))
  fireEvent.click(screen.getByRole('checkbox', { name: 'Barista' }))
  // The header's checkbox comes first, mixed as long as only some of the rows shown are selected.
  expect(isChecked()).toEqual(['mixed', 'true', 'false', 'true', 'false'])
  const all = screen.getAllByRole('checkbox')[0]!
  // From mixed, the header selects what is still lacking: 2 and 4 are added behind 99, 1 and 3.
  fireEvent.click(all)
  expect(isChecked()).toEqual(Array(5).fill('true'))
  // what is selected on another page stays so
  expect(reportSelection).toHaveBeenLastCalledWith([99, 1, 3, 2, 4])
  fireEvent.click(all)
  expect(isChecked()).toEqual(Array(5).fill('false'))
  // Only the keys of rows shown are taken out. The mock is shared between tests, so just its last
  // call is looked at.
  expect(reportSelection).toHaveBeenLastCalledWith([99])
  expect(handleSelect).not.toHaveBeenCalled()
})

test('by key one hears which row it is, and comes from it to what can be done with the selection, and back', async () => {
  // Built here instead of with show(), since the actions must stand in the same SelectionProvider
  // as the table.
  renderInTheme(
    <ReadCacheProvider>
      <TenantContext value={tenant}>
        <DataProvider records={jobs}>
          <SelectionProvider>
            <DataTable inline columns={columns} />
            <SelectionActions<Job> actions={[{ key: 'edit', onAction: () => {} }]} />
          </SelectionProvider>
        </DataProvider>
      </TenantContext>
    </ReadCacheProvider>,
  )
  // The checkbox is named by the title and described by the other cells; the pattern skips the row
  // index after "8 uur".
  const cook = screen.getByRole('checkbox', { name: 'Kok', description: /^8 uur.* Utrecht/ })
  cook.focus()
  // Space selects the row, Tab goes to the next stop and Enter follows it to the actions. The same
  // two keys lead back below.
  await userEvent.keyboard(' {Tab}{Enter}')
  expect(document.activeElement?.textContent).toContain('edit')
  await userEvent.keyboard('{Tab}{Enter}')
  expect(document.activeElement).toBe(cook)
})

test('text that is selected to be copied does not press its row', () => {
  const handleSelect = vi.fn()
  show({ onSelectRow: handleSelect })
  const text = screen.getByText('Kok')
  document.getSelection()?.selectAllChildren(text)
  // A bare click event leaves the text selection as it is, where a simulated press of the mouse
  // could clear it first.
  fireEvent.click(text)
  expect(handleSelect).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('Barista'))
  // The text of Kok is still selected here, but its button works all the same. With Barista that
  // makes two calls.
  fireEvent.click(screen.getByRole('button', { name: 'Kok' }))
  expect(handleSelect).toHaveBeenCalledTimes(2)
})

test('the arrow keys move a row, within the table', async () => {
  const handleReordered = vi.fn()
  show({ enableReordering: true, onReordered: handleReordered })
  const handles = screen.getAllByRole('button', { name: '[move-row]' })
  handles[1]!.focus()
  // The records around the table don't change, so both moves start from 1, 2, 3, 4: row 1 goes to
  // 2, then row 1 to 0.
  await userEvent.keyboard('{ArrowDown}{ArrowUp}')
  handles[3]!.focus()
  // The last row would go to index 4, where there is no row, so no third call comes.
  await userEvent.keyboard('{ArrowDown}')
  expect(handleReordered.mock.calls).toEqual([[[1, 3, 2, 4]], [[2, 1, 3, 4]]])
})
