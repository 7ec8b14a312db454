import styled from '@emotion/styled'
import { type MouseEvent, type ReactNode, useEffect, useRef } from 'react'
import { useHistory, useLocation } from '@/core/router/context'
import type { RouterHistory } from '@/core/router/history'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { whenLaidOut } from '@/ui/layout/whenLaidOut'
import { focusHeading } from './focusHeading'
import { getTrail } from './trail'

interface ShownPageProps {
  /** The records of the next address are on their way: what is done here would hit the wrong ones. */
  isLeaving?: boolean
  children: ReactNode
}

/** The title in the bar above the pages of a phone, which have no heading of their own. */
export const barTitleId = 'bar-title'

/** The page that the bar's title is of, and not one that is leaving. */
export const findPageOfBar = (): HTMLElement | undefined =>
  [...document.querySelectorAll<HTMLElement>(`[aria-labelledby="${barTitleId}"]`)].find(
    (page) => !page.closest('[inert]'),
  )

/**
 * Holds a page that is ready; someone who came from another page begins at its heading. So does who was led to
 * another sub-page by what is gone with the former one.
 */
export function ShownPage({ isLeaving = false, children }: ShownPageProps) {
  const history = useHistory()
  const { pathname } = useLocation()
  const area = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each address
  useEffect(() => {
    const { current } = area
    if (current && getTrail(history).arrival) return whenLaidOut(current, () => beginPage(current, history))
  }, [history, pathname])
  const name = useIsTouchOrSmallScreen() && { role: 'group', 'aria-labelledby': barTitleId }

  function rememberLink({ target }: MouseEvent) {
    const link = target instanceof Element && target.closest('a')
    if (link) getTrail(history).followedLinks.set(history.location.pathname, link.getAttribute('href'))
  }

  return (
    <Area ref={area} inert={isLeaving} onClickCapture={rememberLink} {...name}>
      {children}
    </Area>
  )
}

function beginPage(area: HTMLElement, history: RouterHistory) {
  const focused = document.activeElement
  // a field of the page that asks for the focus keeps it, and so does what lies over the page
  if (area.contains(focused) || focused?.closest('#layers')) return
  focusHeading(area)
  const { arrival, followedLinks } = getTrail(history)
  const { pathname } = history.location
  const address = followedLinks.get(pathname)
  // the menu may be the next way out
  followedLinks.delete(pathname)
  if (arrival === 'pop' && address) goOnAtLink(area, address)
}

/** How long a list gets to draw its rows, in milliseconds. */
const patience = 1000

/** Who comes back goes on at the link that they followed, and not at the top of the list, as soon as it is drawn. */
function goOnAtLink(area: HTMLElement, address: string) {
  const start = document.activeElement
  const observer = new MutationObserver(tryNow)
  observer.observe(area, { childList: true, subtree: true })
  setTimeout(() => observer.disconnect(), patience)
  tryNow()

  function tryNow() {
    const hasMoved = document.activeElement !== start
    const links = hasMoved ? [] : [...area.querySelectorAll('a')]
    const link = links.find((each) => each.getAttribute('href') === address)
    link?.focus({ preventScroll: true })
    if (link || hasMoved) observer.disconnect()
  }
}

const Area = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;

  &:focus-visible,
  header [tabindex='-1']:focus-visible {
    outline: none;
  }
`
