import { createContext, useContext, useEffect, useEffectEvent } from 'react'
import { useHistory } from '@/core/router/context'

/** Whether a component belongs to a page, and not to the app that stands around all pages. */
export const InPageContext = createContext(false)

/** Tells when the page around a component is left for another path. */
export function usePageLeave(onLeave: () => void): void {
  const history = useHistory()
  const isInPage = useContext(InPageContext)
  const handleLeave = useEffectEvent(onLeave)
  useEffect(() => {
    if (!isInPage) return
    const { pathname } = history.location
    return history.listen((location) => location.pathname !== pathname && handleLeave())
  }, [history, isInPage])
}
