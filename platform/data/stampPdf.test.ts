/*
 * Checks stamping by reading the result back: pdf.js tells where the annotations stand, and the
 * raw text shows how an answer was broken into lines. A file that can't be stamped has to come
 * back untouched.
 */
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { expect, test } from 'vitest'
import { drawSignature, writePdf } from './files'
import { stampPdf } from './stampPdf'

const box = { page: 0, x: 50, y: 600, width: 160, height: 60 }

test('stamps of several parties stand in their places, also after each other', async () => {
  const first = stampPdf(writePdf('Contract', ['Tekst']), [{ ...box, value: drawSignature(3) }])
  // Stamps a file that already has a stamp, so the earlier annotation must survive the new page
  // object.
  const second = stampPdf(first, [
    { ...box, x: 300, value: 'Utrecht (NL)' },
    { ...box, y: 700, value: '10 juni' },
  ])
  const page = await (await getDocument({ data: new Uint8Array(second) }).promise).getPage(1)
  const annotations: { rect: number[] }[] = await page.getAnnotations()
  // PDF counts from the bottom: on a page 842 high, y 600 and height 60 give 842 - 660 = 182 up to
  // 242.
  expect(annotations.map(({ rect }) => rect)).toEqual([
    [50, 182, 210, 242],
    [300, 182, 460, 242],
    [50, 82, 210, 142],
  ])
})

test.each([
  'Utrecht (NL)',
  'Alphen aan den Rijn, gemeente Alphen aan den Rijn, Nederland',
  `${'woord '.repeat(30)}${'x'.repeat(70)}`,
])('a long answer stands whole in its field: %s', (value) => {
  const width = 200
  const text = Buffer.from(stampPdf(writePdf('', []), [{ ...box, width, height: 22, value }])).toString(
    'latin1',
  )
  // Searches from the first end-of-file mark, so only in what stamping added.
  const [, size = '', drawn = ''] = /BT \/F (\d+) Tf (.*) ET/.exec(text.slice(text.indexOf('%%EOF'))) ?? []
  const lines = [...drawn.matchAll(/\((.*?)(?<!\\)\) Tj/g)].map(([, line = '']) => line.replaceAll('\\', ''))
  // Spaces are left out, as those at line breaks aren't drawn.
  expect(lines.join('').replaceAll(' ', '')).toBe(value.replaceAll(' ', ''))
  expect(Math.max(...lines.map(({ length }) => length)) * Number(size) * 0.55).toBeLessThan(width)
  expect(lines.length * Number(size)).toBeLessThanOrEqual(22)
})

test('a file of another kind stays as it is', () => {
  const pdf = Buffer.from('%PDF-1.7 compressed')
  expect(stampPdf(pdf, [{ ...box, value: 'x' }])).toBe(pdf)
})
