/*
 * Runs names with accents, other alphabets and odd signs through the bank text and the PDF, which
 * keep different letters. One table feeds both tests, and the PDFs are read back with pdf.js, so
 * what counts is the text a reader can extract.
 */
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { expect, test } from 'vitest'
import { writePdf } from './data/files'
import { toBankText } from './sepaFile'

/**
 * The two columns may differ: "Wałęsa" loses both marks for the bank, but keeps its "ł" in the
 * PDF.
 */
const names: [name: string, forBank: string, inPdf: string][] = [
  ['Łukasz Wałęsa', 'Lukasz Walesa', 'Łukasz Wałesa'],
  ['Jürgen Weiß', 'Jurgen Weiss', 'Jürgen Weiß'],
  ['Ørsted & D’Angelo', "Orsted   D'Angelo", 'Ørsted & D’Angelo'],
  ['Юлія Шевченко', 'Yuliya Shevchenko', 'Yuliya Shevchenko'],
  ['Γιώργος Ψαρράς', 'Giorgos Psarras', 'Giorgos Psarras'],
  ['“€ 5” – 王', '5  -', '“€ 5” – ?'],
]

test.each(names)('%s can be read by a bank', (name, forBank) => {
  expect(toBankText(name, 70)).toBe(forBank)
})

test('names and signs can be read in a PDF', async () => {
  const data = new Uint8Array(
    writePdf(
      names[0]![0],
      names.map(([name]) => name),
    ),
  )
  const page = await (await getDocument({ data, verbosity: 0 }).promise).getPage(1)
  const { items } = await page.getTextContent()
  // Blank items are dropped, so only printed texts are compared, the title first.
  const texts = items.flatMap((item) => ('str' in item && item.str.trim() ? item.str : []))
  expect(texts).toEqual([names[0]![2], ...names.map(([, , inPdf]) => inPdf)])
})

test('a long name leaves the rest of its line on the page', async () => {
  const name = 'Wolfeschlegelsteinhausen'.repeat(5)
  const data = new Uint8Array(writePdf('', [`Kandidaat ${name}, geboren op 1 mei 1990`, [name, '€ 12,50']]))
  const page = await (await getDocument({ data, verbosity: 0 }).promise).getPage(1)
  const { items } = await page.getTextContent()
  // An item's x position plus its width is where it ends on the right.
  const ends = items.flatMap((item) =>
    'str' in item && item.str.trim() ? item.transform[4] + item.width : [],
  )
  expect(ends[0]).toBeLessThan(595)
  expect(ends[1]).toBeLessThan(56 + 380)
})
