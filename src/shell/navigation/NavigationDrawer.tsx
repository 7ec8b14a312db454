/*
 * Puts the menus in a modal drawer over the pages, with a blocker behind it that closes it on a
 * tap. The frame around it takes the open state, the closing function and the swipe from a hook
 * and passes the first two in here. The drawer stays mounted while closed, hidden and inert, so
 * that it can slide out; focus, way back and Escape are therefore switched by the open state and
 * not by mounting.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import type { PageDefinition } from '@/core/routes/definition'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { KeyLayerContext, useKeyLayer } from '@/ui/keyboard/keyLayers'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { useWindowSize } from '@/ui/layout/breakpoints'
import { useDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { useWayBack } from '@/ui/overlays/pageLeave'
import { contrastColor, ownProps, themeColor } from '@/ui/theme/styles'
import { useHeldFocus } from '@/ui/windows/useHeldFocus'
import { focusHeading } from '../routes/focusHeading'
import { findPageOfBar } from '../routes/ShownPage'
import { MainNavigation } from './MainNavigation'
import { drawerTransition } from './measures'
import { useDrawerSwipe } from './useDrawerSwipe'

/**
 * Part of the window that the drawer covers. Both the styles and the swipe reckon with it and with
 * the limit below, so that the swipe knows the drawn width.
 */
const drawerShare = 0.9
/** On a tablet the drawer is as wide as its menus need, in pixels. */
const widestDrawer = 440

interface DrawerState {
  isOpen: boolean
  close: () => void
}

/** The menus of a small screen, over the pages that they push aside. */
export const NavigationDrawer = ({ pages, isOpen, close }: DrawerState & { pages: PageDefinition[] }) => (
  <>
    <Blocker isOpen={isOpen} onClick={close} data-testid="drawer-blocker" />
    <Drawer isOpen={isOpen} close={close}>
      <MainNavigation pages={pages} />
    </Drawer>
  </>
)

/** The state of the drawer where there is one, and the swipe over the frame around it that closes it. */
export function useDrawer(hasDrawer: boolean) {
  const [isOpen, setIsOpen] = useDrawerIsOpen()
  const { width } = useWindowSize()
  const close = () => setIsOpen(false)
  // The same width as in the styles: 351px in a window of 390px, but 440px in one of 1000px, where
  // 90% would be 900px.
  const swipe = useDrawerSwipe(Math.min(width * drawerShare, widestDrawer), close)
  useEffect(() => {
    // Only the cleanup does something: when the drawer goes, its shared flag is reset, so it
    // doesn't stand open when the window gets small again.
    if (hasDrawer) return () => setIsOpen(false)
  }, [hasDrawer, setIsOpen])
  // The effect above runs after rendering; this already says closed in the render where the drawer
  // goes.
  return { isOpen: hasDrawer && isOpen, close, swipe }
}

function Drawer({ isOpen, close, children }: DrawerState & { children: ReactNode }) {
  const { t, word } = useI18n('main.navigation')
  const { top } = useSafeArea()
  // State and not a ref, as setting it renders again and hands the element to the hooks below.
  const [element, setElement] = useState<HTMLElement | null>(null)
  const openElement = isOpen ? element : null
  useReturnedFocus(openElement)
  useWayBack(isOpen ? close : undefined, openElement)
  const handleKeyDown = useHeldFocus(openElement)
  const layer = useKeyLayer(isOpen)
  useKeyboardShortcut('escape', close, { allowInInputs: true, layer, disabled: !isOpen })
  return (
    <KeyLayerContext value={layer}>
      <DrawerBox
        ref={setElement}
        isOpen={isOpen}
        inert={!isOpen}
        role="dialog"
        aria-modal
        aria-label={t('menu')}
        tabIndex={-1}
        onKeyDown={handleKeyDown}
      >
        {children}
        <CloseButton type="button" aria-label={word('close')} onClick={close} style={{ top }}>
          <IconGlyph icon="times-circle" />
        </CloseButton>
      </DrawerBox>
    </KeyLayerContext>
  )
}

/** Gives the focus back to what opened the drawer, or to the page that was chosen in it. */
function useReturnedFocus(openDrawer: HTMLElement | null) {
  const history = useHistory()
  // A layout effect comes before ordinary effects, so the opener is noted before one of those can
  // move the focus. The path is noted with it, to tell later whether a page was chosen.
  useLayoutEffect(() => {
    if (!openDrawer) return
    const opener = document.activeElement
    const { pathname } = history.location
    return () =>
      queueMicrotask(() => {
        const { activeElement } = document
        // The focus is moved only if nobody else has taken it since: it lies on the body, or still
        // in the closed drawer.
        const isFree = activeElement === document.body || openDrawer.contains(activeElement)
        if (!isFree) return
        // Opened and closed on the same path, the opener gets the focus; if the path has changed,
        // the new page's heading does. The opener also serves when no page is found.
        const page = history.location.pathname === pathname ? undefined : findPageOfBar()
        if (page) focusHeading(page)
        else if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
      })
  }, [openDrawer, history])
}

interface Opening {
  isOpen: boolean
}

/**
 * Follows --openness, which counts as 1 where it isn't set: at 0.5 the opacity is 0.35. Hidden
 * while closed, or it would catch the taps meant for the page.
 */
const Blocker = styled('div', ownProps())<Opening>`
  position: fixed;
  inset: 0;
  z-index: 10;
  background: ${themeColor('pageBackground')};
  opacity: ${({ isOpen }) => (isOpen ? 'calc(0.7 * var(--openness, 1))' : 0)};
  visibility: ${({ isOpen }) => (isOpen ? 'visible' : 'hidden')};
  touch-action: none;
  transition: ${drawerTransition};
  transition-property: opacity, visibility;
`

/**
 * While open, --openness shifts the box: 1 leaves it in place, 0.5 moves it left by half its
 * width. Closed, it goes 110% to the left, as scaling by 1.05 adds 2.5% of the width at the right
 * edge, which has to stay out of sight.
 */
const DrawerBox = styled('div', ownProps())<Opening>`
  position: fixed;
  inset: 0 auto 0 0;
  z-index: 11;
  width: min(${100 * drawerShare}%, ${widestDrawer}px);
  outline: none;
  background: linear-gradient(210deg, ${themeColor('brandBackground', '700')}, ${themeColor('brandBackground')} 60%);
  color: ${contrastColor('brandBackground')};
  box-shadow: ${({ isOpen }) => (isOpen ? '0 0 2rem rgb(0 0 0 / 25%)' : 'none')};
  transform: ${({ isOpen }) =>
    isOpen ? 'translateX(calc(100% * (var(--openness, 1) - 1)))' : 'translate(-110%, 20px) scale(1.05)'};
  visibility: ${({ isOpen }) => (isOpen ? 'visible' : 'hidden')};
  transition: ${drawerTransition};
  /* visible at once when it opens: only then it can take the focus */
  transition-property: ${({ isOpen }) => (isOpen ? 'transform' : 'transform, visibility')};

  &,
  * {
    touch-action: pan-y;
  }
`

/**
 * It follows the menus in the markup, so Tab reaches it after them although it is drawn at the
 * top.
 */
const CloseButton = styled.button`
  position: absolute;
  right: 0;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 3.5rem;
  height: 4.7rem;
  font-size: 1.5rem;
  opacity: 0.6;
  cursor: pointer;

  &:focus-visible {
    outline-color: currentColor;
    outline-offset: -6px;
    opacity: 1;
  }
`
