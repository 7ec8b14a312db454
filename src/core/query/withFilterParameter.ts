import { type FilterQuery, filterFromObject, isFilterQuery } from '../filter/query'
import { compressFilter } from './compressedFilter'
import { formatQuery, parseQuery } from './queryText'

/** The address of a page with a filter in force there; the rest of its query stays. */
export function withFilterParameter(uri: string, filter: FilterQuery | Record<string, unknown>): string {
  const [path = '', search = ''] = uri.split('?')
  const text = compressFilter(isFilterQuery(filter) ? filter : filterFromObject(filter))
  return `${path}${formatQuery({ ...parseQuery(search), filter: text ?? null })}`
}
