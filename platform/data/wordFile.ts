/*
 * Builds a small Word document without a library: paragraphs become XML, and the three parts that
 * such a document needs are packed in an uncompressed zip archive. The archive is written in one
 * pass that keeps track of where each file starts, because the list at its end must point back to
 * those places.
 */
import { crc32 } from 'node:zlib'

interface ArchiveEntry {
  name: string
  content: Buffer
}

/** The fields that an entry has both before its content and in the list at the end. */
function describeEntry({ name, content }: ArchiveEntry): Buffer {
  // Bytes that aren't written stay zero, which among other things says that the content is stored
  // uncompressed.
  const fields = Buffer.alloc(26)
  fields.writeUInt16LE(20)
  // the first day that such an archive can name
  fields.writeUInt16LE(33, 8)
  fields.writeUInt32LE(crc32(content), 10)
  fields.writeUInt32LE(content.length, 14)
  // Size in the archive and real size are the same, as nothing is compressed.
  fields.writeUInt32LE(content.length, 18)
  // Counts characters, which equals the bytes only because names are written as latin1.
  fields.writeUInt16LE(name.length, 22)
  return fields
}

/** A zip archive of files as they are. */
function writeArchive(entries: readonly ArchiveEntry[]): Uint8Array {
  const files: Buffer[] = []
  const list: Buffer[] = []
  let offset = 0
  for (const entry of entries) {
    const name = Buffer.from(entry.name, 'latin1')
    const fields = describeEntry(entry)
    const file = Buffer.concat([Buffer.from('PK\x03\x04', 'latin1'), fields, name, entry.content])
    const place = Buffer.alloc(14)
    // Where this entry's file begins; it has to be read before offset moves on.
    place.writeUInt32LE(offset, 10)
    list.push(Buffer.from('PK\x01\x02\x14\x00', 'latin1'), fields, place, name)
    files.push(file)
    offset += file.length
  }
  const end = Buffer.alloc(18)
  end.writeUInt16LE(entries.length, 4)
  end.writeUInt16LE(entries.length, 6)
  end.writeUInt32LE(Buffer.concat(list).length, 8)
  // After the loop, offset is the length of all files together, so the place where the list
  // starts.
  end.writeUInt32LE(offset, 12)
  return Buffer.concat([...files, ...list, Buffer.from('PK\x05\x06', 'latin1'), end])
}

export const wordType = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'

const openXml = 'http://schemas.openxmlformats.org'

const contentTypes = `<Types xmlns="${openXml}/package/2006/content-types">
<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>
<Override PartName="/word/document.xml" ContentType="${wordType}.main+xml"/>
</Types>`

const relationships = `<Relationships xmlns="${openXml}/package/2006/relationships">
<Relationship Id="rId1" Type="${openXml}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/>
</Relationships>`

/**
 * The ampersand goes first; otherwise the one in "&lt;" would be escaped again.
 */
const escapeXml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** A word-processing document of plain paragraphs. */
export function writeWordFile(paragraphs: readonly string[]): Uint8Array {
  const body = paragraphs.map((text) => `<w:p><w:r><w:t>${escapeXml(text)}</w:t></w:r></w:p>`).join('')
  const document = `<w:document xmlns:w="${openXml}/wordprocessingml/2006/main"><w:body>${body}</w:body></w:document>`
  const files = {
    '[Content_Types].xml': contentTypes,
    '_rels/.rels': relationships,
    'word/document.xml': document,
  }
  return writeArchive(
    Object.entries(files).map(([name, text]) => ({
      name,
      content: Buffer.from(`<?xml version="1.0" encoding="UTF-8"?>\n${text}`),
    })),
  )
}
