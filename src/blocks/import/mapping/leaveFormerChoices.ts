import { omitBy } from 'es-toolkit'
import type { ImportMapping, ResolvedImportColumn } from '../importTypes'

/** An earlier mapping without the choices that are none any more, such as an archived role: they are asked for anew. */
export function leaveFormerChoices(
  mapping: ImportMapping,
  templateColumns: readonly ResolvedImportColumn[],
): ImportMapping {
  const isFormer = (choice: unknown, name: string | undefined) =>
    templateColumns
      .find((column) => column.name === name)
      ?.formerOptions?.some(({ value }) => value === choice) ?? false
  return {
    ...mapping,
    defaultValues: omitBy(mapping.defaultValues, isFormer),
    columns: mapping.columns.map(({ valueMap, ...column }) => ({
      ...column,
      valueMap: valueMap && omitBy(valueMap, (choice) => isFormer(choice, column.mapTo)),
    })),
  }
}
