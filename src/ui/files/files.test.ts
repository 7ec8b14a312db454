// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { isOldMicrosoftBrowser } from './fileEvents'
import { formatFileSize } from './fileSize'
import { fileIconForName, hasPreview, isImageFile, listAcceptEntries } from './fileTypes'
import { refuseFile } from './refuseFile'
import { fetchFile } from './storedFile'

// The address of a file that is checked below contains this number, as /tenant/1/.
beforeEach(() => setTenantUrlPrefix(1))

// There is no icon for webp, so a photo of that kind gets the general one; a bare "pdf" has no dot
// and therefore no extension.
test.each([
  ['Scan.PDF', 'file-pdf'],
  ['rooster.xlsx', 'file-excel'],
  ['photo.webp', 'file'],
  ['pdf', 'file'],
])('the icon of %s is %s', (name, icon) => expect(fileIconForName({ name })).toBe(icon))

test('a file is an image by its type, or else by its name', () => {
  // The name says image, but a type that is given decides alone.
  expect(isImageFile({ mime_type: 'application/pdf', name: 'scan.png' })).toBe(false)
  expect(isImageFile({ name: 'Scan.JPEG' })).toBe(true)
  expect(hasPreview({ mime_type: 'image/png', name: 'a.png' })).toBe(true)
  // Refused for its type, although the name ends in png.
  expect(hasPreview({ mime_type: 'image/svg+xml', name: 'a.png' })).toBe(false)
})

test('sizes are short', () => {
  // 348,160 is 340 times 1024 and stays without decimals; from MB on there can be one, which is
  // left out when it is zero, as in 3 GB.
  expect([0, 900, 348_160, 1_258_291, 3 * 1024 ** 3].map(formatFileSize)).toEqual([
    '0 B',
    '900 B',
    '340 kB',
    '1,2 MB',
    '3 GB',
  ])
})

/**
 * The content is one byte; the size is defined on the object itself, so that a large file can be
 * tested without making one.
 */
const makeFile = ([name, type = '', size = 10]: readonly [name: string, type?: string, size?: number]) => {
  const file = new File(['x'], name, { type })
  Object.defineProperty(file, 'size', { value: size })
  return file
}

/**
 * JSON.parse gives a value of type any, which lets a kind that FileType doesn't have past the type
 * checker.
 */
const ofNewerPlatform = JSON.parse('["PDF", "Presentation"]')

// The limit is 2 megabytes: 2,097,152 bytes pass and one more is too large. Files without a type
// are recognised by their ending, and "foto" without an ending by its type. One unknown kind in
// the list lets every file through, so the pptx is taken. IMG_1.HEIC counts as a photo by its name
// alone.
test.each<
  [
    file: Parameters<typeof makeFile>[0],
    kinds: Parameters<typeof refuseFile>[1]['allowedFileTypes'],
    refusal?: string,
  ]
>([
  [['cv.pdf', 'application/pdf'], ['PDF'] as const, undefined],
  [['CV.PDF'], ['PDF'] as const, undefined],
  [['foto', 'image/heic'], ['PDF', 'Image'] as const, undefined],
  [['virus.exe', 'application/x-msdownload'], ['PDF', 'Image'] as const, 'wrong-type'],
  [['virus.exe'], undefined, undefined],
  [['praatje.pptx'], ofNewerPlatform, undefined],
  [['scan.pdf', 'application/pdf', 0], ['PDF'] as const, 'empty'],
  [['cv.pdf', 'application/pdf', 2 * 1024 ** 2], ['PDF'] as const, undefined],
  [['cv.pdf', 'application/pdf', 2 * 1024 ** 2 + 1], ['PDF'] as const, 'too-large'],
  [['id.jpg', 'image/jpeg', 2 * 1024 ** 2 + 1], ['Image'] as const, 'too-large-photo'],
  [['IMG_1.HEIC', '', 2 * 1024 ** 2 + 1], undefined, 'too-large-photo'],
])('%j among %j is refused as %s', (file, allowedFileTypes, refusal) => {
  expect(refuseFile(makeFile(file), { allowedFileTypes, maxFileSize: 2 })).toBe(refusal)
})

test('the file picker offers the allowed kinds', () => {
  expect(listAcceptEntries(['PDF', 'Spreadsheet'])).toBe('application/pdf,.xlsx,.xls')
  // An empty list and a list with an unknown kind both leave the picker without a restriction.
  expect([[], ofNewerPlatform].map((types) => listAcceptEntries(types))).toEqual([undefined, undefined])
})

// Today's Edge calls itself "Edg/", which the pattern for "Edge/" doesn't match.
test('today’s browsers are not taken for those of long ago', () => {
  expect(isOldMicrosoftBrowser('Mozilla/5.0 (Windows NT 10.0; Trident/7.0; rv:11.0)')).toBe(true)
  expect(isOldMicrosoftBrowser('Mozilla/5.0 Chrome/140.0 Safari/537.36 Edg/140.0')).toBe(false)
})

// What follows the semicolon is dropped before the type is compared. HTML and SVG can hold
// scripts, so they become a type that a browser saves.
test.each([
  ['application/pdf', 'application/pdf'],
  ['image/png; charset=binary', 'image/png'],
  ['text/html', 'application/octet-stream'],
  ['image/svg+xml', 'application/octet-stream'],
])('content of the type %s opens as %s', async (sent, type) => {
  const fetched = vi.spyOn(globalThis, 'fetch').mockResolvedValue(
    new Response('<script>', {
      headers: { 'Content-Type': sent, 'Content-Disposition': `inline; filename*=UTF-8''caf%C3%A9.x` },
    }),
  )
  // The client is shared by the tests in this file, so the handler is taken off again with stop
  // once the file is read.
  const stop = httpClient.addRequestHandler(({ headers }) => headers.set('Authorization', 'Bearer geheim'))
  const { content, name } = await fetchFile({ id: 5, path: 'a b/c?d.pdf' })
  stop()
  expect([content.type, name]).toEqual([type, 'café.x'])
  // The path is encoded piece by piece between its slashes: the slash stays, while the space
  // becomes %20 and the question mark %3F, which would else begin a query.
  const [address, request] = fetched.mock.lastCall!
  expect(address).toMatch(/\/tenant\/1\/files\/a%20b\/c%3Fd\.pdf$/)
  expect(new Headers(request?.headers).get('Authorization')).toBe('Bearer geheim')
})

// A quoted name may contain a semicolon, and its percent sign is not decoded. Where both forms are
// sent, the encoded one wins, since the plain one has lost its é.
test.each([
  ['attachment; filename=uren.pdf', 'uren.pdf'],
  ['inline; filename="uren; 50% juni.pdf"', 'uren; 50% juni.pdf'],
  [`attachment; filename="cv Jos_.pdf"; filename*=utf-8''cv%20Jos%C3%A9.pdf`, 'cv José.pdf'],
])('a file that comes with %s keeps its name', async (said, expected) => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(
    async () => new Response('x', { headers: { 'Content-Disposition': said } }),
  )
  expect((await fetchFile(5)).name).toBe(expected)
})

// Without a Content-Disposition the record is asked for the name. When no record is found either,
// the name is made up from the type, which gives the ending .pdf.
test.each([
  ['application/xml', [{ type: 'files', id: 5, attributes: { name: 'betalingen.xml' } }], 'betalingen.xml'],
  ['application/pdf', [], 'bestand.pdf'],
])(
  'a file of the type %s whose name doesn’t come along is named by its record, or by its kind',
  async (sent, data, expected) => {
    // The search for the record and the content both go through fetch, so the address decides
    // which answer is given.
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (address) =>
      String(address).includes('/resources/files?')
        ? new Response(JSON.stringify({ data }))
        : new Response('x', { headers: { 'Content-Type': sent } }),
    )
    expect((await fetchFile(5)).name).toBe(expected)
  },
)
