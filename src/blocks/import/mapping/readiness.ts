import type { ImportColumnMapping, ImportSourceRow, ResolvedImportColumn } from '../importTypes'
import { cellText } from './cellText'
import { distinctSourceValues } from './distinctSourceValues'
import { needsValueMap } from './needsValueMap'

/** How far the values of a source column have been told what they stand for. */
interface ValueMapProgress {
  /** Of the source column. */
  index: number
  /** Of the template's column. */
  label: string
  mappedValueCount: number
  totalValueCount: number
}

export interface MappingReadiness {
  /** Required columns without a source column or a fixed value. */
  missingColumns: ResolvedImportColumn[]
  valueMapColumns: ValueMapProgress[]
  progress: { value: number; max: number }
  isReady: boolean
}

interface MappingToCheck {
  templateColumns: readonly ResolvedImportColumn[]
  mappings: readonly ImportColumnMapping[]
  defaultValues: Readonly<Record<string, unknown>>
  rows: readonly ImportSourceRow[]
}

const isFilled = (value: unknown) => value !== undefined && value !== null && value !== ''

/** What is still to be done before rows can be made. */
export function checkMapping(mapping: MappingToCheck): MappingReadiness {
  const { templateColumns, mappings, defaultValues, rows } = mapping
  const required = templateColumns.filter(({ isRequired }) => isRequired)
  const missingColumns = required.filter(
    ({ name }) => !mappings.some(({ mapTo }) => mapTo === name) && !isFilled(defaultValues[name]),
  )
  const valueMapColumns = mappings.flatMap(({ index, mapTo, valueMap = {} }) => {
    const column = templateColumns.find(({ name }) => name === mapTo)
    if (!column || !needsValueMap(column)) return []
    const values = distinctSourceValues(rows, index)
    const mapped = values.filter((value) => Object.hasOwn(valueMap, cellText(value)))
    return { index, label: column.label, mappedValueCount: mapped.length, totalValueCount: values.length }
  })
  const sum = (count: 'mappedValueCount' | 'totalValueCount') =>
    valueMapColumns.reduce((total, column) => total + column[count], 0)
  const progress = {
    value: required.length - missingColumns.length + sum('mappedValueCount'),
    max: required.length + sum('totalValueCount'),
  }
  return { missingColumns, valueMapColumns, progress, isReady: progress.value === progress.max }
}
