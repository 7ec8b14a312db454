import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { PageSidebarFrame, PageSidebarPanel, PageSidebarTabs } from '@/ui/page/PageLayout'
import { PageSidebarTab } from '@/ui/page/PageSidebarTab'
import { Heading } from '@/ui/primitives/Heading'
import { space } from '@/ui/theme/styles'
import { type PageContextValue, usePageContext } from './context'

/** The panels of a page; a page within another has its panels there. */
export function PageSidebar() {
  const page = usePageContext()
  return page && !page.isNested ? <Sidebar page={page} /> : null
}

function Sidebar({ page }: { page: PageContextValue }) {
  const { sidebarItemsAtom, activeSidebarItemIdAtom, setActiveSidebarItem, sidebarContentElementId } = page
  const { word } = useI18n()
  const items = useAtomValue(sidebarItemsAtom)
  const activeId = useAtomValue(activeSidebarItemIdAtom)
  const activeItem = items.find(({ id }) => id === activeId)
  if (!items.length) return null
  return (
    <PageSidebarFrame isOpen={Boolean(activeItem)}>
      <PageSidebarTabs>
        {items.map((item) => (
          <PageSidebarTab
            key={item.id}
            item={item}
            isActive={item === activeItem}
            onClick={({ id }) => setActiveSidebarItem(id === activeId ? undefined : id)}
          />
        ))}
      </PageSidebarTabs>
      <PageSidebarPanel isOpen={Boolean(activeItem)}>
        {activeItem && (
          <PanelHeader>
            <Heading element="h4" icon={activeItem.icon}>
              {activeItem.title}
            </Heading>
            <IconButton icon="close" title={word('close')} onClick={() => setActiveSidebarItem(undefined)} />
          </PanelHeader>
        )}
        <div id={sidebarContentElementId} />
      </PageSidebarPanel>
    </PageSidebarFrame>
  )
}

const PanelHeader = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: space-between;
  padding: ${space(3)};
`
