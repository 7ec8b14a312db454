import { parseDate, toApiDate } from '../dates/parse'
import { type EnumDefinition, isEnumDefinition, type KeyOf } from '../enums/registry'
import { type FilterQuery, isFilterQuery } from '../filter/query'
import { compressFilter, decompressFilter } from './compressedFilter'

interface ValueByCast {
  string: string
  /** Not-a-number when the text holds none, which counts as no value. */
  number: number
  boolean: boolean
  Date: Date
  Filter: FilterQuery
  array: string[]
  'array<string>': string[]
  'array<number>': number[]
}

/** How the text of a query parameter is read. */
export type QueryParamCast = keyof ValueByCast | EnumDefinition

/** What a cast gives; an enum's empty text is null: explicitly no value. */
export type QueryParamValue<Cast extends QueryParamCast> = Cast extends keyof ValueByCast
  ? ValueByCast[Cast]
  : Cast extends EnumDefinition
    ? KeyOf<Cast> | null
    : never

const splitList = (text: string | string[]) => (Array.isArray(text) ? text : text.split('+'))

// a "+" that a link holds as it is reads as a blank
const readNumbers = (text: string | string[]) =>
  (Array.isArray(text) ? text : text.split(/[+ ]/))
    .map(Number.parseFloat)
    .filter((value) => !Number.isNaN(value))

function readDate(text: string): Date | undefined {
  const date = parseDate(text)
  return Number.isNaN(date.getTime()) ? undefined : date
}

function readFilter(text: string): FilterQuery | undefined {
  const filter = decompressFilter(text)
  return isFilterQuery(filter) ? filter : undefined
}

function readEnumKey(text: string, { keys }: EnumDefinition): string | null | undefined {
  if (text === '') return null
  return keys.includes(text) ? text : undefined
}

/** Reads the raw value of a parameter; undefined when it counts as absent. */
export function readQueryValue(raw: string | string[], castAs: QueryParamCast): unknown {
  const text = Array.isArray(raw) ? (raw[0] ?? '') : raw
  if (isEnumDefinition(castAs)) return readEnumKey(text, castAs)
  switch (castAs) {
    case 'string':
      return text
    case 'number':
      return Number.parseFloat(text)
    case 'boolean':
      return ['true', '1', 'ja'].includes(text)
    case 'Date':
      return readDate(text)
    case 'Filter':
      return readFilter(text)
    case 'array':
    case 'array<string>':
      return splitList(raw)
    case 'array<number>':
      return readNumbers(raw)
  }
}

/** The text of a value in the address; undefined takes the parameter away. */
export function writeQueryValue(value: unknown, castAs: QueryParamCast): string | undefined {
  if (value === null || value === undefined) return ''
  if (isEnumDefinition(castAs)) return castAs.keys.find((key) => key === value)
  if (Array.isArray(value)) return value.join('+')
  if (typeof value === 'boolean') return value ? 'ja' : 'nee'
  if (value instanceof Date) return toApiDate(value)
  if (castAs === 'Filter' || typeof value === 'object') return compressFilter(value)
  return String(value)
}
