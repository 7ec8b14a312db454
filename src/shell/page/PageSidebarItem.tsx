import { useAtomValue } from 'jotai'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import type { PageSidebarItem as SidebarEntry } from '@/ui/page/PageSidebarTab'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { type PageContextValue, usePageContext } from './context'

interface PageSidebarItemProps extends SidebarEntry {
  /** The panel's content lives on while the panel is closed. */
  alwaysRender?: boolean
  children?: ReactNode
}

/** Adds a panel to the sidebar of the page around it. */
export function PageSidebarItem(props: PageSidebarItemProps) {
  const page = usePageContext()
  return page && <RegisteredItem page={page} {...props} />
}

function RegisteredItem({
  page,
  alwaysRender = false,
  children,
  ...entry
}: PageSidebarItemProps & { page: PageContextValue }) {
  const { id, title, icon, count, isLoading } = entry
  const { registerSidebarItem, unregisterSidebarItem, sidebarContentElementId } = page
  useLayoutEffect(
    () => registerSidebarItem({ id, title, icon, count, isLoading }),
    [registerSidebarItem, id, title, icon, count, isLoading],
  )
  useLayoutEffect(() => () => unregisterSidebarItem(id), [unregisterSidebarItem, id])

  const isActive = useAtomValue(page.activeSidebarItemIdAtom) === id
  const panel = usePanelElement(page, sidebarContentElementId)
  return panel && (isActive || alwaysRender)
    ? createPortal(
        <div hidden={!isActive}>
          <BelowHeading>{children}</BelowHeading>
        </div>,
        panel,
      )
    : null
}

/** The panel is there once the sidebar has an item. */
function usePanelElement({ sidebarItemsAtom }: PageContextValue, id: string): HTMLElement | null {
  const items = useAtomValue(sidebarItemsAtom)
  const [element, setElement] = useState<HTMLElement | null>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sidebar draws it with its first item
  useLayoutEffect(() => setElement(document.getElementById(id)), [items, id])
  return element
}
