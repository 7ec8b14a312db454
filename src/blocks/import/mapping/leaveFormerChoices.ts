import { omitBy } from 'es-toolkit'
import type { ImportMapping, ResolvedImportColumn } from '../importTypes'

/** An earlier mapping without the records that are no choice any more, archived or gone: they are asked for anew. */
export function leaveFormerChoices(
  mapping: ImportMapping,
  templateColumns: readonly ResolvedImportColumn[],
): ImportMapping {
  const isFormer = (choice: unknown, name: string | undefined) => {
    const column = templateColumns.find((one) => one.name === name)
    return Boolean(choice && column?.resource && !column.options.some(({ value }) => value === choice))
  }
  return {
    ...mapping,
    defaultValues: omitBy(mapping.defaultValues, isFormer),
    columns: mapping.columns.map(({ valueMap, ...column }) => ({
      ...column,
      valueMap: valueMap && omitBy(valueMap, (choice) => isFormer(choice, column.mapTo)),
    })),
  }
}
