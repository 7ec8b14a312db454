import { createContext, useContext, useEffect, useEffectEvent } from 'react'
import { useHistory } from '@/core/router/context'
import { useIsHidden } from './Hideable'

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

/** Windows, and the menus and pickers that lie over the page or a window; the last one lies on top. */
const openLayers = ':is([aria-modal], [data-way-back]):not([inert])'

/**
 * A window, menu or sheet covers the page, and the way back leads out of it before it leaves what is below. A
 * sheet that is part of the page gives no layer; a layer that is no window says `data-way-back`.
 */
export function useWayBack(onBack: (() => void) | undefined, layer: Element | null = null): void {
  const history = useHistory()
  const isHidden = useIsHidden()
  const isOpen = !isHidden && onBack !== undefined
  const handleBack = useEffectEvent(() => onBack?.())
  useEffect(() => {
    if (!isOpen) return
    const isOnTop = () => ([...document.querySelectorAll(openLayers)].at(-1) ?? null) === layer
    return history.block((_, action) => (action === 'pop' && isOnTop() ? () => handleBack() : undefined))
  }, [history, layer, isOpen])
}
