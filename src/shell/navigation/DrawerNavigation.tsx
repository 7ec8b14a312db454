/*
 * Lays out a phone's drawer as one column: who is signed in, then the rail with a sub-menu beside
 * it, then the session actions. The address decides which sub-menu shows, so no choice is kept
 * here: a tapped rail entry leads to its page, the new path picks the active page, and the change
 * of its key moves the focus into the new sub-menu. Whether the drawer is open is a shared flag,
 * which a tap on the rail sets anew each time.
 */
import styled from '@emotion/styled'
import { useRef } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocation } from '@/core/router/context'
import type { PageDefinition } from '@/core/routes/definition'
import { useChange } from '@/core/util/useChange'
import { veryLowMedia } from '@/ui/layout/breakpoints'
import { useDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { usePageTitle } from '../routes/usePageTitle'
import { isWithinPath } from './isPathActive'
import { MobileAvatarMenu } from './MobileAvatarMenu'
import { MobileDrawerUserHeader } from './MobileDrawerUserHeader'
import { hasSubMenu } from './menuPages'
import { NavigationRail } from './NavigationRail'
import { NavigationRailItem } from './NavigationRailItem'
import { SubNavigationMenu } from './SubNavigationMenu'

/** The navigation on phones: an entry of the rail shows its sub-menu, from which one goes on. */
export function DrawerNavigation({ pages }: { pages: PageDefinition[] }) {
  const t = useBundleTranslator('main.navigation')
  const { pathname } = useLocation()
  const { top, left } = useSafeArea()
  const isWorker = useAuthContext()?.user?.type === 'Worker'
  const [drawerIsOpen, setDrawerIsOpen] = useDrawerIsOpen()
  // The first match wins, so the order of the pages counts. Pages hidden from the rail are
  // searched too and still show their sub-menu; when no page holds the path, there is none.
  const activePage = pages.find(({ path }) => isWithinPath(path, pathname))
  const activeTitle = usePageTitle(activePage?.key)
  const subMenu = useRef<HTMLDivElement>(null)
  // Tied to the key and not to the path: going from one page to another below the same top-level
  // page leaves the focus where it is.
  useChange(activePage?.key, () => {
    // the way on stands in the sub-menu, which has just come
    if (drawerIsOpen) subMenu.current?.focus({ preventScroll: true })
  })

  /** Workers can read there what any page is for; others have nothing to stay for. */
  const staysOpen = (page: PageDefinition) => isWorker || hasSubMenu(page)

  return (
    <Column style={{ paddingTop: top }}>
      <MobileDrawerUserHeader />
      <Menus aria-label={t('pages')} style={{ paddingLeft: left }}>
        <NavigationRail>
          {pages
            .filter(({ hideFromMenu }) => !hideFromMenu)
            .map((page) => (
              <li key={page.key}>
                <NavigationRailItem item={page} onClick={() => setDrawerIsOpen(staysOpen(page))} />
              </li>
            ))}
        </NavigationRail>
        {activePage && (
          <SubMenu
            ref={subMenu}
            key={activePage.key}
            role="group"
            aria-label={activeTitle ?? ''}
            tabIndex={-1}
          >
            <SubNavigationMenu route={activePage} />
          </SubMenu>
        )}
      </Menus>
      <MobileAvatarMenu />
    </Column>
  )
}

/**
 * On a very low screen the whole column scrolls, as header, menus and actions don't fit there
 * together.
 */
const Column = styled.div`
  display: flex;
  flex-direction: column;
  height: 100%;

  ${veryLowMedia} {
    overflow: hidden auto;
    overscroll-behavior: contain;
  }
`

/**
 * Without the zero minimum height the menus would grow with their entries and push the actions
 * out, instead of scrolling inside. On a very low screen they take 55% of the column and don't
 * shrink: 165px of 300px. The doubled selector outweighs the children's own rule, so a scroll that
 * reaches their end goes on in the column.
 */
const Menus = styled.nav`
  flex: 1 1 0;
  display: flex;
  min-height: 0;

  /* room for a few pages: what stands below the menus comes into sight after the last one */
  ${veryLowMedia} {
    flex: 1 0 55%;

    && > * {
      overscroll-behavior: auto;
    }
  }
`

const SubMenu = styled.div`
  flex: 1 1 0;
  min-width: 0;
  overflow: hidden auto;
  overscroll-behavior: contain;
  /* the usual one is a white bar here */
  scrollbar-color: currentColor transparent;
  outline: none;
`
