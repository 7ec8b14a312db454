import { encodeIdRanges } from './paths'

/** A record's id, or the pattern of a route parameter. */
export type PathId = number | string

/** A ready id list, a route parameter's pattern, or the ids themselves. */
export type PathIds = string | readonly (number | string | { id: number })[]

export const toIdText = (ids: PathIds): string => (typeof ids === 'string' ? ids : encodeIdRanges(ids))
