/*
 * Runs readSheets on real files: workbooks are written on the spot with writeXlsx, text files come
 * from strings or bytes, and toFile wraps either in a File with a name. What is read is compared
 * as sheets with a name, the last row in use and the rows without blank ones; a file that can't be
 * read has to reject with a problem that tells why. Between those stand the rules for merged
 * cells, amounts in euros, separators and quotes.
 */
import { type Cell, writeXlsx } from 'hucre/xlsx'
import { expect, test, vi } from 'vitest'
import { readSheets } from './readSheets'

/**
 * A string is written as UTF-8; for another character set the bytes have to be passed.
 */
const toFile = (content: string | Uint8Array, name: string) =>
  new File([new Uint8Array(typeof content === 'string' ? new TextEncoder().encode(content) : content)], name)

// Seconds that fall just short are rounded, so 02:29:59.994 becomes 02:30. The blank second row is
// left out, yet lastRow still counts it: "Totaal" is in row 4, and the row of nulls below it
// doesn't count. Keys of cells are row and column from zero, so "2,2" is C3, whose result 0 must
// not be taken for empty.
test('a workbook gives the values of each sheet, of a formula its result', async () => {
  const bytes = await writeXlsx({
    sheets: [
      {
        name: 'Rooster',
        columns: [{ numFmt: 'dd-mm-yyyy hh:mm' }],
        rows: [
          ['Datum', 'Uren', 'Saldo'],
          [],
          [new Date('2026-03-29T02:29:59.994Z'), 7.5, null],
          [null, null, 'Totaal'],
          [null, null, null],
        ],
        cells: new Map([['2,2', { formula: 'B3-7.5', formulaResult: 0 }]]),
      },
      { name: 'Leeg', rows: [] },
    ],
  })
  expect(await readSheets(toFile(bytes, 'rooster.xlsx'))).toEqual([
    {
      name: 'Rooster',
      lastRow: 4,
      rows: [
        ['Datum', 'Uren', 'Saldo'],
        [new Date('2026-03-29T02:30Z'), 7.5, 0],
        [null, null, 'Totaal'],
      ],
    },
    { name: 'Leeg', lastRow: 0, rows: [[]] },
  ])
})

// The format has to hold for the column, so the 4 that alone is styled in euros stays a number. An
// amount turns into text with a decimal comma and no added zeros, 12.5 into "€ 12,5", and the
// result of a formula does so too.
test('a column that a workbook shows in euros says so in its cells; other numbers stay as they are', async () => {
  const rows = [
    ['Reiskosten', 'Km', 'Salaris'],
    [12.5, 30, null],
    [1000, 4, 7],
  ]
  const columns = [{ numFmt: '_ "€"\\ * #,##0.00_ ' }, {}, { numFmt: '[$€-413]\\ #,##0' }]
  // only its total is an amount
  const cells = new Map([
    ['2,1', { value: 4, style: { numFmt: '"€" 0' } }],
    ['1,2', { formula: 'A2*2', formulaResult: 25 }],
  ])
  const [sheet] = await readSheets(
    toFile(await writeXlsx({ sheets: [{ name: 'Uren', columns, rows, cells }] }), 'uren.xlsx'),
  )
  expect(sheet?.rows.slice(1)).toEqual([
    ['€ 12,5', 30, '€ 25'],
    ['€ 1000', 4, '€ 7'],
  ])
})

// The day covers rows 2 to 5, counted from zero. Row 4 has nothing of its own and is dropped even
// so, which leaves the day three times; "12 km" stays with the first of its two rows, since
// repeating it would double the distance.
test('a day that is merged over several rows holds for each of them; an amount is told once', async () => {
  const merge = (startCol: number, startRow: number, endRow: number) => ({
    ...{ startCol, endCol: startCol, startRow, endRow },
  })
  const rows = [
    ['Datum', 'Tijden', 'Km'],
    [null, 'Begin', null],
    ['4-1-2027', '08:00', '12 km'],
    [null, '17:00', null],
    [],
    [null, '23:00', null],
    [null, '07:00', 3],
  ]
  // the last one goes on far below the sheet
  const merges = [merge(0, 0, 1), merge(0, 2, 5), merge(2, 2, 3), merge(1, 6, 1e15)]
  const [sheet] = await readSheets(
    toFile(await writeXlsx({ sheets: [{ name: 'Rooster', rows, merges }] }), 'r.xlsx'),
  )
  expect(sheet?.rows.map(([day = null, , distance = null]) => [day, distance])).toEqual([
    ['Datum', 'Km'],
    ['Datum', null],
    ['4-1-2027', '12 km'],
    ['4-1-2027', null],
    ['4-1-2027', null],
    [null, 3],
  ])
})

/**
 * Day number 0 of a workbook falls on 1899-12-30, so a Date on that day stands for a time without
 * a day.
 */
const timeOnly = (time: string) => new Date(`1899-12-30T${time}Z`)

// One break over two shifts may be meant for each or for both together. The question mark makes
// the second cell text that can't pass for a settled number.
test.each([
  [30, '30?'],
  [timeOnly('00:30'), '00:30?'],
])('a break of %j that is merged over several shifts is asked for again', async (cell, asked) => {
  const rows = [
    ['Van', 'Tot', 'Pauze'],
    ['07:00', '15:00', cell],
    ['15:00', '23:00'],
  ]
  const merges = [{ startCol: 2, endCol: 2, startRow: 1, endRow: 2 }]
  const [sheet] = await readSheets(
    toFile(await writeXlsx({ sheets: [{ name: 'Rooster', rows, merges }] }), 'r.xlsx'),
  )
  expect(sheet?.rows[2]).toEqual(['15:00', '23:00', asked])
})

// The header names only the first column, so the values alone decide. A day or a time of the clock
// holds for both rows, while a duration or an amount would be doubled. The same kind of value can
// be either: 02:00 after 18:00 ends the shift, but 0:30 after those two is a break.
test.each([
  [['4.1.2027'], 2],
  [['08:30'], 2],
  [[timeOnly('08:30')], 2],
  [[timeOnly('00:30')], 1],
  [['0:30'], 1],
  [['€ 7,50'], 1],
  // the end of a night, and the break after it
  [[timeOnly('18:00'), timeOnly('02:00')], 2],
  [['18:00', '02:00'], 2],
  [['18:00', '02:00', '0:30'], 1],
])(
  'of %j in a row, the last in a cell that is merged over two rows, that counts %i times',
  async (cells, times) => {
    const column = cells.length
    const rows = [['Naam'], ['Anna', ...cells], ['Jan']]
    const merges = [{ startCol: column, endCol: column, startRow: 1, endRow: 2 }]
    const bytes = await writeXlsx({ sheets: [{ name: 'Rooster', rows, merges }] })
    const [sheet] = await readSheets(toFile(bytes, 'r.xlsx'))
    expect(sheet?.rows.filter((row) => row[column])).toHaveLength(times)
  },
)

/**
 * Starts with the byte order mark. Uint16Array uses the byte order of the machine, and the mark is
 * written in that same order, so the text can be decoded on either kind.
 */
const utf16 = (text: string) =>
  new Uint8Array(new Uint16Array([0xfeff, ...[...text].map((letter) => letter.charCodeAt(0))]).buffer)
/**
 * One byte a letter, so only codes up to 255 survive.
 */
const latin = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0))

// The separator can't be read off the first line, which may be a title, nor found by counting
// alone, since amounts and remarks contain commas and semicolons too. Values stay text, "7,5"
// included, an empty field is null and a line of only separators is dropped. The letter ë is byte
// EB in the Windows set and 91 in that of the Mac, whose lines here end in a lone \r.
test.each<[what: string, content: string | Uint8Array, rows: (string | null)[][]]>([
  [
    'semicolons, and commas in amounts',
    '\uFEFFNaam, achternaam;Uren\r\nZoë;7,5\r\n;\r\n',
    [
      ['Naam, achternaam', 'Uren'],
      ['Zoë', '7,5'],
    ],
  ],
  [
    'commas and quoted fields',
    'Naam,"Adres; plaats"\n"de ""Wit"", Jan","Laan 1\nUtrecht"',
    [
      ['Naam', 'Adres; plaats'],
      ['de "Wit", Jan', 'Laan 1\nUtrecht'],
    ],
  ],
  [
    'tabs',
    'Naam\tUren\nZoë\t7,5',
    [
      ['Naam', 'Uren'],
      ['Zoë', '7,5'],
    ],
  ],
  [
    'a line about its columns',
    'sep=|\r\nNaam|Uren\r\nZoë|7,5',
    [
      ['Naam', 'Uren'],
      ['Zoë', '7,5'],
    ],
  ],
  [
    'a title',
    'Rooster week 12\r\nNaam;Uren\r\nZoë;7,5',
    [['Rooster week 12'], ['Naam', 'Uren'], ['Zoë', '7,5']],
  ],
  [
    'a title that has a comma',
    'Rooster week 5, 2027\r\nNaam;Uren\r\nZoë;7,5',
    [['Rooster week 5, 2027'], ['Naam', 'Uren'], ['Zoë', '7,5']],
  ],
  [
    'commas, and semicolons in its texts',
    'Naam,Opmerking\nZoë,ziek; belt morgen',
    [
      ['Naam', 'Opmerking'],
      ['Zoë', 'ziek; belt morgen'],
    ],
  ],
  [
    'a title above commas',
    'Rooster week 12\nNaam,Uren,Opmerking\nZoë,8,ziek; belt morgen\nJan,7,',
    [
      ['Rooster week 12'],
      ['Naam', 'Uren', 'Opmerking'],
      ['Zoë', '8', 'ziek; belt morgen'],
      ['Jan', '7', null],
    ],
  ],
  [
    'a title above semicolons, and commas in all rows',
    'Rooster week 12\nNaam, voornaam;Uren;Loon\nWit, Jan;7,5;100,00',
    [['Rooster week 12'], ['Naam, voornaam', 'Uren', 'Loon'], ['Wit, Jan', '7,5', '100,00']],
  ],
  ['a single column', 'Naam\nWit, Jan', [['Naam'], ['Wit, Jan']]],
  [
    'the character set of Windows',
    latin('Naam;Loon\nZo\xEB;12'),
    [
      ['Naam', 'Loon'],
      ['Zoë', '12'],
    ],
  ],
  [
    'the character set of a Mac',
    latin('Naam;Loon\rZo\x91;12\r'),
    [
      ['Naam', 'Loon'],
      ['Zoë', '12'],
    ],
  ],
  [
    'two bytes a letter',
    utf16('Naam\tUren\nZoë\t8'),
    [
      ['Naam', 'Uren'],
      ['Zoë', '8'],
    ],
  ],
])('a text file with %s', async (_, content, rows) => {
  // The sheet is named after the file, without its extension.
  expect(await readSheets(toFile(content, 'Week 1.csv'))).toEqual([
    { name: 'Week 1', lastRow: rows.length, rows },
  ])
})

const workbook = await writeXlsx({ sheets: [{ name: 'Blad1', rows: [['Naam'], ['Zoë']] }] })
const emptyWorkbook = await writeXlsx({ sheets: [{ name: 'Blad1', rows: [] }] })
/**
 * A single round of hashing keeps the encryption quick; the password is never used to open the
 * file.
 */
const protectedWorkbook = await writeXlsx({
  sheets: [{ name: 'Blad1', rows: [['Naam']] }],
  encryption: { password: 'geheim', spinCount: 1 },
})
/**
 * Puts the formulas below "Pauze" from the second row on: the first in B2, the next in B3.
 */
const writeBreaks = (...formulas: Partial<Cell>[]) =>
  writeXlsx({
    sheets: [
      {
        name: 'Uren',
        rows: [['Naam', 'Pauze'], ['Zoë'], ['Jan']],
        cells: new Map(formulas.map((cell, index) => [`${index + 1},1`, cell])),
      },
    ],
  })
/**
 * The leading bytes mark a compound file, and "Workbook" in two bytes a letter is what
 * findWorkbookKind looks for to call it an old format; without that it would be a wrong type.
 */
const oldWorkbook = latin(`\xD0\xCF\x11\xE0\xA1\xB1\x1A\xE1${'\0'.repeat(500)}W\0o\0r\0k\0b\0o\0o\0k\0`)

// Name and content both matter: "onzin" would be plain text as a .csv, but under .xlsx it is a
// damaged workbook. The half file still begins like a zip, so its damage only shows on reading.
// Separators without any value make a file as empty as no bytes at all.
test.each<[problem: string, name: string, content: string | Uint8Array]>([
  ['empty', 'leeg.csv', ''],
  ['empty', 'leeg.csv', ';;\r\n\r\n'],
  ['empty', 'leeg.xlsx', emptyWorkbook],
  ['protected', 'geheim.xlsx', protectedWorkbook],
  ['old-format', 'oud.xls', oldWorkbook],
  ['damaged', 'half.xlsx', workbook.subarray(0, workbook.length / 2)],
  ['damaged', 'kapot.xlsx', 'onzin'],
  ['damaged', 'gaten.xlsx', workbook.map((byte, index) => (index > 400 && index < 900 ? 0 : byte))],
  ['uncalculated', 'export.xlsx', await writeBreaks({ formula: '15+15' }, { formula: '15*3' })],
  [
    'uncalculated',
    'gedeeld.xlsx',
    await writeBreaks(
      { formula: '15+15', formulaType: 'shared', formulaSharedIndex: 0, formulaRef: 'B2:B3' },
      { formula: '', formulaType: 'shared', formulaSharedIndex: 0 },
    ),
  ],
  ['wrong-type', 'brief.csv', '%PDF-1.7'],
  ['wrong-type', 'foto.csv', latin('\x89PNG\r\n\x1A\n\0\0\0\rIHDR')],
  ['wrong-type', 'brief.docx', latin('PK\x03\x04 word/document.xml')],
  ['too-long', 'lang.csv', 'Naam\n'.repeat(1_000_000)],
  ['too-wide', 'breed.csv', 'Naam;'.repeat(3000)],
])('says that a file is %s: %s', async (problem, name, content) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  await expect(readSheets(toFile(content, name))).rejects.toMatchObject({ problem })
})

// Formulas without results are refused only when the column has several and none is calculated. A
// single one may be a total, and one result among them shows that the file was calculated; the
// others are then read as null.
test('a workbook with a row of totals, or a formula that has a result, is read', async () => {
  const files = [[{ formula: '15+15' }], [{ formula: '15+15' }, { formula: '15*3', formulaResult: 45 }]]
  const breaks = files.map(async (formulas) => {
    const [sheet] = await readSheets(toFile(await writeBreaks(...formulas), 'uren.xlsx'))
    return sheet?.rows.map((row) => row[1] ?? null)
  })
  expect(await Promise.all(breaks)).toEqual([
    ['Pauze', null, null],
    ['Pauze', null, 45],
  ])
})

// The line reported is the one where the quote opens, and the "sep=" line counts, so both give 3.
// In the second text the quote before the 7 would close the field and swallow the start of Piet's
// row without a sign.
test.each([
  ['Naam;Uren\nJan;8\nPiet;"ziek\nZoë;7', 3],
  // the next quote would close it
  ['sep=;\r\nNaam;Uren\r\n"Jan;8\r\nPiet;"7"\r\n', 3],
])('a text file in which rows would vanish behind a quote is refused: %j', async (content, line) => {
  await expect(readSheets(toFile(content, 'r.csv'))).rejects.toMatchObject({ problem: 'open-quote', line })
})

// A quote only opens a field at its start, so the one after 6 is kept. Text behind a closing quote
// still belongs to the field, a doubled quote stands for one, and a field of just two quotes is
// empty.
test('other quotes in a text file are read as they stand', async () => {
  const [sheet] = await readSheets(toFile('Naam;Maat\n"Jan" Wit;6"\n"Laan ""1""\nUtrecht" ;""', 'r.csv'))
  expect(sheet?.rows.slice(1)).toEqual([
    ['Jan Wit', '6"'],
    ['Laan "1"\nUtrecht ', null],
  ])
})
