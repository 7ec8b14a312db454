import { useCallback } from 'react'
import { useHistory } from '../router/context'

/** An action that goes back one entry. */
export function useGoBack(): () => void {
  const history = useHistory()
  return useCallback(() => history.go(-1), [history])
}
