/*
 * Feeds small sheets to createExcelSource and looks at what an import would see: the labels from
 * getColumns and the rows from rows(). Nearly all sheets go through createSource, which wraps
 * plain rows in a worksheet. Column letters, headers, row counts and repeated headers are handled
 * by createExcelSource itself; split times, joined names and places, added dates and skipped
 * titles come from clarifySheet, which it calls on creation. Rows are therefore compared whole in
 * most tests, since a reshaped sheet has to keep its header and its cells in step.
 */
import { expect, test, vi } from 'vitest'
import type { ExcelSourceSettings, ImportSourceRow } from '../importTypes'
import { createExcelSource, spreadsheetColumnLetters } from './createExcelSource'

/**
 * Comma-separated names under which a sheet may have an attribute, besides its own. They let
 * "Vestiging", "Opdrachtgever" and "Roepnaam" be recognised in the tests below.
 */
const otherNames: Record<string, string> = {
  client: 'opdrachtgever, bedrijf',
  first_name: 'roepnaam',
  location: 'vestiging',
  end_time: 'tot',
  start_time: 'van',
}
const texts = {
  locale: 'nl',
  column: 'Kolom',
  // Gives the name back untranslated, so a label such as "start_time" in an expectation belongs to
  // a column that was made or renamed, not to one read from the sheet.
  attribute: (name: string) => name,
  otherNames: (name: string) => otherNames[name] ?? name,
} as const

const createSource = (rows: ImportSourceRow[], settings: ExcelSourceSettings = {}) =>
  createExcelSource({ name: 'Blad1', lastRow: rows.length, rows }, settings, texts)

// There is no letter for zero, so the lengths change after 26 and 702: 702 is 26 × 26 + 26, "ZZ",
// and 703 needs a third letter.
test.each([
  [0, ''],
  [1, 'A'],
  [26, 'Z'],
  [27, 'AA'],
  [52, 'AZ'],
  [53, 'BA'],
  [702, 'ZZ'],
  [703, 'AAA'],
])('column %i has the letters "%s"', (number, letters) => {
  expect(spreadsheetColumnLetters(number)).toBe(letters)
})

// The header row is included in valueCount, hence 2 for "Naam" with one name below it. Column B is
// empty but stays, because later columns have values and indexes must keep matching the cells; the
// seventh column is cut off, as nothing follows it. The 0 below the empty sixth header counts as a
// value.
test('columns are called by their header, or else by their letters', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const source = createSource([
    ['Naam', null, 'Unnamed: 2', new Date('2026-03-29T00:00Z'), 2026, '', null],
    ['Zoë', null, null, null, null, 0],
  ])
  const columns = await source.getColumns()
  expect(columns.map(({ label, valueCount }) => [label, valueCount])).toEqual([
    ['Naam', 2],
    ['Kolom B', 0],
    ['Kolom C', 1],
    ['29 maart 2026', 1],
    ['Kolom E', 1],
    ['Kolom F', 1],
  ])
  expect(columns[1]).toMatchObject({ index: 1, key: '2' })
  expect(warn).toHaveBeenCalledExactlyOnceWith('Unknown label type:', 2026, 'number')
  // The header is counted here too, while rows() leaves it out.
  expect(await source.getRowCount()).toBe(2)
  expect([...source.rows()]).toEqual([['Zoë', null, null, null, null, 0]])
})

// Without the setting the second "Naam" row is ordinary work, which makes three rows. Column 1 is
// left out of the comparison with the header, so a row with another day still matches; the day
// then replaces whatever stands below it, both the "x" and the cell that Jan's row lacks.
test('a repeated header starts a block with values of its own', () => {
  const [monday, tuesday] = [new Date('2026-03-30T00:00Z'), new Date('2026-03-31T00:00Z')]
  const source = createSource([['Naam', monday], ['Zoë', 'x'], ['Naam', tuesday], ['Jan']])
  expect([...source.rows()]).toHaveLength(3)
  // No new source is needed: rows() takes the settings as they are when it is called.
  source.updateSettings({ hasRepeatingHeaderRows: true, useHeaderAsValueForColumns: [1] })
  expect([...source.rows()]).toEqual([
    ['Zoë', monday],
    ['Jan', tuesday],
  ])
})

// If the title were taken for the header, neither row with a day would match it as a repetition.
// The second of those rows also ends in an extra null, which must not stop it from matching.
test('a title above such blocks is no header', async () => {
  const [monday, tuesday] = [new Date('2026-03-30T00:00Z'), new Date('2026-03-31T00:00Z')]
  const names = ['Afdeling', 'Van', 'Tot']
  const work = [null, 'Terras', '16', '0.30u']
  const source = createSource(
    [['Rooster week 14'], [monday, ...names], work, work, [tuesday, ...names, null], work],
    { hasRepeatingHeaderRows: true, useHeaderAsValueForColumns: [0] },
  )
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(['30 maart 2026', ...names])
  expect([...source.rows()].map(([day]) => day)).toEqual([monday, monday, tuesday])

  // without names, work that is the same each day isn't taken for them
  const sameWork = [monday, tuesday].map((day) => [day, 'Bediening', 'Terras'])
  expect([...createSource([['Rooster week 14'], ...sameWork]).rows()]).toEqual(sameWork)
})

// One column of times becomes two, in the repeated header as well, or that row would no longer
// equal the first and would show up as a sixth row. "vrij" has no two halves and goes into both. A
// client is added to the place in brackets, trimmed, unless both are the same; a blank place gives
// way to the client, and without a client the place stands alone. The client's own cell keeps even
// its trailing space.
test('times and places say in their own cells what a sheet tells in others', async () => {
  const source = createExcelSource(
    {
      name: 'Diensten',
      lastRow: 5,
      rows: [
        ['Datum', 'Tijden', 'Locatie', 'Klant'],
        ['01-06', '08:30 - 17:00', 'West ', 'De Linde '],
        ['02-06', '22:00–07:00', 'West', 'Bos'],
        ['Datum', 'Tijden', 'Locatie', 'Klant'],
        ['03-06', 'vrij', 'Bos', 'Bos '],
        ['04-06', '08:00 - 09:00', ' ', 'Bos'],
        ['05-06', '15 - 23', 'Bos', null],
      ],
    },
    { hasRepeatingHeaderRows: true },
    { ...texts, attribute: (name) => ({ location: 'Locatie', client: 'Klant' })[name] ?? name },
  )
  const columns = await source.getColumns()
  expect(columns.map(({ label }) => label)).toEqual(['Datum', 'start_time', 'end_time', 'Locatie', 'Klant'])
  expect([...source.rows()]).toEqual([
    ['01-06', '08:30', '17:00', 'West (De Linde)', 'De Linde '],
    ['02-06', '22:00', '07:00', 'West (Bos)', 'Bos'],
    ['03-06', 'vrij', 'vrij', 'Bos', 'Bos '],
    ['04-06', '08:00', '09:00', 'Bos', 'Bos'],
    ['05-06', '15', '23', 'Bos', null],
  ])
})

// A single expected value means that the cell stays whole and no column is added: the dashes in
// "4-1" and in dates separate no times.
test.each([
  ['7:00 - 15:30', ['7:00', '15:30']],
  ['8u30 – 17u', ['8u30', '17u']],
  ['7.00 tot 15.30 uur', ['7.00', '15.30 uur']],
  ['7:00 bis 15:30 Uhr', ['7:00', '15:30 Uhr']],
  ['8:30 AM to 5 PM', ['8:30 AM', '5 PM']],
  ['4-1', ['4-1']],
  ['4-1-2027', ['4-1-2027']],
  ['2027-01-04 08:30', ['2027-01-04 08:30']],
])('the times in "%s" are %j', (cell, times) => {
  expect([...createSource([['Werktijd'], [cell]]).rows()]).toEqual([times])
})

// The sheet has "Tot" as its third header each time, and the third name listed is the label
// expected for it. Only beside "Begin" and "Einde" does it become "Totaal"; in the other two it
// keeps its name.
test.each([
  ['Begin', 'Einde', 'Totaal'],
  ['Van', 'Eind', 'Tot'],
  ['Begin', 'Pauze', 'Tot'],
])('beside %s and %s, "Tot" is %s', async (...names) => {
  const columns = await createSource([names.with(2, 'Tot'), ['7:00', '15:30', '8:00']]).getColumns()
  expect(columns.map(({ label }) => label)).toEqual(names)
})

// The range below "Pauze" would be split if it were the only one with times, but "Van" and "Tot"
// already give those of the work.
test('times beside those of the work are left as they are', () => {
  const row = ['7:00', '15:30', '12:00 - 12:30']
  expect([...createSource([['Van', 'Tot', 'Pauze'], row]).rows()]).toEqual([row])
})

// The values decide, not the header alone: "Van" may stand above a day or a place while the range
// is in the next column, or above the range itself. The row grows by one cell and the others stay
// as they were.
test.each<[ImportSourceRow, ImportSourceRow, ImportSourceRow]>([
  [
    ['Van', 'Werktijd'],
    [new Date('2027-01-04'), '7:00 - 15:30'],
    [new Date('2027-01-04'), '7:00', '15:30'],
  ],
  [
    ['Van', 'Werktijd'],
    ['Utrecht', '7:00 - 15:30'],
    ['Utrecht', '7:00', '15:30'],
  ],
  [
    ['Datum', 'Van'],
    ['4-1-2027', '7:00 - 15:30'],
    ['4-1-2027', '7:00', '15:30'],
  ],
])('below %j, %j holds the times of the work', (header, row, read) => {
  expect([...createSource([header, row]).rows()]).toEqual([read])
})

// When the work is given as moments, with a day and a clock in one cell, a date column is put
// before "Van". It is not added for days alone, for times alone, or where "Tot" is empty. Midnight
// at either end doesn't turn a moment into a mere day.
test.each<[what: string, row: ImportSourceRow, columns: string[]]>([
  ['a clock', ['Anna', '15-12-2026 22:30', '16-12-2026 07:15'], ['Naam', 'date', 'Van', 'Tot']],
  ['a clock', [46391, new Date('2026-12-15T22:30Z'), '07:15'], ['Naam', 'date', 'Van', 'Tot']],
  [
    'a clock until midnight',
    ['Anna', '15-12-2026 16:00', '16-12-2026 00:00'],
    ['Naam', 'date', 'Van', 'Tot'],
  ],
  ['a clock from midnight', ['Anna', '15-12-2026 00:00', '15-12-2026 08:00'], ['Naam', 'date', 'Van', 'Tot']],
  ['days beside a clock', ['15-12-2026', '16-12-2026 00:15', null], ['Naam', 'Van', 'Tot']],
  ['days beside a clock', ['2026-12-15 00:00:00', '2026-12-16 00:15:00', null], ['Naam', 'Van', 'Tot']],
  [
    'a clock beside the day of the request',
    ['1-12-2026', '15-12-2026 22:30', '16-12-2026 07:15'],
    ['Naam', 'date', 'Van', 'Tot'],
  ],
  ['days', ['Anna', '15-12-2026', '16-12-2026'], ['Naam', 'Van', 'Tot']],
  ['times', ['Anna', '22:30', '07:15'], ['Naam', 'Van', 'Tot']],
])('of %s, as in %j, the columns are %j', async (_, row, columns) => {
  const source = createSource([['Naam', 'Van', 'Tot'], row])
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(columns)
  const [name, ...moments] = row
  // The added cell repeats the one below "Van" in full, clock included, and the original pair
  // follows: Anna gets 15-12-2026 22:30 twice, then 16-12-2026 07:15.
  expect([...source.rows()]).toEqual([columns.includes('date') ? [name, moments[0], ...moments] : row])
})

// "In" and "Uit" are not among the names given for times, so the values have to show it. From
// 22:30 to 07:15 the next day is 8 hours and 45 minutes, which can be a shift; until the 18th it
// is 56 hours and 45 minutes, which is not taken for one.
test.each<[row: ImportSourceRow, columns: string[]]>([
  [
    ['Anna', '15-12-2026 22:30', '16-12-2026 07:15'],
    ['Naam', 'date', 'In', 'Uit'],
  ],
  // when it was sent and when it was approved
  [
    ['Anna', '15-12-2026 22:30', '18-12-2026 07:15'],
    ['Naam', 'In', 'Uit'],
  ],
])('a clock has names of its own for %j', async (row, columns) => {
  const source = createSource([['Naam', 'In', 'Uit'], row])
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(columns)
})

// Both rows above the names disappear, also "Versie", which has two cells like a small header.
// "22-6" in a column name is not read as a range, so that column isn't split.
test('a title above the names of the columns is no row, and places have their clients by other names too', async () => {
  const source = createSource([
    ['Rooster januari 2027'],
    ['Versie', 2],
    ['Dag', 'Vestiging', 'Opdrachtgever', 'Functie', 'Toeslag 22-6 uur', '125%'],
    ['4-1-2027', 'West', 'De Linde', 'Kok', null, 2],
  ])
  expect((await source.getColumns()).map(({ label }) => label)).toEqual([
    ...['Dag', 'Vestiging', 'Opdrachtgever', 'Functie', 'Toeslag 22-6 uur', '125%'],
  ])
  expect([...source.rows()]).toEqual([['4-1-2027', 'West (De Linde)', 'De Linde', 'Kok', null, 2]])
})

// What stands above the table has names of its own, such as "Naam" and "Periode", and can be as
// wide as the header. Choosing it would give the wrong labels and count the real header as work,
// which the number of rows would show.
test.each<[what: string, above: ImportSourceRow[], header: string[], first: ImportSourceRow]>([
  [
    'the month above a narrow table',
    [['Uren'], ['Maand', 'januari 2027']],
    ['Kandidaat', 'Dag', 'Uren'],
    ['Anna Vries', '4-1-2027', 8],
  ],
  [
    'who worked where',
    [['Urenbriefje'], ['Naam:', 'Anna Vries', 'Klant:', 'De Linde']],
    ['Datum', 'Van', 'Tot', 'Opmerking'],
    ['4-1-2027', '08:00', '17:00', null],
  ],
  [
    'the month beside who worked',
    [['Urenbriefje'], ['Naam', 'Anna Vries', 'Periode', 'week 12']],
    ['Datum', 'Van', 'Tot'],
    ['4-1-2027', '08:00', '17:00', 'ruilde met Bob'],
  ],
  [
    'a title, some of them with a colon',
    [['Urenbriefje']],
    ['Datum:', 'Van:', 'Tot:', 'Pauze'],
    ['4-1-2027', '08:00', '17:00', 30],
  ],
  [
    'a title, and a day off comes first',
    [['Uren']],
    ['Naam', 'Dag', 'Van', 'Tot', 'Toeslag 1'],
    ['Anna Vries', 'maandag', 'vrij', null, null],
  ],
])('the names of the columns are found below %s', async (_, above, header, first) => {
  const rows = [first, ['x', '5-1-2027', '08:00', '17:00', 1].slice(0, header.length)]
  const source = createSource([...above, header, ...rows])
  const names = (await source.getColumns()).map(({ label }) => label)
  // beside a table there may be remarks
  expect(names.slice(0, header.length)).toEqual(header)
  expect([...source.rows()]).toHaveLength(rows.length)
})

// Four rows without times stand against one with them, so the header can't be found by assuming
// that most work has a start and an end.
test('days off are no names of columns, also where there are more of them than days of work', async () => {
  const header = ['Naam', 'Dag', 'Van', 'Tot', 'Toeslag 1']
  const free = ['maandag', 'dinsdag', 'donderdag', 'vrijdag'].map((day) => ['Anna Vries', day, 'vrij'])
  const source = createSource([['Uren'], header, ...free, ['Anna Vries', 'zaterdag', '08:00', '17:00', 1]])
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(header)
  expect([...source.rows()]).toHaveLength(5)
})

// The first row is always consumed as the header, so a sheet that starts with work needs a row of
// names put before it. The last two cases are the opposite: hours as headings, and names with an
// example in them, look like work but must remain the header.
test.each<[what: string, rows: ImportSourceRow[], columns: string[], rowCount: number]>([
  [
    'work in every row',
    [
      ['4-1-2027', '08:00 - 17:00', 'Kok'],
      ['5-1-2027', '08:00 - 17:00', 'Kok'],
    ],
    ['Kolom A', 'start_time', 'end_time', 'Kolom D'],
    2,
  ],
  [
    'work in its only row',
    [[new Date('2027-01-04'), new Date('1899-12-30T08:00Z'), 'Kok']],
    ['Kolom A', 'Kolom B', 'Kolom C'],
    1,
  ],
  [
    'the hours of a day above who works in them',
    [
      ['4-1-2027', '08:00', '09:00'],
      ['Anna', 'x', null],
    ],
    ['4-1-2027', '08:00', '09:00'],
    1,
  ],
  [
    'names that show how to write a day and a time',
    [
      ['Datum (bv. 31-12-2026)', 'Begintijd (bv. 08:30)', 'Functie'],
      ['4-1-2027', '08:00', 'Kok'],
    ],
    ['Datum (bv. 31-12-2026)', 'Begintijd (bv. 08:30)', 'Functie'],
    1,
  ],
])('of a sheet with %s, no row is lost', async (_, rows, columns, rowCount) => {
  const source = createSource(rows)
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(columns)
  expect([...source.rows()]).toHaveLength(rowCount)
})

// The joined name takes the place of last_name, at index 2, and a missing prefix leaves no double
// space. A row with only a total gets null instead of an empty name. The repeated header changes
// along with the first, so three rows remain. A sheet that already has a worker column is left
// alone.
test('a name that is spread over columns is that of one person', async () => {
  const header = ['Roepnaam', 'last_name_prefix', 'last_name', 'Uren']
  const source = createSource([
    header,
    ['Anna', 'de', 'Vries', 8],
    header,
    ['Jan', null, 'Vries', 7],
    [null, null, null, 15],
  ])
  source.updateSettings({ hasRepeatingHeaderRows: true })
  expect((await source.getColumns())[2]?.label).toBe('worker')
  expect([...source.rows()].map((row) => row[2])).toEqual(['Anna de Vries', 'Jan Vries', null])
  // of the client, perhaps
  const contact = createSource([['worker', ...header]])
  expect((await contact.getColumns()).map(({ label }) => label)).toEqual(['worker', ...header])
})

// The first name is put in front unless the cell seems to have one: a similar form (Annie), the
// name after a comma, or an initial. More than one word is no sign of that, as "Van der Vries" and
// "García López" show.
test.each([
  ['Van der Vries', 'Anna Van der Vries'],
  ['Annie de Vries', 'Annie de Vries'],
  ['Vries, Anna', 'Vries, Anna'],
  ['A. Vries', 'A. Vries'],
  ['García López', 'Anna García López'],
])('"%s" beside "Anna" is %s', (cell, name) => {
  const source = createSource([
    ['last_name', 'first_name'],
    [cell, 'Anna'],
  ])
  expect([...source.rows()]).toEqual([[name, 'Anna']])
})

// The lower name wins, so "Week 10" gives way to "Begin" and "Eind", and the upper one fills what
// is empty or absent below. Both rows together count as one header, which leaves a single row of
// work.
test.each([
  ['two rows', [null, 'Begin', 'Eind']],
  ['both rows', ['Datum', 'Begin', 'Eind', 'Functie']],
])('names in merged cells stand in %s', async (_, below) => {
  const source = createSource([
    ['Datum', 'Week 10', null, 'Functie'],
    below,
    ['4-1-2027', '08:00', '17:00', 'Kok'],
  ])
  expect((await source.getColumns()).map(({ label }) => label)).toEqual(['Datum', 'Begin', 'Eind', 'Functie'])
  expect([...source.rows()]).toEqual([['4-1-2027', '08:00', '17:00', 'Kok']])
})

// Empty cells below "Van" and "Tot" make this row resemble the lower half of a double header;
// merging it would lose Anna's day off. "vrij" stands beyond the four names and has to be kept as
// well.
test('a first row without times is no second row of names', () => {
  const rows = [
    ['Anna Vries', 'ma 4 jan', null, null, 'vrij'],
    ['Jan Bos', 'di 5 jan', '08:00', '17:00', null],
  ]
  expect([...createSource([['Naam', 'Datum', 'Van', 'Tot'], ...rows]).rows()]).toEqual(rows)
})
