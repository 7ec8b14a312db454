import { useCallback } from 'react'
import { useHistory, useLocation } from '../router/context'

/** An action that goes back one entry; it does nothing any more once the user has left the page. */
export function useGoBack(): () => void {
  const history = useHistory()
  const { pathname } = useLocation()
  return useCallback(() => {
    if (history.location.pathname === pathname) history.go(-1)
  }, [history, pathname])
}
