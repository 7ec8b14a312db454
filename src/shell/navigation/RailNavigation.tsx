/*
 * Shows the rail and, over the page beside it, a panel with the sub-menu of one page. The key of
 * the open page is the only state: the mouse sets it by passing over an entry, the keyboard
 * through the button beside an entry, and a click when the page reached only leads on. Leaving
 * with the pointer or the focus, Escape and following other links clear it. Where the focus may be
 * inside the panel, it is handed back before the panel goes.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type FocusEvent, type KeyboardEvent, type MouseEvent, useRef } from 'react'
import { flushSync } from 'react-dom'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import type { PageDefinition } from '@/core/routes/definition'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { leavesTo } from '@/ui/layout/leaveAnimation'
import { listTabStops } from '@/ui/overlays/focusable'
import { radius, themeColor } from '@/ui/theme/styles'
import { navigationRailWidth } from './measures'
import { NavigationRail } from './NavigationRail'
import { NavigationRailItem } from './NavigationRailItem'
import { SubMenuButton } from './SubMenuButton'
import { SubNavigationMenu } from './SubNavigationMenu'
import { useOpenSubMenu } from './useOpenSubMenu'

const canOpen = ({ sub, customSubMenu }: PageDefinition) => Boolean(sub || customSubMenu)

/** The navigation beside the pages: the mouse opens sub-menus by passing over the rail. */
export function RailNavigation({ pages }: { pages: PageDefinition[] }) {
  const t = useBundleTranslator('main.navigation')
  const { top, bottom } = useSafeArea()
  const history = useHistory()
  const { openKey, hover, open, close } = useOpenSubMenu()
  const panel = useRef<HTMLDivElement>(null)
  const shownPages = pages.filter(({ hideFromMenu }) => !hideFromMenu)
  // The key may name a page without a sub-menu, such as one the mouse passes over; then nothing is
  // open.
  const openPage = shownPages.find((page) => page.key === openKey && canOpen(page))
  // also when the focus is in the page that the menu lies over
  useKeyboardShortcut('escape', close, { disabled: !openPage })

  function openForKeyboard(key: string) {
    // Renders at once: without it the panel of this page wouldn't exist yet when its entries are
    // looked up on the next line.
    flushSync(() => open(key))
    const [firstEntry = panel.current] = panel.current ? listTabStops(panel.current) : []
    firstEntry?.focus()
    // A panel with nothing but a title is hidden by its styles and can't take the focus; it is
    // closed again instead of staying open unseen.
    if (!panel.current?.contains(document.activeElement)) close()
  }

  /** The focus doesn't get lost with the menu that it is in. */
  function closeFrom(navigation: HTMLElement) {
    // Has to come before closing, while the panel still holds the focus and its button is still
    // marked as expanded.
    if (panel.current?.contains(document.activeElement)) {
      navigation.querySelector<HTMLElement>('[aria-expanded="true"]')?.focus()
    }
    close()
  }

  return (
    <Navigation
      aria-label={t('pages')}
      style={{ paddingTop: top, paddingBottom: bottom }}
      onPointerLeave={close}
      onClick={(event: MouseEvent<HTMLElement>) => {
        // a link of the app was followed, here and not in a new window
        if (!event.defaultPrevented) return
        const { pathname } = history.location
        // The path must match exactly: on a page below it the way on has been taken, and the menu
        // closes.
        const onward = shownPages.find(({ path, onlyLeadsOn }) => onlyLeadsOn && path === pathname)
        if (onward) open(onward.key)
        else closeFrom(event.currentTarget)
      }}
      onBlur={({ currentTarget, relatedTarget }: FocusEvent) => {
        // the page that opens takes the focus while the mouse is still in its menu
        const isInUse = openPage?.onlyLeadsOn && currentTarget.matches(':hover')
        // Without a related target the focus went to no other element, as when the window is left;
        // the menu then stays.
        if (relatedTarget && !currentTarget.contains(relatedTarget) && !isInUse) close()
      }}
      onKeyDown={(event: KeyboardEvent<HTMLElement>) => {
        // Inside the navigation Escape also returns the focus, which the shortcut above doesn't
        // do. With nothing open the key is left to others.
        if (event.key !== 'Escape' || !openPage) return
        event.stopPropagation()
        closeFrom(event.currentTarget)
      }}
    >
      <NavigationRail>
        {shownPages.map((page) => (
          <li key={page.key}>
            <NavigationRailItem item={page} onSelect={() => hover(page.key)} />
            {canOpen(page) && (
              <SubMenuButton
                page={page}
                isOpen={page === openPage}
                onOpen={() => openForKeyboard(page.key)}
              />
            )}
          </li>
        ))}
      </NavigationRail>
      {openPage && (
        <Panel ref={fadesOut}>
          <Scrolled key={openPage.key} ref={panel} tabIndex={-1}>
            <SubNavigationMenu route={openPage} />
          </Scrolled>
        </Panel>
      )}
    </Navigation>
  )
}

/**
 * Made once, outside the component: a ref function that is new in each render would be detached
 * and attached again by React each time.
 */
const fadesOut = leavesTo({ opacity: 0 }, 100)

const slideIn = keyframes`
  from {
    opacity: 0;
    transform: translateX(-30px);
  }
`

/**
 * The rail lies above the panel and has a background of its own, so the panel slides out from
 * behind it.
 */
const Navigation = styled.nav`
  position: relative;
  display: flex;
  height: 100%;

  > ul {
    position: relative;
    z-index: 1;
    background: ${themeColor('pageBackground')};
  }
`

/**
 * Positioned absolutely, it covers part of the page instead of pushing it aside.
 */
const Panel = styled.div`
  position: absolute;
  inset: 0 auto 0 ${navigationRailWidth}rem;
  display: flex;
  border-radius: 0 ${radius()} ${radius()} 0;
  background: ${themeColor('windowBackground')};
  box-shadow: 0.25rem 0 1rem rgb(0 0 0 / 12%);
  animation: ${slideIn} 150ms ease-out;

  /* some pages have a title and nothing more to tell */
  &:not(:has(.sub-menu > * + *)) {
    visibility: hidden;
  }
`

/**
 * Its key gives each page a new element, which starts scrolled to the top. The panel around it has
 * none, so it slides in only when it appears and not on a change of page.
 */
const Scrolled = styled.div`
  overflow: hidden auto;
  overscroll-behavior: contain;
  outline: none;
`
