/*
 * Checks the export from table columns to file contents. One `sheet`, built from columns and rows
 * with awkward values, is written as a workbook and as CSV; the workbook is read back to see what
 * survives. Further tests cover the limits on names, text lengths and widths, and the rounding of
 * numbers.
 */
import { readXlsx } from 'hucre/xlsx'
import { expect, test } from 'vitest'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { TableColumn } from '@/shell/dataviews/columns'
import { excelNumberFormats, isExportColumn } from './exportColumn'
import { buildSheet, writeCell } from './sheet'
import { toWorkbook, writeSheet } from './writeSheet'

interface Row {
  date: string
  worker: { name: string; phone?: string; role?: TranslationValue }
  amount?: number
  hours: number
}

/**
 * The hours' accessor gives 0, so a 7.5 in the file proves that `formattedAccessor` goes first.
 * The last column has no header and must not appear.
 */
const columns: TableColumn<Row>[] = [
  { header: 'Datum', accessor: 'date', excelNumberFormat: excelNumberFormats.Date },
  { header: 'Kandidaat', accessor: 'worker.name' },
  { header: 'Telefoon', accessor: 'worker.phone' },
  { header: 'Bedrag exclusief btw (€)!', accessor: 'amount', excelNumberFormat: excelNumberFormats.Currency },
  { header: 'Uren', accessor: () => 0, formattedAccessor: ({ hours }) => hours },
  { header: 'Functie', accessor: 'worker.role' },
  { header: undefined, accessor: 'date' },
]

/**
 * Between them the rows hold formula-like names, a phone number with a plus, missing values, a
 * date that can't be parsed, a delimiter inside a text and a translated role.
 */
const rows: Row[] = [
  {
    date: '2026-03-05',
    worker: { name: '=HYPERLINK("https://x.example")', phone: '+31612345678' },
    hours: 7.5,
  },
  { date: '2026-10-25', worker: { name: '+1+cmd|x' }, amount: -1234.5, hours: 8 },
  {
    date: 'onbekend',
    worker: { name: 'Sanne; de Wit', role: { en: 'Cook', nl: 'Kok' } },
    amount: 0.1 + 0.2,
    hours: 0,
  },
]

const sheet = buildSheet(columns.filter(isExportColumn), rows, 'nl')

test('a workbook keeps dates, amounts and texts as they are', async () => {
  const { sheets } = await readXlsx(await writeSheet(sheet, 'xlsx', 'Diensten [week 1/2]'), {
    readStyles: true,
  })
  const [first] = sheets
  // Brackets and the slash each become a space, and the one left at the end is trimmed.
  expect(first?.name).toBe('Diensten  week 1 2')
  expect(first?.freezePane).toEqual({ rows: 1 })
  expect(first?.rows).toEqual([
    ['Datum', 'Kandidaat', 'Telefoon', 'Bedrag exclusief btw (€)!', 'Uren', 'Functie'],
    [new Date('2026-03-05T00:00Z'), '=HYPERLINK("https://x.example")', '+31612345678', null, 7.5, null],
    [new Date('2026-10-25T00:00Z'), '+1+cmd|x', null, -1234.5, 8, null],
    ['onbekend', 'Sanne; de Wit', null, 0.1 + 0.2, 0, 'Kok'],
  ])
  // The longest of header, written cells and the minimum of 10: the formula text has 31
  // characters, the amount's header 25, the phone number 12.
  expect(sheet.widths).toEqual([10, 31, 12, 25, 10, 10])
})

test('a title that is cut at an apostrophe names a worksheet that Excel opens', () => {
  const title = 'Diensten van Bakkerij Drie Oma'
  // The title has 30 characters, so the cut at 31 keeps the apostrophe and drops the s; trimming
  // then removes the apostrophe.
  expect(toWorkbook(sheet, `${title}'s`).sheets[0]?.name).toBe(title)
})

test('one endless text leaves the workbook within what Excel opens', async () => {
  // The odd sign goes before the cut, so the full 32,767 characters that remain are all x.
  const long = { ...sheet, rows: [[null, `\uFFFE${'x'.repeat(200_000)}`]], widths: [10, 200_000] }
  expect(toWorkbook(long).sheets[0]?.columns?.map(({ width }) => width)).toEqual([10, 255])
  const { sheets } = await readXlsx(await writeSheet(long, 'xlsx'))
  expect(sheets[0]?.rows[1]?.[1]).toBe('x'.repeat(32_767))
})

test('nothing in a CSV file runs as a formula, and its numbers have a comma', async () => {
  // Without `ignoreBOM` the decoder would swallow the mark at the start that the first line
  // expects.
  const text = new TextDecoder('utf-8', { ignoreBOM: true }).decode(await writeSheet(sheet, 'csv'))
  expect(text.split('\r\n')).toEqual([
    '\uFEFFDatum;Kandidaat;Telefoon;Bedrag exclusief btw (€)!;Uren;Functie',
    `05/03/2026;"'=HYPERLINK(""https://x.example"")";+31612345678;;7,5;`,
    "25/10/2026;'+1+cmd|x;;-1234,50;8;",
    'onbekend;"Sanne; de Wit";;0,30;0;Kok',
  ])
})

// Currency rounds to six decimals and pads to two, so the tiny rest of 0.1 + 0.2 - 0.3 becomes
// 0,00. Other numbers keep 15 significant digits.
test.each([
  // a minute's travel: 45 of them are 14.29
  [0.3175, excelNumberFormats.Currency, '0,3175'],
  [1.005, excelNumberFormats.Currency, '1,005'],
  [0.1 + 0.2 - 0.3, excelNumberFormats.Currency, '0,00'],
  [0.083333 + 1.083333, undefined, '1,166666'],
])('%d is written as it is, without the noise of a sum', (number, format, text) => {
  expect(writeCell(number, format)).toBe(text)
})
