// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Shift } from '@/domain/records/shifts'
import type { TestRecords } from '@/domain/store/testStore'
import { DataContextProvider } from '@/shell/dataviews/DataContextProvider'
import { isExportColumn } from '@/shell/dataviews/export/exportColumn'
import { buildSheet } from '@/shell/dataviews/export/sheet'
import { writeSheet } from '@/shell/dataviews/export/writeSheet'
import { FilterContext } from '@/shell/dataviews/filterContext'
import { ShiftDataView, type ShiftDataViewProps } from './ShiftDataView'
import { ShiftExportButton } from './ShiftExportButton'
import { ShiftLocationCell } from './ShiftLocationCell'
import { OlderShiftsProvider } from './ShiftTableTimes'
import { getShiftsOfRecord } from './shiftColumns'
import { useShiftExportColumns } from './useShiftExportColumns'

// Vitest hoists these mocks above the imports, so the export code gets them as well. The sheet can
// then be read from the arguments of the call, and no file is saved.
vi.mock('@/shell/dataviews/export/writeSheet', () => ({ writeSheet: vi.fn() }))
vi.mock('@/core/api/saveFile', () => ({ saveFile: vi.fn() }))

/**
 * The ids point at the location, client and job in the records below; changing one here without
 * the other leaves the cells without a name.
 */
const shift = buildShift({ id: 5, location_id: 3, client_id: 7, job_id: 4, status: 'Booked' })
const contact = { id: 1, user_id: 2, client_id: 7, location_roles: {}, flags: {} }
/**
 * Its user_id of 2 is the id that readColumns and the test of the spreadsheet's rates give their
 * user, which ties the flag to that user.
 */
const hidingContact = { ...contact, flags: { hide_rates: true } }
const records: TestRecords = {
  clientContacts: [contact],
  clients: [{ id: 7, name: 'Bakkerij Bos' }],
  locations: [{ id: 3, name: 'Winkel', client_id: 7 }],
  jobs: [{ id: 4, title: { nl: 'Bakker' }, internal_title: '', settings: {} }],
  shiftTypes: [{ id: 1, code: 'V' }],
  workers: [],
  roles: [],
}

const filterContext = {
  type: 'Shift',
  filter: undefined,
  setFilter: () => {},
  filterOptions: [],
  settings: undefined,
}

/**
 * A list in the extra records replaces the whole list of that name, so an empty shiftTypes means
 * that the store has none. The props after the spread force a table, whatever the case passes.
 */
function readColumns(view: ShiftDataViewProps, more: TestRecords = {}, user: Partial<User> = {}) {
  renderForUser(
    <FilterContext value={filterContext}>
      <DataContextProvider records={[shift]} sortedRecords={[shift]} recordCount={1}>
        <ShiftDataView {...view} alwaysAs="Table" inline hideSidebar />
      </DataContextProvider>
    </FilterContext>,
    { ...records, ...more },
    { id: 2, ...user },
  )
  return screen.getAllByRole('columnheader').map(({ textContent }) => textContent)
}

/**
 * Their order counts, since the headers are compared as a list.
 */
const always = ['Locatie', 'Datum', 'Type', 'Tijden', 'Aantal kandidaten', 'Rol']

// Hiding the worker brings up the status, as nothing else in the row then tells how the shift
// stands. The type column goes when the store has no shift types. A worker gets no rates even
// though that case doesn't hide them, and a client loses them through the flag of its contact.
test.each<[string, ShiftDataViewProps, TestRecords, Partial<User>, string[]]>([
  ['staff', {}, {}, {}, [...always, 'Kandidaat', 'Tarieven']],
  ['staff, of one worker', { hideColumns: ['worker'] }, {}, {}, [...always, 'Status', 'Tarieven']],
  [
    'staff without shift types',
    { hideColumns: ['location', 'rates'] },
    { shiftTypes: [] },
    {},
    ['Datum', 'Tijden', 'Aantal kandidaten', 'Rol', 'Kandidaat'],
  ],
  ['a client', {}, {}, { type: 'Client' }, [...always, 'Kandidaat', 'Tarieven']],
  [
    'a client who may not see rates',
    {},
    { clientContacts: [hidingContact] },
    { type: 'Client' },
    [...always, 'Kandidaat'],
  ],
  [
    'a worker',
    { hideColumns: ['shiftType'] },
    {},
    { type: 'Worker' },
    ['Locatie', 'Datum', 'Tijden', 'Aantal kandidaten', 'Rol', 'Kandidaat'],
  ],
])('the columns for %s', (_, view, more, user, expected) => {
  expect(readColumns(view, more, user)).toEqual(expected)
})

test('a card names the client where another one has a location of the same name', () => {
  // The two shifts are at locations 3 and 4, which are both called Winkel but belong to clients 7
  // and 8, so the name alone would not tell them apart.
  const listed = [shift, { ...shift, id: 6, location_id: 4 }]
  renderForUser(
    <FilterContext value={filterContext}>
      <DataContextProvider records={listed} sortedRecords={listed} recordCount={2}>
        <ShiftDataView alwaysAs="List" inline hideSidebar />
      </DataContextProvider>
    </FilterContext>,
    {
      ...records,
      clients: [
        { id: 7, name: 'Bakkerij Bos' },
        { id: 8, name: 'Bakkerij Dam' },
      ],
      locations: [
        { id: 3, name: 'Winkel', client_id: 7 },
        { id: 4, name: 'Winkel', client_id: 8 },
      ],
    },
  )
  expect(screen.getAllByText(/^Winkel/).map(({ textContent }) => textContent)).toEqual([
    'Winkel (Bakkerij Bos)',
    'Winkel (Bakkerij Dam)',
  ])
})

/**
 * The columns come from a hook, which can only run inside a component, so this one prints each
 * header for the test to read back.
 */
const HeadersOfExport = () => (
  <>
    {useShiftExportColumns().map(({ header }) => (
      <p key={String(header)}>{header}</p>
    ))}
  </>
)

test.each<[Partial<User>, TestRecords, string[]]>([
  [{ type: 'Staff' }, {}, ['Kandidaattarief', 'Klanttarief']],
  [{ type: 'Client' }, {}, ['Klanttarief']],
  [{ type: 'Client' }, { clientContacts: [hidingContact] }, []],
  [{ type: 'Worker' }, {}, []],
])('the spreadsheet of %j with %j has the rates that its table may show', (user, more, expected) => {
  const { container } = renderForUser(<HeadersOfExport />, { ...records, ...more }, { id: 2, ...user })
  const headers = [...container.querySelectorAll('p')].map(({ textContent }) => textContent)
  // Only the headers about rates are compared, so that other columns can come and go without
  // breaking these cases.
  expect(headers.filter((header) => header?.includes('tarief'))).toEqual(expected)
})

/**
 * Builds the rows as the export does, but prints them as JSON, in which neighbouring cells can be
 * checked by the text between them.
 */
const RowOfExport = ({ shift: row }: { shift: Shift }) =>
  JSON.stringify(buildSheet(useShiftExportColumns().filter(isExportColumn), [row], 'nl').rows)

test('a spreadsheet tells which hours of a shift are those of a sleeping duty', () => {
  // The shift lasts from 21:00 to 08:00 and the sleeping duty within it from 23:00 to 07:00; it is
  // the inner pair that the cell must show.
  const night = buildShift({
    ...{ starts_at: '2027-01-04 21:00:00', ends_at: '2027-01-05 08:00:00', shift_type_code: 'S' },
    ...{ on_call_shift_type: 'SleepAtLocation' },
    ...{ on_call_starts_at: '2027-01-04 23:00:00', on_call_ends_at: '2027-01-05 07:00:00' },
  })
  const { container } = renderForUser(<RowOfExport shift={night} />, records, { type: 'Staff' })
  // The match covers two cells side by side: the code of the shift type and, right after it, the
  // description of the duty.
  expect(container.textContent).toContain('"S","Slaapdienst 23:00 - 07:00"')
})

test('a declared shift that was not worked has no hours in the table, on its card and in the spreadsheet', () => {
  const night = buildShift({
    ...{ id: 5, status: 'Declared', hours_breaktime: 0.5, on_call_shift_type: 'SleepAtLocation' },
    ...{ starts_at: '2027-01-04 21:00:00', ends_at: '2027-01-05 08:00:00' },
  })
  // Just one of the two declarations is cancelled, and still the shift has to count as not worked.
  const declarations = [
    { id: 1, shift_id: 5, shift_attributes: { is_cancelled: false } },
    { id: 2, shift_id: 5, shift_attributes: { is_cancelled: true } },
  ]
  const { container } = renderForUser(
    <FilterContext value={filterContext}>
      <DataContextProvider records={[night]} sortedRecords={[night]} recordCount={1}>
        <ShiftDataView alwaysAs="Table" inline hideSidebar />
        <ShiftDataView alwaysAs="List" inline hideSidebar />
      </DataContextProvider>
      <RowOfExport shift={night} />
    </FilterContext>,
    { ...records, shifts: [night], declarations },
    { type: 'Client', id: 2 },
  )
  // One for each place: the table, the card and the row of the spreadsheet.
  expect(container.textContent?.match(/not-worked/g)).toHaveLength(3)
  // Nothing planned may slip through: not the start, not the break of half an hour in either
  // notation, and not the sleeping duty.
  expect(container.textContent).not.toMatch(/21:00|0:30|0\.5|Slaapdienst/)
})

test('staff read who did not work long ago too, which the store does not tell them', async () => {
  setTenantUrlPrefix(3)
  const times = { starts_at: '2026-01-05 08:00:00', ends_at: '2026-01-05 16:00:00' }
  const old = buildShift({ id: 5, date: '2026-01-05', status: 'Declared', ...times })
  // The relationship holds no more than the type and id of the declaration; its attributes come
  // from the entry in the included list with the same pair.
  const declarations = { data: [{ type: 'Declaration', id: 1 }] }
  const missed = { type: 'Declaration', id: 1, attributes: { shift_attributes: { is_cancelled: true } } }
  // Each request gets this same answer, whether it comes from the table or from the export.
  vi.spyOn(httpClient, 'send').mockResolvedValue({
    ...{ status: 200, headers: new Headers() },
    data: {
      data: [{ type: 'Shift', id: 5, attributes: old, relationships: { declarations } }],
      included: [missed],
    },
  })
  // The store has no shifts or declarations, so the label can only come from the API. The export
  // button stands outside OlderShiftsProvider and therefore has to read the older declarations by
  // itself.
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <AuthContext value={{ user: { type: 'Staff' }, isStaff: true } as Authentication}>
        <FilterContext value={filterContext}>
          <DataContextProvider records={[old]} sortedRecords={[old]} recordCount={1}>
            <OlderShiftsProvider>
              <ShiftDataView alwaysAs="Table" inline hideSidebar />
            </OlderShiftsProvider>
            <ShiftExportButton />
          </DataContextProvider>
        </FilterContext>
      </AuthContext>
    </QueryClientProvider>,
    { ...records, shifts: [], declarations: [] },
  )
  // The label appears only after the read is done, hence the wait; at this point it is in the
  // table and nowhere else.
  expect(await screen.findByText('[not-worked]')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: '[button]' }))
  await userEvent.click(await screen.findByRole('button', { name: '[submit]' }))
  // Submitting starts another read before the sheet is written, so the call can't be expected at
  // once.
  await vi.waitFor(() => expect(writeSheet).toHaveBeenCalled())
  expect(vi.mocked(writeSheet).mock.calls[0]?.[0].rows[0]).toContain('[not-worked]')
})

test('without a filter around it the table fails at once', () => {
  // React logs an error that is thrown while rendering; the mock keeps this expected one out of
  // the test output.
  vi.spyOn(console, 'error').mockReturnValue()
  expect(() => renderForUser(<ShiftDataView />, records)).toThrow(
    'The ShiftTable can only be used inside a FilterProvider',
  )
})

// Staff get links to the location and the client, in that order. On the page of a client the
// second line is gone along with its link. A worker has one link, to the shift itself, and sees
// the client as a name with an icon.
test.each([
  ['Staff', undefined, '<message-dots><building>WinkelBakkerij Bos', ['/klanten/locaties/3/', '/klanten/7/']],
  ['Staff', 'Client', '<message-dots><building>Winkel', ['/klanten/locaties/3/']],
  ['Worker', undefined, '<message-dots><building>Winkel<house-user>Bakkerij Bos', ['/agenda/dienst/5']],
] as const)('a %s on the page of a %s reads where a shift is', (type, context, text, paths) => {
  const { container } = renderForUser(
    <DataContextProvider records={[]} sortedRecords={[]} recordCount={0} context={context}>
      <ShiftLocationCell row={shift} />
    </DataContextProvider>,
    records,
    { type },
  )
  // The links are read in document order, so this also checks that the location comes before the
  // client.
  expect([...container.querySelectorAll('a')].map((link) => link.getAttribute('href'))).toEqual(paths)
  expect(readText(container)).toBe(text)
})

test('the shifts of a placement are those of its worker, who needs no mention', () => {
  // The id lands in the filter as a number to be equal to, under the field that the settings have
  // for the model.
  expect(getShiftsOfRecord({ id: 9, $model: 'Placement' })).toEqual({
    baseFilter: { logic: 'And', q: [{ key: 'placement_id', type: 'Number', operator: '=', value: 9 }] },
    hideColumns: ['worker'],
    titleColumns: ['date', 'location'],
  })
  // Pool has no entry in the settings, so the result is empty: no filter and no choice of columns.
  expect(getShiftsOfRecord({ id: 9, $model: 'Pool' })).toEqual({})
})
