import Fuse from 'fuse.js'
import type { ImportColumnMapping, ImportSourceColumn, ResolvedImportColumn } from '../importTypes'

type TargetColumn = Pick<ResolvedImportColumn, 'name' | 'label' | 'expectedHeaders'> &
  Partial<Pick<ResolvedImportColumn, 'type'>>

export interface AutoMapInput {
  sourceColumns: readonly Pick<ImportSourceColumn, 'index' | 'label'>[]
  targetColumns: readonly TargetColumn[]
  /** Whether a column's cells say something that the template's column can take. */
  fits?: (index: number, name: string) => boolean
}

export const simplifyHeader = (header: string) => header.trim().toLowerCase()

/** The template column that has this header for a name. */
export const findNamed = (header: string, targetColumns: readonly TargetColumn[]): string | undefined =>
  targetColumns.find(({ label, expectedHeaders }) =>
    [label, ...expectedHeaders].some((name) => simplifyHeader(name) === simplifyHeader(header)),
  )?.name

/** "Kosten" says less than "Reiskosten", and "In" nothing of "Eindtijd". */
function isInsideWord(text: string, header: string): boolean {
  const place = header.indexOf(text)
  return place > 0 && /[\p{L}\d]/u.test(header.charAt(place - 1))
}

/** Proposes for each source column the template column that its header means, if any. */
export function autoMapImportColumns({
  sourceColumns,
  targetColumns,
  fits = () => true,
}: AutoMapInput): ImportColumnMapping[] {
  const headers = targetColumns.flatMap(({ name, type, label, expectedHeaders }) =>
    [label, ...expectedHeaders].map((header) => ({ name, type, header: simplifyHeader(header) })),
  )
  const search = new Fuse(headers, { keys: ['header'], threshold: 0.1, ignoreFieldNorm: true })
  const findSame = (label: string) => findNamed(label, targetColumns)
  const named = new Set(sourceColumns.map(({ label }) => findSame(label)))

  /** Where "Van" and "Tot" are days, and other columns of that name hold times, those are the times. */
  const isNamesake = (index: number, name: string) =>
    fits(index, name) ||
    !sourceColumns.some((other) => findSame(other.label) === name && fits(other.index, name))

  /**
   * "Datum" is the column of that name, also when "Datum tot" comes first; what is only like it is another one. Names
   * below "Worker" are no "Number of workers". But beside "Begin" and "Eind" there may be a "Tot" that counts the hours:
   * of such times someone has to choose.
   */
  function findTarget({ index, label }: AutoMapInput['sourceColumns'][number]): string | undefined {
    const wanted = simplifyHeader(label)
    const isAlike = ({ name, type, header }: (typeof headers)[number]) =>
      (!named.has(name) || (type === 'time' && wanted.length > 2 && header.startsWith(wanted))) &&
      !isInsideWord(wanted, header) &&
      fits(index, name)
    const same = findSame(label)
    if (same) return isNamesake(index, same) ? same : undefined
    return search.search(wanted).find(({ item }) => isAlike(item))?.item.name
  }

  return sourceColumns.map((column) => ({
    index: column.index,
    label: column.label,
    mapTo: findTarget(column),
    autoMappedBy: 'fuzzy-match',
  }))
}
