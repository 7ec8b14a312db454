// @vitest-environment jsdom
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import { getDefaultStore, useAtom } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { keyRecords } from '@/core/store/resource'
import { StoreRest } from '@/core/store/storeValue'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import { createTestStore } from '@/domain/store/testStore'
import { ThemeProvider } from '@/ui/theme/ThemeProvider'
import type {
  ImportAction,
  ImportMapping,
  ImportSource,
  ImportSourceRow,
  ImportTemplate,
} from '../importTypes'
import { ColumnMappingProvider } from '../mapping/ColumnMappingProvider'
import { useAvailableTemplateColumns } from '../mapping/useAvailableTemplateColumns'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { useMappedImportRows } from '../mapping/useMappedImportRows'
import { useMappingReadiness } from '../mapping/useMappingReadiness'
import { ImportProvider } from './ImportProvider'
import { listRecordOptions } from './optionRecords'
import { useImport } from './useImport'

// The last used mapping is kept in `localStorage`, so without this a mapping set in one test would
// be found by the next.
beforeEach(() => localStorage.clear())
afterEach(cleanup)

/**
 * Only `worker_id` is required. The sources below have headers for the first two columns and none
 * for "Opmerking", which is why `comments` stays free for a fixed value. The dot in
 * `expenses.component_1` becomes a nested object in the rows that are sent.
 */
const template: ImportTemplate = {
  key: 'Declaration',
  columns: [
    { name: 'worker_id', type: 'modelId', resource: 'workers', label: 'Kandidaat', isRequired: true },
    { name: 'expenses.component_1', type: 'number', label: 'Reiskosten' },
    { name: 'comments', type: 'text', label: 'Opmerking' },
  ],
}

const worker = (id: number, first_name: string) => ({
  id,
  user: { first_name, last_name_prefix: 'de', last_name: 'Vries', email: `${first_name}@vlot.example` },
  role_ids: [],
})

/**
 * A source with two fixed headers, whatever rows it gets. Only `getColumns` waits for `wait`, so a
 * test decides with it when the reading ends, or lets it fail.
 */
function createSource(rows: ImportSourceRow[], wait: Promise<unknown> = Promise.resolve()): ImportSource {
  const source: ImportSource = {
    key: 'excel',
    settings: {},
    getColumns: async () => {
      await wait
      return ['Kandidaat', 'Reiskosten'].map((label, index) => ({ index, key: label, label, valueCount: 1 }))
    },
    getRowCount: async () => rows.length,
    rows: () => rows,
    // Changes the source itself, so that a test can see in `source.settings` what the provider
    // passed on.
    updateSettings: (settings) => {
      source.settings = settings
    },
  }
  return source
}

/**
 * A promise that is settled from outside. Its executor runs at once, so the real `resolve` and
 * `reject` have replaced the empty ones before the spread copies them; copied any earlier, they
 * would do nothing.
 */
function createAnswer() {
  const answer = { resolve: () => {}, reject: (_: unknown) => {} }
  const promise = new Promise<void>((resolve, reject) => Object.assign(answer, { resolve, reject }))
  return { ...answer, promise }
}

const tenant = (id: number) => ({ tenant: { id } }) as SelectedTenant

interface Surroundings {
  action?: ImportAction
  confirmRepeat?: () => Promise<void>
  tenantId?: number
}

/**
 * Each call makes a new store with Anna as its one worker. The `atoms` let a test change the
 * workers while the import is open.
 */
function createSurroundings({ action = async () => {}, confirmRepeat, tenantId = 12 }: Surroundings = {}) {
  const { atoms, wrapper: Store } = createTestStore({ workers: [worker(1, 'Anna')], users: [], roles: [] })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TenantContext value={tenant(tenantId)}>
      <Store>
        <ImportProvider template={template} action={action} confirmRepeat={confirmRepeat}>
          {children}
        </ImportProvider>
      </Store>
    </TenantContext>
  )
  return { atoms, wrapper }
}

/**
 * The store is new each time but `localStorage` isn't: opening a second import within one test
 * shows what the first one left behind.
 */
const openImport = (surroundings?: Surroundings) =>
  renderHook(useImport, { wrapper: createSurroundings(surroundings).wrapper })

/**
 * Maps the first column alone; what happens to "Reiskosten" is up to the matching.
 */
const mapping: ImportMapping = {
  templateKey: 'Declaration',
  connectionKey: 'excel',
  connectionSettings: {},
  defaultValues: {},
  columns: [{ index: 0, label: 'Kandidaat', mapTo: 'worker_id', valueMap: { Anna: 1 } }],
}

test('of two sources the newest one stays, whichever is read first', async () => {
  const { result } = openImport()
  const slow = createAnswer()
  // This reading hangs on `slow`, so the second source overtakes it.
  act(() => result.current.setConnection(createSource([['oud']], slow.promise)))
  act(() => result.current.setConnection(createSource([['nieuw']])))
  await waitFor(() => expect(result.current.sourceRows).toEqual([['nieuw']]))
  // Only now does the older source give its columns. If its answer were still accepted, "oud"
  // would replace the rows on show.
  await act(async () => slow.resolve())
  expect(result.current).toMatchObject({ sourceRows: [['nieuw']], state: 'WaitingForImporter' })
})

test('a source that cannot be read leads back to the choice of one, with the reason', async () => {
  const { result } = openImport()
  const problem = new Error('Onleesbaar')
  await act(async () => result.current.setConnection(createSource([], Promise.reject(problem))))
  expect(result.current).toMatchObject({ state: 'WaitingForConnection', error: problem })
})

test('sends rows once, keeps all after a refusal, and ends for good after a success', async () => {
  // Two errors, of which the first names its row. The second has no row number and is found under
  // -1, hence the keys 3 and -1 below.
  const refusal = {
    error: {
      meta: { errors: [{ message: 'Overlapt', error: { meta: { row_number: 3 } } }, { message: '?' }] },
    },
  }
  // The action reads this variable when it is called, so a new answer put here later belongs to
  // the next attempt.
  let answer = createAnswer()
  const action = vi.fn(() => answer.promise)
  const { atoms, wrapper } = createSurroundings({ action })
  const { result } = renderHook(useImport, { wrapper })
  await act(async () => result.current.setConnection(createSource([['Anna']])))
  act(() => result.current.setImporter(mapping))
  // `void` drops the promise, which stays open until the answer is settled. `act` would otherwise
  // wait for it, and the test could never get to settling it.
  const start = () => void result.current.startImport([{ row_number: 1 }], () => {})
  // Both starts come before React renders again, so the second can't be stopped by rendered state;
  // `canChange` reads the phase from a ref.
  act(() => {
    start()
    start()
  })
  // With no `confirmRepeat` and nothing to ask, `startImport` awaits nothing before the action, so
  // it has been called by the end of a synchronous `act`.
  expect(action).toHaveBeenCalledOnce()
  // Has to be ignored while rows are being sent. If it weren't, the state would become
  // "WaitingForImporter" and the mapping would be gone after the refusal.
  act(() => result.current.setImporter(undefined))
  expect(result.current.state).toBe('Importing')

  await act(async () => answer.reject(refusal))
  expect(result.current).toMatchObject({ state: 'ReadyForImport', importer: mapping, error: refusal })
  const { errorsByRow } = result.current
  expect([...errorsByRow.keys()]).toEqual([3, -1])
  // who corrects the rows isn't taken back to the first of them when a worker comes in
  act(() => getDefaultStore().set(atoms.workers!, keyRecords([worker(1, 'Anna'), worker(2, 'Bo')])))
  // Proves that the new worker has reached the provider; without this the next check would also
  // pass if nothing had changed.
  expect(result.current.templateColumns[0]?.options).toHaveLength(2)
  // The very same map, not an equal one: it is made anew only when `error` changes.
  expect(result.current.errorsByRow).toBe(errorsByRow)

  answer = createAnswer()
  act(start)
  expect(result.current).toMatchObject({ state: 'Importing', error: undefined })
  await act(async () => answer.resolve())
  // After "Done" `canChange` stays false, so this third start doesn't reach the action, which
  // keeps its count of two.
  act(start)
  expect(result.current.state).toBe('Done')
  expect(action).toHaveBeenCalledTimes(2)
})

test.each([
  { isHidden: false, dialogs: 0 },
  { isHidden: true, dialogs: 1 },
])('a refusal shows on the page, and is told to whoever has left it for another tab: %j', async (tab) => {
  const refusal = new Error('Overlapt')
  const showError = vi.fn(async () => {})
  const { wrapper: Surroundings } = createSurroundings({ action: vi.fn().mockRejectedValue(refusal) })
  // The feedback and the resting store lie around the import, since the provider itself looks them
  // up.
  const { result } = renderHook(useImport, {
    wrapper: ({ children }) => (
      <FeedbackContext value={{ showError } as unknown as Feedback}>
        <StoreRest isResting={tab.isHidden}>
          <Surroundings>{children}</Surroundings>
        </StoreRest>
      </FeedbackContext>
    ),
  })
  // No source or mapping is needed here, as `startImport` looks only at the phase. It doesn't
  // throw the refusal either, but keeps it in `error`.
  await act(() => result.current.startImport([{ row_number: 1 }], () => {}))
  expect(result.current.error).toBe(refusal)
  expect(showError).toHaveBeenCalledTimes(tab.dialogs)
})

test('while rows are compared with earlier ones nobody corrects them, and afterwards they can', async () => {
  const answer = createAnswer()
  const action = vi.fn()
  const { result } = openImport({ action, confirmRepeat: () => answer.promise })
  await act(async () => result.current.setConnection(createSource([['Anna']])))
  act(() => result.current.setImporter(mapping))
  act(() => void result.current.startImport([{ row_number: 1 }], () => {}))
  expect(result.current.state).toBe('Importing')
  // A refused confirmation takes the same way back as a refused action, but before the action is
  // called.
  await act(async () => answer.reject(new Error('Staat er al')))
  expect(result.current.state).toBe('ReadyForImport')
  expect(action).not.toHaveBeenCalled()
})

test('remembers the last mapping for this agency only, without whose hours nameless rows were', () => {
  const { result } = openImport()
  // Rows without a name stand under the key "null". That choice and the fixed worker below are
  // left out of what is stored, while "null" does remain among the client names.
  const columns = mapping.columns.map((column) => ({ ...column, valueMap: { Anna: 1, null: 1 } }))
  act(() => result.current.setImporter({ ...mapping, columns, defaultValues: { worker_id: 1 } }))
  cleanup()
  // by its people the next sheet of the same client is known
  const stored = { ...mapping, clientNames: ['Anna', 'null'] }
  expect(openImport().result.current.lastUsedImporter).toEqual(stored)
  cleanup()
  expect(openImport({ tenantId: 13 }).result.current.lastUsedImporter).toBeNull()
  // Valid JSON, but no mapping, as its `columns` is a number. It must count as nothing stored and
  // not break the import.
  localStorage.setItem('T14:LastUsedImporter:v1:Declaration', '{"columns": 3}')
  cleanup()
  expect(openImport({ tenantId: 14 }).result.current.lastUsedImporter).toBeNull()
})

function useMappingStep() {
  const { atoms } = useColumnMapping()
  return {
    column: useAtom(atoms.column(0)),
    fixedComment: useAtom(atoms.defaultValueSelector('comments')),
    readiness: useMappingReadiness(),
    available: useAvailableTemplateColumns().map(({ name }) => name),
    rows: useMappedImportRows().rows,
    readAgain: useImport().updateConnectionSettings,
  }
}

interface MappingStepProps {
  source: ImportSource
  start?: ImportMapping
  children: ReactNode
}

/**
 * The children, and with them the hook under test, wait for the connection. Until then
 * `result.current` is null, which is why `openMapping` reads it with `?.`.
 */
function MappingStep({ source, start, children }: MappingStepProps) {
  const { connection, setConnection } = useImport()
  useOnOpen(() => setConnection(source))
  return connection && <ColumnMappingProvider withImporter={start}>{children}</ColumnMappingProvider>
}

/** The mapping step of a source with these rows. */
async function openMapping(start?: ImportMapping) {
  const { atoms, wrapper: Surroundings } = createSurroundings()
  // The names differ only in their capital, and one amount is a text with a comma while the other
  // is a number.
  const source = createSource([
    ['Anna', '12,5'],
    ['anna', 3],
  ])
  const { result } = renderHook(useMappingStep, {
    wrapper: ({ children }) => (
      <ThemeProvider>
        <Surroundings>
          <MappingStep source={source} start={start}>
            {children}
          </MappingStep>
        </Surroundings>
      </ThemeProvider>
    ),
  })
  await waitFor(() => expect(result.current?.readiness.progress.max).toBe(3))
  return { atoms, result, source }
}

test('matches the columns, keeps what the user maps, and makes rows of it once confirmed', async () => {
  const { atoms, result } = await openMapping()
  expect(result.current.column[0]).toMatchObject({ mapTo: 'worker_id', autoMappedBy: 'fuzzy-match' })
  expect(result.current.available).toEqual(['comments'])
  // Too early: this leaves the rows empty, while the same call gives two rows once both names have
  // a choice.
  act(() => result.current.readiness.confirm())
  expect(result.current.rows).toEqual([])

  // Names are told apart by their capitals. Null is a choice too: the step becomes ready with it,
  // and the second row is sent with `worker_id` null.
  act(() => result.current.column[1]((current) => ({ ...current, valueMap: { Anna: 1, anna: null } })))
  // Reads the source again with other settings, which must not undo the choices just made.
  await act(() => result.current.readAgain({ hasRepeatingHeaderRows: true }))
  act(() => result.current.fixedComment[1]('Juni'))
  // another worker comes in meanwhile
  act(() => getDefaultStore().set(atoms.workers!, keyRecords([worker(1, 'Anna'), worker(2, 'Bo')])))
  expect(result.current.readiness.isReady).toBe(true)
  act(() => result.current.readiness.confirm())
  // "12,5" has become 12.5, and rows are counted from 1.
  expect(result.current.rows).toMatchObject([
    { row_number: 1, worker_id: 1, expenses: { component_1: 12.5 }, comments: 'Juni' },
    { row_number: 2, worker_id: null, expenses: { component_1: 3 } },
  ])
})

test('an earlier mapping comes back with the settings of its source, and the rest is matched', async () => {
  const connectionSettings = { hasRepeatingHeaderRows: true }
  const { result, source } = await openMapping({
    ...mapping,
    connectionSettings,
    defaultValues: { comments: 'x' },
  })
  // The settings come from the mapping, as the source itself began with none.
  expect(source.settings).toEqual(connectionSettings)
  expect(result.current.column[0]).toEqual(mapping.columns[0])
  // "Reiskosten" wasn't in the earlier mapping but is taken now, so it was matched anew. A fixed
  // value doesn't make `comments` unavailable.
  expect(result.current.available).toEqual(['comments'])
  expect(result.current.fixedComment[0]).toEqual({ name: 'comments', isEnabled: true, value: 'x' })
})

test('records to choose from are known by what no other of their name has', () => {
  const { result } = openImport()
  expect(result.current.templateColumns[0]).toMatchObject({
    expectedHeaders: ['Kandidaat', 'worker_id'],
    options: [
      { value: 1, label: 'Anna de Vries', meta: { id: 1, prefix: 'de', email: 'Anna@vlot.example' } },
    ],
  })
  const [linde, bos] = [{ name: 'De Linde' }, { name: 'Bos' }]
  // Ids follow the order of the list from 1, which is where "#2" below comes from.
  const name = (resource: string, records: object[]) =>
    listRecordOptions(
      resource,
      records.map((record, index) => ({ id: index + 1, ...record })),
      'nl',
    ).map(({ label }) => label)
  // A location shows its client even if its name is unique, like "Oost". The city is added only
  // where name and client are both the same, as for the two of "Hal".
  expect(
    name('locations', [
      { name: 'West', client: linde },
      { name: 'West', client: bos },
      { name: 'Oost', client: bos },
      { name: 'Hal', client: bos, address: { city: 'Ede' } },
      { name: 'Hal', client: bos, address: { city: 'Zeist' } },
    ]),
  ).toEqual(['West (De Linde)', 'West (Bos)', 'Oost (Bos)', 'Hal (Bos) (Ede)', 'Hal (Bos) (Zeist)'])
  const { user } = worker(1, 'Anna')
  // Ede is enough for the first. The other two share Zeist, so the city is left out for both: the
  // third is known by a date of birth, and the second, with nothing of its own, by its id.
  expect(
    name('workers', [
      { user, address: { city: 'Ede' } },
      { user, address: { city: 'Zeist' } },
      { user, address: { city: 'Zeist' }, date_of_birth: '1990-03-05' },
    ]),
  ).toEqual(['Anna de Vries (Ede)', 'Anna de Vries (#2)', 'Anna de Vries (05-03-1990)'])
})
