/*
 * Checks how the cells of a sheet become rows, and how the choices made for one sheet carry over
 * to the next. Tables of cases call the plain functions with made-up cells; where a cell is read
 * by what stands beside it, the case goes through `mapImportRows`, which looks at whole columns
 * before it casts a cell. What can be read in two ways, or not at all, is expected as `{ unread
 * }`, and an empty cell as null or undefined by the type of its column. The later tests store a
 * mapping, offer it to another sheet, and expect what may be kept and what has to be asked again.
 * Small helpers build the columns, mappings and moments, so that a case shows little more than
 * what it is about.
 */
import { expect, test } from 'vitest'
import { registerEnum } from '@/core/enums/registry'
import type { SyncedResourceName } from '@/core/store/record'
import { breaktimeColumn } from '../breaktimeColumn'
import type { ImportCell, ImportMapping, ImportTemplateColumn, ResolvedImportColumn } from '../importTypes'
import { autoMapImportColumns } from './autoMapImportColumns'
import { canTakeValues } from './canTakeValues'
import { castImportValue } from './castImportValue'
import { distinctSourceValues } from './distinctSourceValues'
import { findCorrectedMapping, findEarlierMapping, listClientNames } from './findEarlierMapping'
import { leaveNamedChoices } from './leaveNamedChoices'
import { mapImportRows } from './mapImportRows'
import { matchNames } from './matchNames'
import { checkMapping } from './readiness'
import { leaveOtherMeanings, takeOverHeaderColumns, takeOverMappings } from './takeOverMappings'

/**
 * An enum serves as a column's type itself, not by a name. `castImportValue` gives such a cell
 * back as it is, before it looks for a caster, so "Everyone" stays "Everyone".
 */
const Audience = registerEnum('TestAudience', ['Everyone', 'Pool'])
/**
 * Both bounds belong to the range: 30 passes, while 45 and "0" are left unread. An empty cell
 * isn't held against it, as blanks are answered before a caster runs.
 */
const workerCount = { minValue: 1, maxValue: 30 }
/**
 * Days are compared as text, which works because year, month and day stand in that order with
 * leading zeros: "2024-05-01" sorts before "2024-06-01", and "2024-07-01" after "2024-06-30".
 */
const june = { minDate: '2024-06-01', maxDate: '2024-06-30' }
/**
 * The "Z" pins the moment to UTC, so that the expected times don't shift with the time zone of the
 * machine that runs the tests. With "00:00" it is also what a cell with just a day looks like.
 */
const at = (time: string) => new Date(`2024-03-07T${time}Z`)
/** As sheets keep a time without a day. */
const clock = (time: string) => new Date(`1899-12-31T${time}Z`)

// Each case gives the type, the cell, the expected value and, if need be, more rules for the
// column. Numbers that stand for days since a spreadsheet's start have the time as their fraction:
// of 46391.75 a date column takes the whole days, and a time column the .75, which is 18 of 24
// hours. In the same way 0.5 / 24 is half an hour, so 30 for a break.
test.each<[ImportTemplateColumn['type'], ImportCell, unknown, Partial<ImportTemplateColumn>?]>([
  ['text', 12.5, '12.5'],
  ['text', '-', '-'],
  ['text', at('00:00'), '07-03-2024'],
  ['text', null, null],
  ['number', '12,5', 12.5],
  ['number', '1.234,50', 1234.5],
  ['number', '1,234.50', 1234.5],
  ['number', '1\u202f234,50', 1234.5],
  ['number', '1.234.567', 1_234_567],
  ['number', '1.234', 1234],
  ['number', '-2.25 uur', -2.25],
  ['number', '€ 7,50', 7.5],
  ['number', '-€ 7,50', -7.5],
  ['number', '€ 7,-', 7, { unit: 'euros' }],
  ['number', '12 EUR', 12],
  ['number', "12 euro's", 12, { unit: 'euros' }],
  ['number', '0:45', 0.75],
  ['number', '', null],
  ['number', '-', null],
  ['number', ' €  -   ', null],
  ['number', null, null, workerCount],
  ['number', 30, 30, workerCount],
  ['number', 30, 30, breaktimeColumn],
  ['number', '30 min.', 30, breaktimeColumn],
  ['number', '0:30', 30, breaktimeColumn],
  ['number', '0u30', 30, breaktimeColumn],
  ['number', clock('00:30'), 30, breaktimeColumn],
  ['number', new Date('1904-01-01T00:30Z'), 30, breaktimeColumn],
  ['number', '1 uur', 60, breaktimeColumn],
  ['number', 0.75, 45, breaktimeColumn],
  ['number', 0, 0, breaktimeColumn],
  ['number', 3, 3, { unit: 'minutes' }],
  // a cell that has lost its format holds days
  ['number', 0.5 / 24, 30, breaktimeColumn],
  ['number', '0,020833333', 30, breaktimeColumn],
  ['date', 46_391, '2027-01-04'],
  ['date', 46_391.75, '2027-01-04'],
  ['time', 0.25, '06:00'],
  ['time', 8.5 / 24, '08:30'],
  ['time', 46_391.75, '18:00'],
  ['date', '46391', '2027-01-04'],
  ['time', '0,354166667', '08:30'],
  ['date', '20270104', '2027-01-04'],
  ['date', "4 jan. '27", '2027-01-04'],
  ['date', 'January 4th, 2027', '2027-01-04'],
  ['date', '2027/01/04', '2027-01-04'],
  ['date', 'Monday, March 1, 2027', '2027-03-01'],
  ['date', '07/03/2024 10:00', '2024-03-07'],
  ['date', '07-03-2024 22:00 - 07-03-2024 23:30', '2024-03-07'],
  ['date', 'week 10 - 7 maart 2024', '2024-03-07'],
  ['date', 'Semaine 9 - 1er mars 2024', '2024-03-01'],
  ['date', '07-03-2024 t/m 07-03-2024', '2024-03-07'],
  ['date', '07-03-2024 22:00 - 08-03-2024 07:00', '2024-03-07'],
  ['date', '31 december 2026 22:00 - 1 januari 07:00', '2026-12-31'],
  ['date', 'do 07-03-2024', '2024-03-07'],
  ['date', '7-3-2024', '2024-03-07'],
  ['date', '07-03-24', '2024-03-07'],
  ['date', 'donderdag 7 maart 2024', '2024-03-07'],
  ['date', 'do. 7 mrt. 2024', '2024-03-07'],
  ['date', '7-mrt-24', '2024-03-07'],
  ['date', '2024-03-07', '2024-03-07'],
  ['date', '2024-03-07T23:30:00Z', '2024-03-08'],
  ['date', null, undefined],
  ['date', at('00:00'), '2024-03-07'],
  ['date', at('23:59'), '2024-03-07'],
  ['time', at('08:05'), '08:05'],
  ['time', clock('08:05'), '08:05'],
  ['time', '8:30', '08:30'],
  ['time', '8u30', '08:30'],
  ['time', '830', '08:30'],
  ['time', 8, '08:00'],
  ['time', '7 uur', '07:00'],
  ['time', '08:30:00', '08:30'],
  ['time', '02:30 PM', '14:30'],
  ['time', '12:05 a.m.', '00:05'],
  ['time', '04.01.2027 08:30', '08:30'],
  ['time', '2027-01-04 08:30:00', '08:30'],
  ['time', '2027-01-04T08:30:00Z', '09:30'],
  ['time', ' 25.15', '01:15'],
  ['time', '24:00', '00:00'],
  ['time', '–', undefined],
  ['modelId', 'Jan', 'Jan'],
  [Audience, 'Everyone', 'Everyone'],
])('as %s the cell %j gives %j', (type, cell, expected, rules) => {
  // `name` and `type` come after the rules, as `breaktimeColumn` is a whole column and would
  // otherwise replace them. The empty mapping has no value map, so the type decides. `toBe` also
  // tells null from undefined: an empty number is null, an empty date undefined.
  expect(castImportValue(cell, {}, { ...rules, name: 'field', type })).toBe(expected)
})

// These cells say something that the column can't take, which differs from saying nothing: a blank
// gives null or undefined, but these keep their text for the user to see. It makes no difference
// whether the cell can't be read at all, like "geen", or is read and then falls outside the range,
// like 45 where 30 is the most.
test.each<[ImportTemplateColumn['type'], ImportCell, Partial<ImportTemplateColumn>?]>([
  ['number', 'geen'],
  ['number', '12 à 15'],
  ['number', true],
  ['number', at('10:00')],
  ['number', 45, workerCount],
  ['number', '0', workerCount],
  ['number', '€ 20,00', { unit: 'units' }],
  ['number', '20 euro', { unit: 'units' }],
  ['number', '7:50', { unit: 'euros' }],
  ['number', clock('07:50'), { unit: 'euros' }],
  ['date', '31-02-2024'],
  ['date', '2024-13-01'],
  ['date', 'binnenkort'],
  ['date', '7 maart 08:30'],
  // the other days would be lost
  ['date', '4-1-2027 t/m 8-1-2027'],
  ['date', '1-1-2027 t/m 31-1-2027'],
  ['date', '4-1-2027 t/m 8-1'],
  ['date', '4-1-2027 08:00 - 8-1-2027 17:00'],
  ['date', '4-1-2027 8:00-17:00, 5-1-2027 8:00-17:00'],
  ['date', 'nacht van 4 op 5 januari 2027'],
  ['date', 'ma 11 t/m vr 15 januari 2027'],
  ['date', '4 januari t/m 8 januari 2027'],
  ['date', '25/26-1-2027'],
  ['date', 'Jan 4, 2027 - Jan 8, 2027'],
  ['date', '24-12-2026, 25-12-2026 en 26-12-2026'],
  ['date', '01-05-2024', june],
  ['date', '01-07-2024', june],
  ['time', '12:75'],
  ['time', 'half acht'],
  ['time', 8.5],
  ['time', 8.25],
  ['time', 30],
  // may be the night before as well
  ['time', '24:00', { isOnDate: true }],
  ['time', new Date('1900-01-01T00:00Z'), { isOnDate: true }],
  ['time', '04-01-2027'],
  ['date', '04-01-1027'],
])('as %s the cell %j waits for the user', (type, cell, rules) => {
  // How the text is written is left open here; that there is one matters, since `isUnreadCell` and
  // the joining of times build on this shape.
  expect(castImportValue(cell, {}, { name: 'field', type, ...rules })).toEqual({ unread: expect.any(String) })
})

// Null and undefined are different answers: "Bar" was chosen to mean nothing, while for "anders"
// no choice was made yet. "constructor" has to come out as the latter, though plain objects
// inherit a property of that name; that is why `castImportValue` asks for own keys.
test.each<[ImportCell, unknown]>([
  ['Keuken', 4],
  [12, 5],
  [null, 6],
  ['Bar', null],
  ['anders', undefined],
  ['constructor', undefined],
])('a value map turns %j into %j, whatever the type', (cell, expected) => {
  // Keys of an object are text, so the number 12 finds its choice as "12", and an empty cell as
  // "null", just as `cellText` writes them.
  const valueMap = { Keuken: 4, 12: 5, null: 6, Bar: null }
  // "Keuken" is no number, yet it gives 4 without being unread: a value map is consulted before
  // the type, and what it holds isn't cast or checked afterwards.
  expect(castImportValue(cell, { valueMap }, { name: 'role_id', type: 'number' })).toBe(expected)
})

/**
 * The label and the name close the list of headers, so a target without headers of its own can
 * still be recognised by these two.
 */
const target = (name: string, label: string, ...expectedHeaders: string[]) => ({
  name,
  label,
  expectedHeaders: [...expectedHeaders, label, name],
})

/**
 * `rest` comes last, so that a test can replace the type or the options. Without options no name
 * in a value map can be matched to a record, and `leaveNamedChoices` then leaves such choices
 * alone.
 */
const column = (name: string, rest?: Partial<ResolvedImportColumn>): ResolvedImportColumn => ({
  ...target(name, name),
  type: 'text',
  options: [],
  ...rest,
})

test.each([
  ['Starttijd', 'start_time'],
  ['END_TIME', 'end_time'],
  ['Datum', 'date'],
  ['Begin', 'start_time'],
  ['Tot', 'until'],
  ['In', undefined],
  ['Schoenmaat', undefined],
])('the header %s means %s', (label, mapTo) => {
  // "Datum" is the whole label of one target and a part of another, "Datum tot", which stands
  // first in the list. The order of the targets therefore can't be what decides.
  const targetColumns = [
    target('until', 'Datum tot'),
    target('date', 'Datum'),
    target('start_time', 'Begintijd', 'starttijd'),
    target('end_time', 'Eindtijd'),
  ]
  // The index comes back as it was given, 3, although the list holds one column. A header without
  // a target carries `autoMappedBy` as well, so that mark alone doesn't tell that something was
  // found.
  expect(autoMapImportColumns({ sourceColumns: [{ index: 3, label }], targetColumns })).toEqual([
    { index: 3, label, mapTo, autoMappedBy: 'fuzzy-match' },
  ])
})

// Both headers resemble the one target. Side by side the exact one takes it and the other stays
// free; once the exact one is gone, the second call gives the target to the looser one.
test('a header that is like a name leaves the column to the one that has it', () => {
  const sourceColumns = ['Aantal kandidaten', 'Kandidaten'].map((label, index) => ({ index, label }))
  const targetColumns = [target('number_of_workers', 'Aantal kandidaten')]
  const mapped = autoMapImportColumns({ sourceColumns, targetColumns })
  expect(mapped.map(({ mapTo }) => mapTo)).toEqual(['number_of_workers', undefined])
  expect(autoMapImportColumns({ sourceColumns: sourceColumns.slice(1), targetColumns })).toMatchObject([
    { mapTo: 'number_of_workers' },
  ])
})

test('of times that were planned and times that were worked someone has to choose', () => {
  const sourceColumns = ['Van', 'Begin', 'B'].map((label, index) => ({ index, label }))
  const start = { ...target('start_time', 'Begintijd', 'van'), type: 'time' as const }
  const mapped = autoMapImportColumns({ sourceColumns, targetColumns: [start] })
  // Unlike the number in the test before, a time may be given to two columns at once.
  // `mapImportRows` then puts differing times together as unread, so neither is lost. A single "B"
  // is too little to go by, though "Begintijd" starts with it.
  expect(mapped.map(({ mapTo }) => mapTo)).toEqual(['start_time', 'start_time', undefined])
})

// For a header that is merely similar the cells have a say. One number among them is enough, and
// an empty column speaks against nothing, but names alone rule the column out. Where the header is
// the label itself, it is proposed even above "Anna".
test.each([
  ['Worker', ['Anna', null], undefined],
  ['Worker', ['2', 'Anna'], 'number_of_workers'],
  ['Worker', [null], 'number_of_workers'],
  ['Number of workers', ['Anna'], 'number_of_workers'],
])('%s above %j is proposed as %s', (label, cells, mapTo) => {
  const column = { ...target('number_of_workers', 'Number of workers'), type: 'number' as const }
  const [mapped] = autoMapImportColumns({
    sourceColumns: [{ index: 0, label }],
    targetColumns: [column],
    // With a single source column the index that `fits` receives can be ignored; it answers for
    // the cells of this case.
    fits: () => canTakeValues(column, cells),
  })
  expect(mapped?.mapTo).toBe(mapTo)
})

// Nothing but midnights means days that were taken for times, so a time column refuses them. One
// "08:30" among them shows that the cells do hold times, and then midnight is one too. The dates
// are possible if the month comes first, as there is no month 30.
test.each<[ImportTemplateColumn['type'], ImportCell[], boolean]>([
  ['time', [at('00:00'), null], false],
  ['time', [at('00:00'), at('08:30')], true],
  ['date', ['12/30/2026', '12/31/2026'], true],
])('a column of type %s can take %j: %s', (type, cells, expected) => {
  expect(canTakeValues({ name: 'any', type }, cells)).toBe(expected)
})

// "van" is one of the expected headers, so by its name the first column would do. `fits` refuses
// index 0, which leaves the target to the second.
test('of two columns for the same one that holds something else is left out', () => {
  const [from, start] = autoMapImportColumns({
    sourceColumns: ['Van', 'Begintijd'].map((label, index) => ({ index, label })),
    targetColumns: [target('start_time', 'Begintijd', 'van')],
    fits: (index) => index === 1,
  })
  expect([from?.mapTo, start?.mapTo]).toEqual([undefined, 'start_time'])
})

/**
 * The connection settings are empty, so no column takes its value from the header, and
 * `findEarlierMapping` counts each column with a `mapTo` as matched.
 */
const mapping = (columns: ImportMapping['columns'], defaultValues = {}): ImportMapping => ({
  templateKey: 'Shift',
  connectionKey: 'excel',
  connectionSettings: {},
  columns,
  defaultValues,
})

test('makes rows of what is mapped, and fills what stays absent with the fixed values', () => {
  // Two columns go to `expenses.component_2`, and the later one wins if it has something to say:
  // 7.5 replaces 10 in the first row, but the empty "Km" of the second leaves 12 in place. An
  // amount isn't joined as days and times are. "Weg" points to a field that the template doesn't
  // have and is dropped.
  const columns = [
    { index: 0, label: 'Datum', mapTo: 'date' },
    { index: 1, label: 'Aantal', mapTo: 'number_of_workers' },
    { index: 2, label: 'Reiskosten', mapTo: 'expenses.component_2' },
    { index: 3, label: 'Km', mapTo: 'expenses.component_2' },
    { index: 4, label: 'Weg', mapTo: 'gone' },
  ]
  // A dot in a name makes a nested object: both expenses end up in one `expenses`, also where one
  // comes from a cell and the other is a fixed value.
  const template: ImportTemplateColumn[] = [
    { name: 'date', type: 'date' },
    { name: 'number_of_workers', type: 'number', defaultValue: 1 },
    { name: 'expenses.component_2', type: 'number' },
    { name: 'expenses.component_3', type: 'number' },
  ]
  // The last row has one cell, which is not the same as empty cells: for the number of workers
  // there is no cell at index 1, so the column's default of 1 is used. Its date is there but
  // empty, and takes the fixed value instead.
  const source = [['07-03-2024', 2, 10, '7,5', 'x'], [null, 3, 12, null], [null]]
  const fixed = { date: '2024-06-10', 'expenses.component_3': 9 }
  expect(mapImportRows(source, mapping(columns, fixed), template)).toEqual([
    {
      _skip: false,
      row_number: 1,
      date: '2024-03-07',
      number_of_workers: 2,
      expenses: { component_2: 7.5, component_3: 9 },
    },
    {
      _skip: false,
      row_number: 2,
      date: '2024-06-10',
      number_of_workers: 3,
      expenses: { component_2: 12, component_3: 9 },
    },
    { _skip: false, row_number: 3, date: '2024-06-10', number_of_workers: 1, expenses: { component_3: 9 } },
  ])
})

test.each([
  [
    [0.5, 1, 5],
    [30, 60, 300],
  ],
  [
    [0.5, 5, 30],
    [30, 5, 30],
  ],
  [
    [5, 0],
    [5, 0],
  ],
  // as in "8.30 - 17.00", unless others show that these are parts of an hour
  [
    ['0.30', '1.15', 0.45, 1, 30],
    [30, 75, 45, 60, 30],
  ],
  [
    [0.3, 0.75],
    [18, 45],
  ],
  // what stands there as a time says nothing of the others
  [
    ['0:45', 0.3],
    [45, 30],
  ],
  [
    ['3 kwartier', '45 min'],
    [{ unread: '3 kwartier' }, 45],
  ],
  [
    ['0,30', '0,28'],
    [18, 17],
  ],
  // clocks count each minute
  [
    [28, 3, 31],
    [28, 3, 31],
  ],
  [
    [30, 1, 45, 76],
    [30, 60, 45, 76],
  ],
  // less than none would be paid as work
  [
    [-30, 30],
    [{ unread: '-30' }, 30],
  ],
])('the breaks %j are %j minutes', (cells, minutes) => {
  // The cells become one column of several rows. Put to `castImportValue` one by one, they would
  // lack what the others tell of the unit.
  const columns = [{ index: 0, label: 'Pauze', mapTo: 'minutes_breaktime' }]
  const rows = mapImportRows(
    cells.map((cell) => [cell]),
    mapping(columns),
    [breaktimeColumn],
  )
  expect(rows.map((row) => row.minutes_breaktime)).toEqual(minutes)
})

// Here too the neighbours decide. "8.25" may be a quarter past eight or 8:25, and beside "16.75",
// which is no time on a clock, it is left to the user; "17.00" is the same either way. In a column
// where all can be clock times, "9.25" is simply 09:25. The 15 beside 1700 may have lost its zeros
// and waits, but with an "8" in the column it is an hour, 15:00.
test.each<[ImportCell[], unknown[]]>([
  // days of a week that were taken for times
  [
    [at('00:00'), null],
    [{ unread: '07-03-2024' }, undefined],
  ],
  [
    [at('00:00'), at('08:30')],
    ['00:00', '08:30'],
  ],
  // hours with decimals
  [
    ['8.25', '16.75', '17.00'],
    [{ unread: '8.25' }, { unread: '16.75' }, '17:00'],
  ],
  [
    ['8.5', '17.30'],
    [{ unread: '8.5' }, '17:30'],
  ],
  [['8.50'], [{ unread: '8.50' }]],
  [
    ['8.30', '9.25', '17.50', '12.15', '12.45'],
    ['08:30', '09:25', '17:50', '12:15', '12:45'],
  ],
  [
    ['7.58', '8.02'],
    ['07:58', '08:02'],
  ],
  // of "0015" a sheet keeps 15
  [
    [1700, 15, 0],
    ['17:00', { unread: '15' }, '00:00'],
  ],
  [
    [1730, 15, '8'],
    ['17:30', '15:00', '08:00'],
  ],
])('the times %j are %j', (cells, times) => {
  const rows = mapImportRows(
    cells.map((cell) => [cell]),
    mapping([{ index: 0, label: 'Van', mapTo: 'start_time' }]),
    [{ name: 'start_time', type: 'time' }],
  )
  expect(rows.map(({ start_time }) => start_time)).toEqual(times)
})

test('of evenings that all end at midnight the end is a time', () => {
  // The end column holds nothing but a midnight, which by itself would be taken for a day.
  // `settleColumns` gathers the cells of both time columns first, and the 16:00 of the start is a
  // moment that settles it for the end as well.
  const columns = ['start_time', 'end_time'].map((mapTo, index) => ({ index, label: mapTo, mapTo }))
  const template = columns.map(({ mapTo }) => ({ name: mapTo, type: 'time' as const }))
  expect(mapImportRows([[at('16:00'), at('00:00')]], mapping(columns), template)).toMatchObject([
    { start_time: '16:00', end_time: '00:00' },
  ])
})

// The order of day and month is found per column: 26 can't be a month, so "5/2/2027" beside
// "4/26/2027" is the second of May. If the cells contradict each other, what doesn't fit with days
// first stays unread. Where the other reading makes a more likely series, the unread text shows
// both, and this goes before `castImportValue`, which would have accepted the cell. The last case
// has days that follow each other as they stand, so nothing is doubted.
test.each([
  [
    ['4/26/2027', '5/2/2027', null],
    ['2027-04-26', '2027-05-02', undefined],
  ],
  [
    ['4/26/2027', '26/4/2027'],
    [{ unread: '4/26/2027' }, '2027-04-26'],
  ],
  // one mistake says nothing of the others
  [
    ['04-26-2027', '01-05-2027', '02-05-2027'],
    [{ unread: '04-26-2027' }, '2027-05-01', '2027-05-02'],
  ],
  // work of one week, rather than of April and May
  [
    ['1/4/2027', '1/5/2027'],
    [{ unread: "1 apr. '27 ↔ 4 jan. '27" }, { unread: "1 mei '27 ↔ 5 jan. '27" }],
  ],
  // or what a spreadsheet makes of them where days come first
  [
    [new Date('2027-04-01'), new Date('2027-05-01')],
    [{ unread: "1 apr. '27 ↔ 4 jan. '27" }, { unread: "1 mei '27 ↔ 5 jan. '27" }],
  ],
  // and of '1/12/2027' and '1/13/2027'
  [
    [new Date('2027-12-01'), '1/13/2027'],
    [{ unread: "1 dec. '27 ↔ 12 jan. '27" }, '2027-01-13'],
  ],
  [
    [new Date('2027-01-04'), '5-1-2027', '13-1-2027'],
    ['2027-01-04', '2027-01-05', '2027-01-13'],
  ],
])('the dates %j are %j', (cells, days) => {
  const rows = mapImportRows(
    cells.map((cell) => [cell]),
    mapping([{ index: 0, label: 'Datum', mapTo: 'date' }]),
    [{ name: 'date', type: 'date' }],
  )
  expect(rows.map(({ date }) => date)).toEqual(days)
})

test.each([
  ['12/31/2027', '2027-12-01'],
  ['31/12/2027', '2027-01-12'],
])('beside an end on %s, 12/1/2027 is %s', (end, from) => {
  // The start has a single cell that fits both orders, so its own column tells nothing. The end
  // does tell, and as it is the one order known, `settleColumns` shares it: beside "12/31/2027"
  // the cell is the first of December, beside "31/12/2027" the twelfth of January.
  const columns = ['from', 'end'].map((name, index) => ({ index, label: name, mapTo: name }))
  const template = columns.map(({ mapTo }) => ({ name: mapTo, type: 'date' as const }))
  expect(mapImportRows([['12/1/2027', end]], mapping(columns), template)).toMatchObject([
    { from, end: '2027-12-31' },
  ])
})

test('of a day in two parts neither is imported as the whole', () => {
  const part = ['start_time', 'end_time', 'minutes_breaktime']
  const columns = [...part, ...part].map((mapTo, index) => ({ index, label: mapTo, mapTo }))
  const times = ['start_time', 'end_time'].map((name) => ({ name, type: 'time' as const }))
  // The three rows take the three ways through `mapImportRows`. Where both parts are filled and
  // differ, their texts are joined with " + ". An empty second part is skipped, so the first
  // stays. An empty first part gives way to the second, also for the break, whose empty cell has
  // already put null in the field.
  const source = [
    ['07:00', '11:00', 15, '17:00', '21:00', 30],
    ['07:00', '11:00', 15, null, null, null],
    [null, null, null, '17:00', '21:00', 30],
  ]
  expect(mapImportRows(source, mapping(columns), [...times, breaktimeColumn])).toMatchObject([
    {
      start_time: { unread: '07:00 + 17:00' },
      end_time: { unread: '11:00 + 21:00' },
      minutes_breaktime: { unread: '15 + 30' },
    },
    { start_time: '07:00', end_time: '11:00', minutes_breaktime: 15 },
    { start_time: '17:00', end_time: '21:00', minutes_breaktime: 30 },
  ])
})

test('a night is not of the day on which it ends', () => {
  const columns = [0, 1].map((index) => ({ index, label: 'Datum', mapTo: 'date' }))
  // Days are compared after they were read, not as they are written: "5-3-2027" and "05-03-2027"
  // are one day and give a plain date. The pair that differs is joined, with the days written out
  // again for the user.
  const source = [
    ['5-3-2027', '6-3-2027'],
    ['5-3-2027', '05-03-2027'],
  ]
  const rows = mapImportRows(source, mapping(columns), [{ name: 'date', type: 'date' }])
  expect(rows.map(({ date }) => date)).toEqual([{ unread: '05-03-2027 + 06-03-2027' }, '2027-03-05'])
})

test('a name in full means its only bearer, however it is written', () => {
  // Each option stands for one rule. "Jan Bos" is a title shared with somebody else, as its
  // `distinctions` tell, so it needs the full label. "Afdeling West" has none and is known by its
  // title alone. René and Rene are the same once accents are left out, so neither is chosen.
  const options = [
    { value: 1, label: 'Zoë de Vries', meta: {} },
    { value: 2, label: 'Jan Bos (Arnhem)', distinctions: ['Arnhem'], meta: { title: 'Jan Bos' } },
    { value: 3, label: 'Afdeling West (De Linde)', meta: { title: 'Afdeling West' } },
    { value: 4, label: 'René Kok' },
    { value: 5, label: 'Rene Kok' },
  ]
  const values = [
    ' zoe  DE vries',
    'Jan Bos',
    'Jan Bos (Arnhem)',
    'Afdeling West',
    'Rene Kok',
    'West',
    3,
    null,
  ]
  // Case, accents and extra spaces make no difference, but the key stays as the sheet wrote it,
  // since `castImportValue` looks it up by that text. "West" is part of a name and therefore no
  // match, and a name without a match is left out rather than set to null.
  expect(matchNames(values, { options })).toEqual({
    ' zoe  DE vries': 1,
    'Jan Bos (Arnhem)': 2,
    'Afdeling West': 3,
  })
  // For shifts a number may be the value of an option itself: 3 exists and 7 doesn't. Without that
  // resource the same 3 was left out above.
  expect(matchNames([3, 7], { options, resource: 'shifts' })).toEqual({ 3: 3 })
  // A surname put first is understood for people. Turning the words around doesn't help with Rene
  // Kok, who still has a namesake.
  const turned = ['Vries, Zoë de', 'Kok, Rene']
  expect(matchNames(turned, { options, resource: 'workers' })).toEqual({ 'Vries, Zoë de': 1 })
})

test('which of two namesakes is meant is asked for each sheet', () => {
  const options = [
    { value: 1, label: 'Frank Koster (Arnhem)', distinctions: ['Arnhem'] },
    { value: 2, label: 'Frank Koster (Zwolle)', distinctions: ['Zwolle'] },
    { value: 3, label: 'Anna Bos' },
  ]
  const column = {
    ...target('worker_id', 'Kandidaat'),
    type: 'modelId',
    resource: 'workers',
    options,
  } as const
  // "Frank Koster" and "F. Koster" are dropped, because the chosen options have `distinctions` and
  // the text has no digit or "@" to tell the two apart. A number and a mail address belong to one
  // person and stay. "Annie" stays since Anna has no namesake, and the null of "Totaal" since it
  // points to no option.
  const valueMap = {
    'Frank Koster': 1,
    'F. Koster': 2,
    1042: 1,
    'frank@koster.nl': 1,
    Annie: 3,
    Totaal: null,
  }
  const last = mapping([{ index: 0, label: 'Naam', mapTo: 'worker_id', valueMap }])
  const kept = { 1042: 1, 'frank@koster.nl': 1, Annie: 3, Totaal: null }
  expect(leaveNamedChoices(last, [column]).columns[0]?.valueMap).toEqual(kept)
})

// Two places share a label on purpose, and the choice is the first. "afd." is short for a word
// that starts so, and "Afdeling" is a whole word of the name, so both fit the second place too and
// are asked again. "kok z." would fit the second role in the same way, but other possible bearers
// are looked for among locations only.
test.each<[resource: SyncedResourceName, labels: string[], asked: string[], kept: string[]]>([
  ['locations', ['Afdeling West', 'Afdeling West', 'Keuken'], ['afd. West', 'Afdeling'], ['De Linde', '7']],
  ['roles', ['Kok', 'Kok zelfstandig'], [], ['kok z.']],
])('of %s called %j another client may mean another by %j', (resource, labels, asked, kept) => {
  const options = labels.map((label, index) => ({ value: index + 1, label }))
  const column = { ...target('choice', 'Keuze'), type: 'modelId', resource, options } as const
  const valueMap = Object.fromEntries([...asked, ...kept].map((name) => [name, 1]))
  const last = mapping([{ index: 0, label: 'Naam', mapTo: 'choice', valueMap }])
  const left = leaveNamedChoices(last, [column]).columns[0]?.valueMap
  // Both sides are sorted because an object lists keys that look like whole numbers first: "7"
  // would come before "De Linde" whatever the order in which they were added.
  expect(Object.keys(left ?? {}).sort()).toEqual(kept.sort())
})

test.each<[what: string, headers: string[], people: ImportCell[], isSame: boolean]>([
  ['the same client', ['Nr', 'Datum', 'Km'], [11, 12, 13, 14, 15], true],
  ['the same client, with another column', ['Km', 'Nr', 'Uren', 'Datum'], [11, 12, 13, 21, 22, 23], true],
  ['a client with other columns', ['Nr', 'Dag', 'Km'], [11, 12, 13, 14], false],
  ['a client with other people', ['Nr', 'Datum', 'Km'], [12, 13, 14, 21, 22, 23, 24, 25], false],
  ['a client with few people', ['Nr', 'Datum', 'Km'], [12, 13], false],
  ['a client with few people and a total', ['Nr', 'Datum', 'Km'], [12, 13, 'Totaal'], false],
])('what was chosen goes along to a sheet of the same client: %s', (_, headers, people, isSame) => {
  const templateColumns = [
    column('worker_id', { type: 'modelId', resource: 'workers' }),
    column('date', { type: 'date' }),
    column('km', { type: 'number' }),
    column('location_id', { type: 'modelId', resource: 'locations', isRequired: true }),
    column('comments'),
  ]
  // These are 7 earlier names, as "Totaal" counts on this side. A sheet needs at least 3 of them,
  // and half of the shorter list. With 11, 12, 13 and three others that is 3 of 6, just enough;
  // with 12, 13, 14 and five others it is 3 where 3.5 is needed. In a new sheet "Totaal" is left
  // out, as its choice is null, so 12 and 13 with a total are still 2 names.
  const valueMap = { 11: 1, 12: 2, 13: 3, 14: 4, 15: 5, 16: 6, Totaal: null }
  const names = ['worker_id', 'date', 'km']
  const columns = ['Nr', 'Datum', 'Km'].map((label, index) => ({ index, label, mapTo: names[index] }))
  const last = mapping([{ ...columns[0]!, valueMap }, ...columns.slice(1)], {
    location_id: 7,
    comments: 'Uren',
  })
  const sheet = {
    columns: headers.map((label, index) => ({ index, label, key: label, valueCount: 1 })),
    rows: people.map((person) => headers.map((label) => (label === 'Nr' ? person : null))),
  }
  // The empty mapping is the newest but must not win: without matched columns it can't have the
  // same ones, and for the nearest it scores 0 against those of `last`. That is also how the sheet
  // with "Dag" instead of "Datum" still gets its columns.
  const earlier = findEarlierMapping([mapping([]), last], sheet, templateColumns)
  expect(earlier?.columns.map(({ mapTo }) => mapTo)).toEqual(names)
  // At another client the numbers mean other people, so their choices go, and with them the fixed
  // location. A null stays, as "Totaal" is nobody at any client.
  expect(earlier?.columns[0]?.valueMap).toEqual(isSame ? valueMap : { Totaal: null })
  // nobody would ask for a remark
  expect(earlier?.defaultValues).toEqual({ ...(isSame && { location_id: 7 }), comments: 'Uren' })
})

test.each<[what: string, places: string[], people: string[] | undefined, isSame: boolean]>([
  ['the same people, whose names needed no choice', ['Keuken'], ['Anna Bos', 'Ravi Kok', 'Tim Vos'], true],
  ['other people', ['Keuken'], ['Anna Bos', 'Ilse Smit', 'Sam Bos'], false],
  ['no people, but the same places', ['Keuken', 'Bar', 'Zaal'], undefined, true],
  ['no people, and a place as others have it', ['Keuken'], undefined, false],
])(
  'in a form that all clients fill in, places are those of the same client only: %s',
  (_, places, people, isSame) => {
    const workers = ['Anna Bos', 'Ravi Kok', 'Tim Vos', 'Ilse Smit', 'Sam Bos']
    const templateColumns = [
      column('location_id', { type: 'modelId', resource: 'locations' }),
      column('worker_id', {
        ...{ type: 'modelId', resource: 'workers' },
        options: workers.map((label, index) => ({ value: index + 1, label })),
      }),
      column('role_id', { type: 'modelId', resource: 'roles', isRequired: true }),
    ]
    const names = people ? ['Afdeling', 'Naam'] : ['Afdeling']
    const mapped = mapping(
      [
        { index: 0, label: 'Afdeling', mapTo: 'location_id', valueMap: { Keuken: 7, Bar: 7, Zaal: 8 } },
        {
          index: 1,
          label: 'Naam',
          mapTo: 'worker_id',
          valueMap: { 'Anna Bos': 1, 'Ravi Kok': 2, 'Tim Vos': 3 },
        },
      ].slice(0, names.length),
      { role_id: 4 },
    )
    // The names must be listed from `mapped`, before choices are left out. Anna Bos and the others
    // match an option exactly, so `leaveNamedChoices` removes them, and without `clientNames` the
    // stored mapping would have no people left to compare a sheet with.
    const stored = {
      ...leaveNamedChoices(mapped, templateColumns),
      clientNames: listClientNames(mapped, templateColumns),
    }
    const sheet = {
      columns: names.map((label, index) => ({ index, label, key: label, valueCount: 1 })),
      rows: (people ?? places).map((name, index) => (people ? [places[index] ?? 'Keuken', name] : [name])),
    }
    const earlier = findEarlierMapping([stored], sheet, templateColumns)
    // The places survive if three names return, of people or, in a form without people, of the
    // places themselves. "Keuken" alone is one name and proves nothing.
    expect(earlier?.columns[0]?.valueMap).toEqual(isSame ? { Keuken: 7, Bar: 7, Zaal: 8 } : {})
    // The required role shows which way was taken. A form without people loses just its places and
    // keeps the role; with other people the nearest mapping is used, and that gives up required
    // fixed values too.
    expect(earlier?.defaultValues).toEqual(isSame || !people ? { role_id: 4 } : {})
  },
)

test.each<[what: string, mapTo: string, rows: ImportCell[][], isFound: boolean]>([
  [
    'with a few mistakes corrected',
    'worker_id',
    [
      ['Tim', '08:00'],
      ['Tim', '09:00'],
      ['Ana', '10:30'],
    ],
    true,
  ],
  [
    'of other people',
    'worker_id',
    [
      ['Tim', '08:00'],
      ['Zoë', '09:00'],
      ['Zoë', '10:00'],
    ],
    false,
  ],
  [
    'that names no people',
    'comments',
    [
      ['Tim', '08:00'],
      ['Tim', '09:00'],
      ['Ana', '10:00'],
    ],
    false,
  ],
])('what was chosen for a sheet is there when it comes back %s', (_, mapTo, rows, isFound) => {
  // There are no options here, so `leaveNamedChoices` finds no names to look up anew, and the
  // value map of a sheet that is found comes back whole.
  const templateColumns = [column('worker_id', { type: 'modelId', resource: 'workers' }), column('comments')]
  const former = {
    mapping: mapping([{ index: 0, label: 'Naam', mapTo, valueMap: { Tim: 1, Ana: 2 } }]),
    rows: [
      ['Tim', '08:00'],
      ['Tim', '09:00'],
      ['Ana', '10:00'],
    ],
  }
  // Rows count as the same when all their cells are. With one time corrected 2 of 3 are known,
  // more than half; with other people it is 1 of 3. The last case has all three rows, but its
  // names were mapped to `comments`, so there is no column of people to go by.
  const found = findCorrectedMapping([former], rows, templateColumns)
  expect(found?.columns[0]?.valueMap).toEqual(isFound ? { Tim: 1, Ana: 2 } : undefined)
})

test('where the work is, is asked for each sheet that names neither people nor places', () => {
  const templateColumns = [
    column('date', { type: 'date' }),
    column('location_id', { type: 'modelId', resource: 'locations', isRequired: true }),
    column('flow_id', { type: 'modelId', resource: 'flowConfigurations', isRequired: true }),
  ]
  // Both fixed values are required, yet one is kept. The sheet has the same columns and no people,
  // so it counts as the same form, which loses its places but not its flow.
  const last = mapping([{ index: 0, label: 'Datum', mapTo: 'date' }], { location_id: 7, flow_id: 2 })
  const sheet = { columns: [{ index: 0, label: 'Datum', key: '1', valueCount: 1 }], rows: [['4-1-2027']] }
  expect(findEarlierMapping([last], sheet, templateColumns)?.defaultValues).toEqual({ flow_id: 2 })
})

test('a fixed value takes the place of nothing that the sheet says', () => {
  const columns = [
    { index: 0, label: 'Van', mapTo: 'start_time' },
    { index: 1, label: 'Aantal', mapTo: 'number' },
    { index: 2, label: 'Rol', mapTo: 'role_id', valueMap: { null: null } },
  ]
  // No fixed value may replace what a cell says. "half acht" stays for the user to settle, and 0
  // is an amount, not an absence. The null of the role was chosen in the value map, so it holds in
  // both rows, while the empty cells of the second row are filled with 07:00 and 2.
  const template: ImportTemplateColumn[] = [
    { name: 'start_time', type: 'time' },
    { name: 'number', type: 'number' },
    { name: 'role_id', type: 'modelId' },
  ]
  const fixed = { start_time: '07:00', number: 2, role_id: 4 }
  const [first, second] = mapImportRows(
    [
      ['half acht', 0, null],
      [null, null, null],
    ],
    mapping(columns, fixed),
    template,
  )
  expect(first).toMatchObject({ start_time: { unread: 'half acht' }, number: 0, role_id: null })
  expect(second).toMatchObject({ start_time: '07:00', number: 2, role_id: null })
  // of a sheet with times an empty one is a day off
  const forOtherSheets = { ...mapping(columns, fixed), namesWithoutColumn: ['start_time', 'number'] }
  const [dayOff] = mapImportRows([[null, null, null]], forOtherSheets, template)
  expect(dayOff).toMatchObject({ start_time: undefined, number: null })
})

test('an earlier mapping goes with the headers, wherever they stand', () => {
  const earlier = [
    { index: 0, label: 'Van', mapTo: 'start_time' },
    { index: 1, label: 'Code', mapTo: 'comments' },
    { index: 2, label: 'Code', mapTo: 'role_id', valueMap: { 3: 4 } },
  ]
  // Headers are compared without regard to case and outer spaces. Of equal ones the first goes
  // with the first and the second with the second, so the two meanings of "Code" stay apart and
  // the third "Code" gets none. The result has the sheet's own index and label, in the sheet's
  // order.
  const sourceColumns = ['Datum', 'code', 'VAN ', 'Code', 'Code'].map((label, index) => ({ index, label }))
  expect(takeOverMappings(sourceColumns, earlier)).toEqual([
    { index: 1, label: 'code', mapTo: 'comments' },
    { index: 2, label: 'VAN ', mapTo: 'start_time' },
    { index: 3, label: 'Code', mapTo: 'role_id', valueMap: { 3: 4 } },
  ])
})

// A known header isn't enough. A midnight alone is a day, which the column can't take. "12:00"
// could be a start, but the sheet also has "Begintijd", the target's own label, so "Van" must mean
// something else there.
test.each<[what: string, Van: ImportCell, others: string[], mapTo: string[]]>([
  ['the same', '08:00', ['Pauze'], ['start_time']],
  ['a day', at('00:00'), ['Pauze'], []],
  ['the begin of the break', '12:00', ['Begintijd'], []],
])('below a header that an earlier import had stands %s', (_, cell, others, mapTo) => {
  const column = { ...target('start_time', 'Begintijd'), type: 'time' as const }
  const mappings = leaveOtherMeanings([{ index: 0, label: 'Van', mapTo: 'start_time' }], {
    sourceColumns: ['Van', ...others].map((label, index) => ({ index, label })),
    targetColumns: [column],
    // Index 0 is "Van", with the cell of the case; the other columns hold a proper time, so that
    // nothing but their headers matters.
    fits: (index) => canTakeValues(column, [index ? '08:00' : cell]),
  })
  expect(mappings.map((mapping) => mapping.mapTo)).toEqual(mapTo)
})

test.each([
  ['the columns moved', ['Dienst', 'Naam', '5 januari 2027'], [2]],
  ['the header is another day', ['Naam', '1er janvier 2027', 'Dienst'], [1]],
  ['another column took its place', ['Team', 'Naam', '12 januari 2027'], []],
  ['the sheet is of another client', ['Naam', 'Begintijd', 'Eindtijd'], []],
])('a header that is used as value goes with its column: %s', (_, labels, expected) => {
  // Both lists get their `mapTo` by position, so in a sheet whose columns moved the date header
  // carries another one. The expected "date" must thus come from the earlier mapping. The same
  // header is found wherever it stands; another day is accepted at the old place only, which is
  // why "12 januari 2027" at index 2 gives nothing.
  const [columns, sourceColumns] = [['Naam', '5 januari 2027', 'Dienst'], labels].map((list) =>
    list.map((label, index) => ({ index, label, mapTo: ['worker_id', 'date', 'shift_id'][index] })),
  )
  const templateColumns: ImportTemplateColumn[] = [{ name: 'date', type: 'date' }]
  const earlier = { connectionSettings: { useHeaderAsValueForColumns: [1] }, columns: columns! }
  expect(takeOverHeaderColumns(sourceColumns!, earlier, templateColumns)).toEqual(
    expected.map((index) => ({ index, label: labels[index], mapTo: 'date' })),
  )
})

test('lists the different values in order, an empty one last', () => {
  // A missing cell and null share the key "null", and the one met first is returned. The two
  // moments are different objects but have the same text, so one remains. Numbers are ordered by
  // size, 9 before 10, then come moments and texts, with capitals before small letters.
  const rows = [['b'], [null], [10], ['B'], [], [9], ['b'], [at('10:00')], [at('10:00')]]
  expect(distinctSourceValues(rows, 0)).toEqual([9, 10, at('10:00'), 'B', 'b', null])
})

test('is ready once every required column and every value of a choice is known', () => {
  const check = (valueMap?: Record<string, unknown>, defaultValues = {}) =>
    checkMapping({
      templateColumns: [
        column('date', { type: 'date', isRequired: true }),
        column('role_id', { type: 'modelId', isRequired: true }),
      ],
      mappings: [{ index: 0, label: 'Functie', mapTo: 'role_id', valueMap }],
      defaultValues,
      rows: [['Kok'], [3], [null], ['Kok'], ['constructor']],
    })

  // Of the five rows four values differ, with the empty one among them and "constructor" not taken
  // for known. Together with the two required columns that makes 6, of which just the matched role
  // is settled.
  expect(check()).toMatchObject({
    missingColumns: [{ name: 'date' }],
    valueMapColumns: [{ index: 0, label: 'role_id', mappedValueCount: 0, totalValueCount: 4 }],
    progress: { value: 1, max: 6 },
    isReady: false,
  })
  const date = { date: '2024-06-10' }
  // The empty cell needs a choice as well: without the key "null" the import isn't ready, and with
  // null as its choice it is, even for a required column. An empty text as fixed date counts as
  // none.
  expect(check({ Kok: 1, 3: 2, constructor: 4 }, date).isReady).toBe(false)
  expect(check({ Kok: 1, 3: 2, null: null, constructor: 4 }, date).isReady).toBe(true)
  expect(check({ Kok: 1, 3: 2, null: null, constructor: 4 }, { date: '' }).isReady).toBe(false)
})
