import { useCallback } from 'react'
import { useHistory, useLocation } from '@/core/router/context'
import { toLocation } from '@/core/router/location'
import { isSamePath } from '../subnav/subPages'

/**
 * An action that goes to the page above the current one. Who came from there finds it as they left it, with its
 * filter and at the same place.
 */
export function useReturnTo(): (uri: string) => void {
  const history = useHistory()
  const { pathname } = useLocation()
  return useCallback(
    (uri) => {
      // a second tap comes too late
      if (history.location.pathname !== pathname) return
      const { previous } = history
      if (previous && isSamePath(previous.pathname, toLocation(uri, previous).pathname)) history.go(-1)
      else history.push(uri)
    },
    [history, pathname],
  )
}
