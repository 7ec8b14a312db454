import { WorkbookError } from './workbookError'

const latin = new TextDecoder('latin1')

/** Names in a compound file are written in two bytes a letter. */
const widen = (text: string) => [...text].map((letter) => `${letter}\0`).join('')

const compoundFile = '\xD0\xCF\x11\xE0'
const zipFile = 'PK\x03\x04'
const otherText = /^\s*(<|%PDF|\{\\rtf)/

/** Tells by its content what a file is; throws when it is nothing that can be read. */
export function findWorkbookKind(bytes: Uint8Array, name: string): 'workbook' | 'text' {
  if (!bytes.length) throw new WorkbookError('empty')
  const start = latin.decode(bytes.subarray(0, 4096))
  if (start.startsWith(compoundFile)) {
    const content = latin.decode(bytes)
    if (content.includes(widen('EncryptedPackage'))) throw new WorkbookError('protected')
    throw new WorkbookError(
      /W\0o\0r\0k\0b\0o\0o\0k\0|B\0o\0o\0k\0/.test(content) ? 'old-format' : 'wrong-type',
    )
  }
  if (start.startsWith(zipFile)) {
    const content = latin.decode(bytes)
    if (content.includes('xl/workbook.bin')) throw new WorkbookError('old-format')
    if (!content.includes('xl/work')) throw new WorkbookError('wrong-type')
    return 'workbook'
  }
  if (/\.xls[xm]$/i.test(name)) throw new WorkbookError('damaged')
  const isWide = /^(\xFF\xFE|\xFE\xFF)/.test(start)
  if (otherText.test(start) || (start.includes('\0') && !isWide)) throw new WorkbookError('wrong-type')
  return 'text'
}
