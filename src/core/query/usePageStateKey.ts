import { useLocation } from '../router/context'
import { useTenant } from '../tenant/context'
import { parseQuery } from './queryText'

/** Where a page keeps something of its own, such as a table's sort order: apart for each saved view. */
export function usePageStateKey(scope: string): string {
  const { tenant } = useTenant()
  const { pathname, search } = useLocation()
  const {
    filter,
    'inspecteer-shift': inspectedShifts,
    document: openedDocument,
    ...params
  } = parseQuery(search)
  // a page without a view is the same one before and after a view was chosen
  const dropNoView = (name: string, value: unknown) => (name === 'view' && !value ? undefined : value)
  return `T${tenant.id}:${pathname}?${JSON.stringify(params, dropNoView)}:${scope}`
}
