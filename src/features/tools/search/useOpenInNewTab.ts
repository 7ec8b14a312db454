import { useCallback } from 'react'
import { useHistory } from '@/core/router/context'
import { uniqueId } from '@/core/util/uniqueId'

/** Opens a path of the app in a new tab of the workspace. */
export function useOpenInNewTab(): (path: string) => void {
  const history = useHistory()
  return useCallback((path) => history.push(path, { tabId: uniqueId() }), [history])
}
