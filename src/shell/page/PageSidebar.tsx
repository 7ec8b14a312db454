/*
 * Shows the sidebar of the outermost page from two atoms in the page context: the list of items
 * and the id of the open one. Tabs, or header actions on a small screen, toggle that id. The panel
 * then draws the heading of the open item above an empty element, into which the items portal
 * their own content.
 */
import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { useWayBack } from '@/ui/overlays/pageLeave'
import { useLayerFocus } from '@/ui/overlays/useLayerFocus'
import { PageSidebarFrame, PageSidebarPanel, PageSidebarTabs } from '@/ui/page/PageLayout'
import { type PageSidebarItem, PageSidebarTab } from '@/ui/page/PageSidebarTab'
import { Heading } from '@/ui/primitives/text/Heading'
import { space } from '@/ui/theme/styles'
import { type PageContextValue, usePageContext } from './context'
import { type PageAction, usePageActions } from './headerActions'

/** The panels of a page; a page within another has its panels there. */
export function PageSidebar() {
  const page = usePageContext()
  // A nested page shares the sidebar state of the outer one, so a second frame would repeat the
  // element id by which items find their place.
  return page && !page.isNested ? <Sidebar page={page} /> : null
}

function Sidebar({ page }: { page: PageContextValue }) {
  const { sidebarItemsAtom, activeSidebarItemIdAtom, setActiveSidebarItem, sidebarContentElementId } = page
  const { word } = useI18n()
  const items = useAtomValue(sidebarItemsAtom)
  const activeId = useAtomValue(activeSidebarItemIdAtom)
  // If no item has the active id, nothing counts as open.
  const activeItem = items.find(({ id }) => id === activeId)
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const close = () => setActiveSidebarItem(undefined)
  // With "notes" open, choosing "notes" sets undefined and closes it, while choosing another id
  // swaps the panels in one step.
  const toggle = ({ id }: PageSidebarItem) => setActiveSidebarItem(id === activeId ? undefined : id)
  // The empty list on a wide screen takes back the actions that were registered while it was
  // small.
  usePageActions(isTouchOrSmall ? items.map((item) => toAction(item, toggle)) : [])
  // beside the page it is a part of it
  useWayBack(isTouchOrSmall && activeItem ? close : undefined)
  // State instead of a ref, so that the panel's arrival renders again and the focus hook receives
  // the element.
  const [panel, setPanel] = useState<HTMLElement | null>(null)
  // over the page it hides what has the focus there
  useLayerFocus(panel, undefined, undefined, isTouchOrSmall && Boolean(activeItem))
  // Has to stay below the hooks, which must run in the same order whether or not there are items.
  if (!items.length) return null
  // Closed only changes the look: the panel's element stays, as items that always render keep
  // their content in it.
  const look = { isOpen: Boolean(activeItem), isSheet: isTouchOrSmall }
  return (
    <PageSidebarFrame {...look}>
      {!isTouchOrSmall && (
        <PageSidebarTabs>
          {items.map((item) => (
            <PageSidebarTab key={item.id} item={item} isActive={item === activeItem} onClick={toggle} />
          ))}
        </PageSidebarTabs>
      )}
      <PageSidebarPanel ref={setPanel} tabIndex={isTouchOrSmall ? -1 : undefined} {...look}>
        {activeItem && (
          <PanelHeader>
            <Heading element="h4" icon={activeItem.icon}>
              {activeItem.title}
            </Heading>
            <IconButton ref={handsOnFocus} icon="close" title={word('close')} onClick={close} />
          </PanelHeader>
        )}
        <div id={sidebarContentElementId} />
      </PageSidebarPanel>
    </PageSidebarFrame>
  )
}

/** Where there is no room for tabs, the header opens the panels, over the page. */
const toAction = (item: PageSidebarItem, toggle: (item: PageSidebarItem) => void): PageAction => ({
  key: `sidebar-${item.id}`,
  icon: item.icon,
  label: item.count ? `${item.title} (${item.count})` : item.title,
  // an icon alone doesn't show that there is something to read
  variant: item.count ? 'attention' : undefined,
  onAction: () => toggle(item),
})

const PanelHeader = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: space-between;
  padding: ${space(3)};
`
