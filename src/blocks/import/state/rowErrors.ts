import { isObject } from '@/core/util/isObject'

const member = (value: unknown, key: string): unknown => (isObject(value) ? value[key] : undefined)

const noRow = -1

/** Which rows the platform refused, by `row_number`; what names no row stands under -1. */
export function readRowErrors(error: unknown): ReadonlyMap<number, unknown> {
  const errors = member(member(member(error, 'error') ?? error, 'meta'), 'errors')
  if (!Array.isArray(errors)) return new Map()
  return new Map(
    errors.map((entry: unknown) => {
      const row = Number.parseInt(String(member(member(member(entry, 'error'), 'meta'), 'row_number')), 10)
      return [Number.isNaN(row) ? noRow : row, entry]
    }),
  )
}
