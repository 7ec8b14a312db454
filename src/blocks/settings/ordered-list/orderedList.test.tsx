// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ReactNode, useContext, useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { FilterEntry, FilterQuery } from '@/core/filter/query'
import { SyncContext } from '@/core/store/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { TestRecords } from '@/domain/store/testStore'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { FilterSummary } from './FilterSummary'
import { OrderedModelList } from './OrderedModelList'

// jsdom has no `scrollIntoView`, so a component that calls it would throw.
Element.prototype.scrollIntoView = () => {}

afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const tenant = { tenant: { id: 3 } } as SelectedTenant

const show = (content: ReactNode, records?: TestRecords) =>
  renderForUser(<TenantContext value={tenant}>{content}</TenantContext>, { ...emptyStore, ...records })

/**
 * The records of a test are spread over these, so a test names just the resources that it needs.
 */
const emptyStore = { attributeConfigurations: [], documentTypes: [] }

/**
 * The id is the character code of the title: A is 65, B is 66 and C is 67. That makes the ids in a
 * request readable as letters.
 */
const buildRules = (...titles: string[]) =>
  titles.map((title, index) => ({ id: title.charCodeAt(0), title, sort_order: index }))

const titleOnly: DataViewAttribute<ReturnType<typeof buildRules>[number]>[] = [
  { accessor: 'title', listRole: 'title' },
]

/**
 * Only A hides C, so C is marked as long as it stands below A, and B is never marked.
 */
const hidesC = (earlier: object, later: object) =>
  'title' in earlier && earlier.title === 'A' && 'title' in later && later.title === 'C'

/** The platform's rules, as a sync brings them when the button is pressed. */
function Rules({ synced }: { synced: ReturnType<typeof buildRules> }) {
  // Starts as A, B, C whatever `synced` holds; that arrives once the button is pressed.
  const [rules, setRules] = useState(buildRules('A', 'B', 'C'))
  return (
    <DataProvider records={rules}>
      <button type="button" onClick={() => setRules(synced)}>
        sync
      </button>
      <OrderedModelList
        modelName="PlacementType"
        attributes={titleOnly}
        alwaysAs="Table"
        inline
        hides={hidesC}
      />
    </DataProvider>
  )
}

/**
 * Replaces just the `sync` of the context and keeps the rest, so it has to stand inside a
 * `SyncContext`.
 */
const Synced = ({ by, children }: { by: () => Promise<void>; children: ReactNode }) => (
  <SyncContext value={{ ...useContext(SyncContext)!, sync: by }}>{children}</SyncContext>
)

/**
 * Matches texts of exactly one capital letter, which leaves out the buttons and gives the titles
 * in the order of the page.
 */
const listTitles = () => screen.getAllByText(/^[A-Z]$/).map(({ textContent }) => textContent)
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
/**
 * Uses a query that gives null when there is no button, since the tests also check that it is
 * gone.
 */
const findSave = () => screen.queryByRole('button', { name: '[save-order]' })
/**
 * The place counts from 0 among the rows; the arrow key moves the focused row down by one.
 */
async function moveDown(place: number) {
  screen.getAllByRole('button', { name: '[move-row]' })[place]!.focus()
  await userEvent.keyboard('{ArrowDown}')
}

test('an order is saved once, stays until the sync that brings it, and gives way to that of a colleague', async () => {
  const sent: unknown[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  const sync = vi.fn(async () => {})
  show(
    <Synced by={sync}>
      <Rules synced={buildRules('B', 'A', 'C')} />
    </Synced>,
  )
  await moveDown(0)
  await press('[reset-order]')
  expect(listTitles()).toEqual(['A', 'B', 'C'])
  expect(findSave()).toBeNull()

  await moveDown(0)
  await press('[save-order]')
  // A went below B, so the ids read B, A, C.
  expect(sent).toEqual([{ model_name: 'PlacementType', ordered_ids: [66, 65, 67] }])
  // what reads the rules elsewhere goes by the new order too
  expect(sync).toHaveBeenCalledOnce()
  // The stubbed sync brings nothing, so the records are still A, B, C and the list holds the saved
  // order by itself.
  expect(listTitles()).toEqual(['B', 'A', 'C'])
  expect(findSave()).toBeNull()

  // moved between the save and its sync
  await moveDown(1)
  await press('sync')
  // A moved below C after B, A, C was saved. The sync then brings that saved order, which is no
  // news, so the later move stays and can still be saved.
  expect(listTitles()).toEqual(['B', 'C', 'A'])
  expect(findSave()).not.toBeNull()

  show(<Rules synced={buildRules('D', 'A', 'B', 'C')} />)
  await moveDown(0)
  await press('sync')
  // Here the user's move to B, A, C was never saved, and the sync brings an order with a new rule
  // D. That counts as a change by someone else and replaces the move, so nothing is left to save.
  expect(listTitles()).toEqual(['D', 'A', 'B', 'C'])
  expect(findSave()).toBeNull()
})

test('a rule that never gets its turn says so, and goes above the one that hides it', async () => {
  show(<Rules synced={[]} />)
  expect(screen.getByText(/\[never-reached\]/)).toBeTruthy()
  await press('[place-above]')
  // Without C the others are A, B; A stands at 0, so C is put in at 0. The mark goes, as C now
  // comes before A.
  expect(listTitles()).toEqual(['C', 'A', 'B'])
  expect(screen.queryByText(/\[never-reached\]/)).toBeNull()
  expect(findSave()).not.toBeNull()
})

const role = (operator: 'IN' | 'NOT IN', ...values: number[]): FilterEntry => ({
  key: 'role_id',
  type: 'ModelId',
  operator,
  values,
})
const city: FilterEntry = { key: 'location_city', type: 'Text', operator: '=', value: 'Utrecht' }

// Icons read as their names in angle brackets. At most three are shown: four roles end in "...",
// five conditions in an ellipsis icon. Roles that are found come before ids without a record, so
// 9, 2 reads "Ober, #9". Weekdays count from 1 for Sunday, which makes 2 and 7 Monday and
// Saturday. A period with one end missing reads as "from" or "until".
test.each<[text: string, filter: FilterQuery]>([
  ['<user-tag>Kok, Ober', { q: [role('IN', 1, 2)] }],
  ['<user-tag>nietKok, Ober, Barista, ...', { q: [role('NOT IN', 1, 2, 3, 4)] }],
  ['<user-tag>Ober, #9', { q: [role('IN', 9, 2)] }],
  ['<user-tag>', { q: [{ key: 'role_id', type: 'ModelId', operator: 'IN' }] }],
  ['<city>Utrecht<slash-forward><user-tag>Kok', { logic: 'Or', q: [city, role('IN', 1)] }],
  ['<city>Utrecht<city>Utrecht<city>Utrecht<ellipsis-h>', { q: Array(5).fill(city) }],
  [
    '<calendar-edit>maandag / zaterdag',
    { q: [{ key: 'date', type: 'Date', operator: 'DAYOFWEEK IN', values: [2, 7] }] },
  ],
  [
    "<calendar-edit>vanaf1 jun. '24",
    { q: [{ key: 'date', type: 'Date', operator: '>=', value: '2024-06-01' }] },
  ],
  [
    "<calendar-edit>vanaf1 jun. '24",
    { q: [{ key: 'date', type: 'Date', operator: 'BETWEEN', value: '2024-06-01' }] },
  ],
  [
    "<calendar-edit>t/m30 jun. '24",
    { q: [{ key: 'date', type: 'Date', operator: 'BETWEEN', valueMax: '2024-06-30' }] },
  ],
  [
    '<handshake><square-z>Zzp',
    { q: [{ key: 'labor_relation', type: 'Array', operator: 'IN', values: ['SelfEmployed'] }] },
  ],
])('a filter reads %s', (text, filter) => {
  // The ids run from 1 to 4, so id 9 in the cases above has no role.
  const roles = ['Kok', 'Ober', 'Barista', 'Kassa'].map((nl, index) => ({ id: index + 1, title: { nl } }))
  const { container } = show(
    <FilterProvider type="Shift">
      <DataProvider records={[]}>
        <FilterSummary filter={filter} />
      </DataProvider>
    </FilterProvider>,
    { roles },
  )
  expect(readText(container)).toBe(text)
})
