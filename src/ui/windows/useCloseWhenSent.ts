import { useCallback } from 'react'
import { hasWaitingForms, waitToClose } from '@/core/actions/waitingForms'
import { useHistory } from '@/core/router/context'
import { useIsShown } from '@/core/util/useIsShown'

/** Closes a window once what was submitted in it is on its way. */
export function useCloseWhenSent(close: () => void): () => void {
  const history = useHistory()
  const isShown = useIsShown()
  return useCallback(() => {
    if (!hasWaitingForms(history)) return close()
    void waitToClose(history).then(() => isShown.current && close())
  }, [close, history, isShown])
}
