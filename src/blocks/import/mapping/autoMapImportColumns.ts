import Fuse from 'fuse.js'
import type { ImportColumnMapping, ImportSourceColumn, ResolvedImportColumn } from '../importTypes'

type TargetColumn = Pick<ResolvedImportColumn, 'name' | 'label' | 'expectedHeaders'>

interface AutoMapInput {
  sourceColumns: readonly Pick<ImportSourceColumn, 'index' | 'label'>[]
  targetColumns: readonly TargetColumn[]
}

export const simplifyHeader = (header: string) => header.trim().toLowerCase()

/** "Kosten" says less than "Reiskosten", and "In" nothing of "Eindtijd". */
function isInsideWord(text: string, header: string): boolean {
  const place = header.indexOf(text)
  return place > 0 && /[\p{L}\d]/u.test(header.charAt(place - 1))
}

/** Proposes for each source column the template column that its header means, if any. */
export function autoMapImportColumns({ sourceColumns, targetColumns }: AutoMapInput): ImportColumnMapping[] {
  const headers = targetColumns.flatMap(({ name, label, expectedHeaders }) =>
    [label, ...expectedHeaders].map((header) => ({ name, header: simplifyHeader(header) })),
  )
  const search = new Fuse(headers, { keys: ['header'], threshold: 0.1, ignoreFieldNorm: true })
  const findSame = (label: string) => headers.find(({ header }) => header === simplifyHeader(label))?.name
  const named = new Set(sourceColumns.map(({ label }) => findSame(label)))

  /** "Datum" is the column of that name, also when "Datum tot" comes first; what is only like it is another one. */
  function findTarget(label: string): string | undefined {
    const wanted = simplifyHeader(label)
    const isAlike = ({ name, header }: (typeof headers)[number]) =>
      !named.has(name) && !isInsideWord(wanted, header)
    return findSame(label) ?? search.search(wanted).find(({ item }) => isAlike(item))?.item.name
  }

  return sourceColumns.map(({ index, label }) => ({
    index,
    label,
    mapTo: findTarget(label),
    autoMappedBy: 'fuzzy-match',
  }))
}
