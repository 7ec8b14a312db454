import { deflateSync } from 'node:zlib'
import { pdfEncoding, writePdfText } from './pdfText'
import { readPng } from './png'

/** Something to put on a page, in points from its top left corner. */
export interface PdfStamp {
  page: number
  x: number
  y: number
  width: number
  height: number
  /** A text, or the data URL of a PNG. */
  value: string
}

/** Stands for the number of an object that is written later. */
type WriteObject = (content: string) => number

const writeStream = (fields: string, bytes: Buffer) =>
  `<< ${fields} /Length ${bytes.length} >>\nstream\n${bytes.toString('latin1')}\nendstream`

// in sizes of the letters; that of capitals
const letterWidth = 0.7
const lineHeight = 1.1

/** Gives the lines that a text takes in a box, and the size of their letters: what was typed stands there whole. */
function fitText(text: string, box: PdfStamp, size = 10): { lines: string[]; size: number } {
  const longest = Math.max(1, Math.floor(box.width / (size * letterWidth)))
  const lines = text.match(new RegExp(`\\S.{0,${longest - 1}}(?=\\s|$)|\\S{1,${longest}}`, 'g')) ?? []
  const fits = lines.length * size * lineHeight <= box.height
  return fits || size <= 4 ? { lines, size } : fitText(text, box, size - 1)
}

/** What is drawn in the stamp's box, and what that needs. */
function drawValue(stamp: PdfStamp, write: WriteObject): [drawing: string, needs: string] {
  const { height, value, width } = stamp
  const [, base64] = /^data:image\/png;base64,(.*)$/.exec(value) ?? []
  if (base64 === undefined) {
    const font = write(`<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding ${pdfEncoding} >>`)
    const { lines, size } = fitText(value, stamp)
    const first = (height + lines.length * size * lineHeight) / 2 - size * 0.9
    const drawn = lines.map((line) => `(${writePdfText(line)}) Tj T*`).join(' ')
    const text = `BT /F ${size} Tf ${(size * lineHeight).toFixed(1)} TL 0 ${first.toFixed(2)} Td ${drawn} ET`
    return [text, `/Font << /F ${font} 0 R >>`]
  }
  const picture = readPng(Buffer.from(base64, 'base64'))
  if (!picture) return ['', '']
  const size = `/Type /XObject /Subtype /Image /Width ${picture.width} /Height ${picture.height} /BitsPerComponent 8`
  const mask = write(
    writeStream(`${size} /ColorSpace /DeviceGray /Filter /FlateDecode`, deflateSync(picture.opacity)),
  )
  const image = write(
    writeStream(
      `${size} /ColorSpace /DeviceRGB /Filter /FlateDecode /SMask ${mask} 0 R`,
      deflateSync(picture.colors),
    ),
  )
  const scale = Math.min(width / picture.width, height / picture.height)
  const [shownWidth, shownHeight] = [picture.width * scale, picture.height * scale]
  // a PDF knows no exponents, as in 1e-15
  const [w, h, bottom] = [shownWidth, shownHeight, (height - shownHeight) / 2].map((size) => size.toFixed(2))
  const drawing = `q ${w} 0 0 ${h} 0 ${bottom} cm /I Do Q`
  return [drawing, `/XObject << /I ${image} 0 R >>`]
}

/** The numbers of the pages' objects; none when the file hides them in a compressed part. */
const findPages = (text: string): number[] =>
  [...(/\/Kids\s*\[([^\]]*)\]/.exec(text)?.[1]?.matchAll(/(\d+) \d+ R/g) ?? [])].map(([, id]) => Number(id))

function findObject(text: string, id: number): string | undefined {
  const start = text.lastIndexOf(`\n${id} 0 obj\n`)
  return start < 0 ? undefined : text.slice(text.indexOf('<<', start), text.indexOf('\nendobj', start))
}

/**
 * Puts stamps on a PDF, as an addition at its end that leaves the rest as it is. Only files whose page list is
 * plain text can take them, such as those that the platform draws up itself; others come back unchanged.
 */
export function stampPdf(pdf: Uint8Array, stamps: readonly PdfStamp[]): Uint8Array {
  const text = Buffer.from(pdf).toString('latin1')
  const size = Number([...text.matchAll(/\/Size (\d+)/g)].at(-1)?.[1])
  const root = /\/Root (\d+ \d+ R)/.exec(text)?.[1]
  const previous = [...text.matchAll(/startxref\s+(\d+)/g)].at(-1)?.[1]
  const pages = findPages(text)
  if (!size || !root || !previous || !pages.length) return pdf

  let added = '\n'
  const entries: string[] = []
  const put = (id: number, content: string) => {
    entries.push(`${id} 1\n${String(text.length + added.length).padStart(10, '0')} 00000 n \n`)
    added += `${id} 0 obj\n${content}\nendobj\n`
  }
  let nextId = size
  const write: WriteObject = (content) => {
    put(nextId, content)
    return nextId++
  }

  for (const [index, id] of pages.entries()) {
    const page = findObject(text, id)
    const ofPage = stamps.filter((stamp) => stamp.page === index)
    if (!page || !ofPage.length) continue
    const pageHeight = Number(/\/MediaBox\s*\[\s*\S+\s+\S+\s+\S+\s+([\d.]+)/.exec(page)?.[1] ?? 842)
    const annotations = ofPage.map((stamp) => {
      const { height, width, x, y } = stamp
      const [drawing, needs] = drawValue(stamp, write)
      const form = `/Type /XObject /Subtype /Form /BBox [0 0 ${width} ${height}] /Resources << ${needs} >>`
      const appearance = write(writeStream(form, Buffer.from(drawing, 'latin1')))
      const [bottom, top] = [pageHeight - y - height, pageHeight - y]
      // 4: it is printed too
      return `${write(
        `<< /Type /Annot /Subtype /Stamp /F 4 /Rect [${x} ${bottom} ${x + width} ${top}] /AP << /N ${appearance} 0 R >> >>`,
      )} 0 R`
    })
    const earlier = /\/Annots \[([^\]]*)\]/.exec(page)?.[1] ?? ''
    const list = `/Annots [${[earlier, ...annotations].join(' ').trim()}]`
    put(id, `${page.replace(/\/Annots \[[^\]]*\]/, '').replace(/>>\s*$/, '')}${list} >>`)
  }
  const table = text.length + added.length
  added += `xref\n${entries.join('')}trailer\n<< /Size ${nextId} /Root ${root} /Prev ${previous} >>\nstartxref\n${table}\n%%EOF\n`
  return Buffer.from(text + added, 'latin1')
}
