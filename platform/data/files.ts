/*
 * Makes small PDF and PNG files byte by byte and stores them with their records. Lines of text are
 * turned into drawing commands, divided over pages and numbered as PDF objects; pictures come from
 * a function that is asked for each pixel. The add functions then insert the record and keep the
 * bytes under its id. Only compression, checksums and text encoding are left to others.
 */
import { crc32, deflateSync } from 'node:zlib'
import { chunk } from 'es-toolkit'
import type { FileRecord } from '@/domain/records/documents'
import type { Demo } from './demo'
import { pdfEncoding, writePdfText } from './pdfText'

/** A text, or one with an amount or the like in a column at its right. */
export type PdfLine = string | readonly [text: string, right: string]

/**
 * At 18 points a line, starting at 730, the last of 38 lines stands at 64, still clear of the
 * bottom edge.
 */
export const linesOnPage = 38
/**
 * Measured from the left margin of 56, so the column starts at 436 on the page.
 */
const rightColumn = 380

// in letters
const lineLength = 90
/**
 * Fewer than on a full line, so that the text ends before the column.
 */
const lengthBesideColumn = 68

/** The lines that a paragraph takes on a page. */
export const wrapText = (paragraph: string): string[] => paragraph.match(/.{1,90}(?:\s+|$)|\S+/g) ?? ['']

/** A text with a long name in it has narrower letters, and so stays in its place. */
function drawText(text: string, length: number): string {
  const drawn = `(${writePdfText(text)}) Tj`
  // A text of 120 letters where 90 fit is set at 75 percent width. The scale stays in force until
  // changed, hence the return to 100 for what follows.
  return text.length > length ? `${Math.floor((100 * length) / text.length)} Tz ${drawn} 100 Tz` : drawn
}

function drawLine(line: PdfLine): string {
  if (typeof line === 'string') return `${drawText(line, lineLength)} T*`
  const [text, right] = line
  // Moving to the column also moves the start of the line, so it has to be moved back before T*;
  // otherwise each next line would begin 380 further right.
  return `${drawText(text, lengthBesideColumn)} ${rightColumn} 0 Td (${writePdfText(right)}) Tj -${rightColumn} 0 Td T*`
}

/** Pages of A4 with a heading and lines of text below it. */
export function writePdf(heading: string, lines: readonly PdfLine[]): Uint8Array {
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding ${pdfEncoding} >>`
  // Without lines there is still one page, for the heading.
  const parts = lines.length ? chunk(lines, linesOnPage) : [[]]
  // Each page yields two objects, the page and its content. Objects 1 to 4 are the catalog, the
  // page list and the fonts, so the first page is 5 with content 6, the second 7 with content 8.
  // Fifty lines give two pages, of 38 and 12 lines.
  const pages = parts.flatMap((part, index) => {
    // Only the first page has the heading; the text starts at the same height on all.
    const title = index ? '' : `BT /F2 20 Tf 56 770 Td (${writePdfText(heading)}) Tj ET\n`
    const text = `${title}BT /F1 11 Tf 18 TL 56 730 Td ${part.map(drawLine).join(' ')} ET`
    return [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${6 + 2 * index} 0 R ` +
        '/Resources << /Font << /F1 3 0 R /F2 4 0 R >> >> >>',
      `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    ]
  })
  const pageNumbers = parts.map((_, index) => `${5 + 2 * index} 0 R`)
  // The position in this list sets an object's number, so the order must match the references
  // above.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${pageNumbers.join(' ')}] /Count ${parts.length} >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages,
  ]
  let body = '%PDF-1.4\n'
  const offsets = objects.map((object, index) => {
    // Counted in characters, which are bytes here because the file is written as latin1. Taken
    // before the object is added, as the table must point at its start.
    const offset = body.length
    body += `${index + 1} 0 obj\n${object}\nendobj\n`
    return offset
  })
  // An entry must be exactly 20 bytes long, which is why there is a space before the line break.
  const entries = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`).join('')
  // The free entry 0 counts too, hence one more than there are objects.
  return Buffer.from(
    `${body}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${entries}` +
      `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`,
    'latin1',
  )
}

/**
 * The length covers the data alone, the checksum the type and the data. The eight extra bytes are
 * for these two numbers.
 */
function pngChunk(type: string, data: Uint8Array): Buffer {
  const content = Buffer.concat([Buffer.from(type, 'latin1'), data])
  const chunk = Buffer.alloc(content.length + 8)
  chunk.writeUInt32BE(data.length)
  content.copy(chunk, 4)
  chunk.writeUInt32BE(crc32(content), content.length + 4)
  return chunk
}

/** A picture in greys: the function gives each pixel's lightness, from 0 to 255. */
function writePng(width: number, height: number, lightness: (x: number, y: number) => number): Uint8Array {
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width)
  header.writeUInt32BE(height, 4)
  // Eight bits per pixel. The bytes after it stay zero, which among others means greyscale.
  header[8] = 8
  // Each row begins with one extra byte, left at zero for "no filter"; that is why a pixel lies at
  // x + 1.
  const pixels = Buffer.alloc((width + 1) * height)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) pixels[y * (width + 1) + x + 1] = lightness(x, y)
  }
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    pngChunk('IHDR', header),
    pngChunk('IDAT', deflateSync(pixels)),
    pngChunk('IEND', new Uint8Array()),
  ])
}

export function addFile(
  { database, contents, random }: Demo,
  name: string,
  mimeType: string,
  content: Uint8Array,
): FileRecord {
  // Includes the dot, so the random path keeps the ending of the name.
  const extension = name.slice(name.lastIndexOf('.'))
  const file = database.insert('files', {
    name,
    size: content.length,
    mime_type: mimeType,
    path: `${random.key(20)}${extension}`,
  })
  // The record holds only the facts of the file; its bytes are found here by the same id.
  contents.set(file.id, content)
  return file
}

export const addPdf = (demo: Demo, name: string, heading: string, lines: readonly PdfLine[]): FileRecord =>
  addFile(demo, `${name}.pdf`, 'application/pdf', writePdf(heading, lines))

export const addPicture = (demo: Demo, name: string, picture: Uint8Array): FileRecord =>
  addFile(demo, `${name}.png`, 'image/png', picture)

/** A photo that stands for a scanned card: a frame with lines of text. */
export const drawCard = (): Uint8Array =>
  writePng(160, 100, (x, y) => {
    // The first match decides, from the outside in: surroundings, photo, then text. The text is
    // four bars of two pixels high, from y = 24, 36, 48 and 60.
    const inFrame = x > 6 && x < 154 && y > 6 && y < 94
    if (!inFrame) return 150
    if (x > 14 && x < 50 && y > 18 && y < 65) return 190
    return x > 60 && x < 140 && y % 12 < 2 && y > 18 && y < 70 ? 110 : 238
  })

/** A pen stroke, as a data URL. */
export function drawSignature(waves: number): string {
  const picture = writePng(120, 40, (x, y) => {
    // Swings at most 12 around the middle, so between 8 and 32 in a picture 40 high. More waves
    // give more swings, so a different number gives a different signature.
    const stroke = 20 + 12 * Math.sin((x / 120) * Math.PI * waves) * Math.cos(x / 25)
    return x > 7 && x < 113 && Math.abs(y - stroke) < 1.4 ? 20 : 255
  })
  return `data:image/png;base64,${Buffer.from(picture).toString('base64')}`
}
