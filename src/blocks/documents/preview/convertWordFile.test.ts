// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { convertWordFile } from './convertWordFile'

/**
 * Hoisted because vi.mock moves above the imports, and its factory would otherwise meet this
 * constant before it is set.
 */
const readWordFile = vi.hoisted(() => vi.fn())
vi.mock('./readWordFile', () => ({ readWordFile }))

// Pairs of what the reader gives and what must come out. The table gains a tbody because the HTML
// is parsed into a DOM and written out again.
test.each([
  ['<p onclick="steal()">Beste <b>Anna</b></p><script>steal()</script>', '<p>Beste <b>Anna</b></p>'],
  ['<img src="x" onerror="steal()">', '<img src="x">'],
  ['<a href="javascript:steal()">klik</a>', '<a target="_blank" rel="noopener noreferrer">klik</a>'],
  ['<a href="#noot">1</a>', '<a target="_blank" rel="noopener noreferrer">1</a>'],
  [
    '<table><tr><td colspan="2">1</td></tr></table>',
    '<table><tbody><tr><td colspan="2">1</td></tr></tbody></table>',
  ],
])('%s in a document can do no harm', async (value, html) => {
  readWordFile.mockResolvedValue(value)
  expect(await convertWordFile(new Blob())).toBe(html)
})
