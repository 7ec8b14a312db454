import { useCallback } from 'react'
import { useHistory, useLocation } from '../router/context'
import { usePageRoute } from './pageRoute'
import { useRouteLookup } from './useRoute'

/**
 * An action that goes back one entry, or to the parent page when the app was opened at this one; it does nothing
 * any more once the user has left the page.
 */
export function useGoBack(): () => void {
  const history = useHistory()
  const { pathname } = useLocation()
  const lookUpRoute = useRouteLookup()
  const parentPath = (usePageRoute() && lookUpRoute('..').path) ?? '/'
  return useCallback(() => {
    if (history.location.pathname !== pathname) return
    if (history.canGoBack) history.go(-1)
    else history.push(parentPath)
  }, [history, pathname, parentPath])
}
