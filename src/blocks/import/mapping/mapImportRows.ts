import { isObject } from '@/core/util/isObject'
import type { ImportMapping, ImportRow, ImportSourceRow, ImportTemplateColumn } from '../importTypes'
import { castImportValue } from './castImportValue'

type Fields = Record<string, unknown>

/** The object that holds a field, and the field's name in it; what is missing on the way is made. */
function findPlace(row: Fields, name: string): [owner: Fields, key: string] {
  const dot = name.indexOf('.')
  if (dot === -1) return [row, name]
  const group = name.slice(0, dot)
  const found = row[group]
  const inner: Fields = isObject(found) ? found : {}
  row[group] = inner
  return findPlace(inner, name.slice(dot + 1))
}

/** The rows that an import makes of those of its source. */
export function mapImportRows(
  sourceRows: readonly ImportSourceRow[],
  { columns, defaultValues }: ImportMapping,
  templateColumns: readonly ImportTemplateColumn[],
): ImportRow[] {
  const byName = new Map(templateColumns.map((column) => [column.name, column]))
  const targets = columns.flatMap((mapping) => {
    const column = byName.get(mapping.mapTo ?? '')
    return column ? { mapping, column } : []
  })
  // a stored mapping may know columns that the template has no more
  const fixedValues = Object.entries(defaultValues).filter(([name]) => byName.has(name))

  return sourceRows.map((cells, position) => {
    const row: ImportRow = { _skip: false, row_number: position + 1 }
    for (const { mapping, column } of targets) {
      const [owner, key] = findPlace(row, column.name)
      const hasCell = mapping.index < cells.length
      owner[key] = hasCell ? castImportValue(cells[mapping.index], mapping, column) : column.defaultValue
    }
    for (const [name, value] of fixedValues) {
      const [owner, key] = findPlace(row, name)
      if (owner[key] === undefined) owner[key] = value
    }
    return row
  })
}
