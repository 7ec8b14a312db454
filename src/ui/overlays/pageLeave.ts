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

/** Windows that cover the rest of the app; the last one lies on top. */
const openWindows = '[aria-modal]:not([inert])'

/** With the menus and pickers that lie over the page or a window. */
const openLayers = `${openWindows}, [data-way-back]:not([inert])`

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
    history.guardFirstPage()
    return history.block((_, action, isOwnStep) => {
      // a menu that was opened while a form was being saved doesn't hold up the page
      const layers = [...document.querySelectorAll(isOwnStep ? openWindows : openLayers)]
      return action === 'pop' && (layers.at(-1) ?? null) === layer ? () => handleBack() : undefined
    })
  }, [history, layer, isOpen])
}
