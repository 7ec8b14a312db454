import { formatQuery, parseQuery } from '@/core/query/queryText'
import { isSelectionKey, type SelectionKey } from './selectionRules'

/** The selection in a fragment: empty without the parameter, undefined when it can't be read. */
export function readAddressSelection(hash: string, parameter: string): SelectionKey[] | undefined {
  const text = parseQuery(hash.slice(1))[parameter]
  if (text === undefined) return []
  try {
    const value: unknown = JSON.parse(String(text))
    return Array.isArray(value) && value.every(isSelectionKey) ? value : undefined
  } catch {
    return undefined
  }
}

/** The fragment with a selection in it; its other parameters stay. */
export const writeAddressSelection = (
  hash: string,
  parameter: string,
  selection: readonly SelectionKey[],
): string =>
  formatQuery({ ...parseQuery(hash.slice(1)), [parameter]: JSON.stringify(selection) }).replace('?', '#')
