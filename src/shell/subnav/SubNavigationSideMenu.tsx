import styled from '@emotion/styled'
import { once } from 'es-toolkit'
import { usePageRoute } from '@/core/routes/pageRoute'
import { fontSize, ownProps, space } from '@/ui/theme/styles'
import { useTabs } from '../tabs/context'
import { SubNavigationGroup } from './SubNavigationGroup'
import { useIsMenuMinimized } from './sidebarState'

/** Large letters leave room for the page. */
const menuWidth = 'min(15rem, 30vw)'
const minimizedWidth = 45

/** What a scrollbar takes of a box's width, in pixels; nothing where it lies over the content. */
const measureScrollbar = once((): number => {
  const box = document.createElement('div')
  box.style.cssText = 'position: absolute; width: 100px; overflow: scroll; visibility: hidden'
  document.body.append(box)
  const width = box.offsetWidth - box.clientWidth
  box.remove()
  return width
})

/** The sub-pages of the current page, beside the one that shows. */
export function SubNavigationSideMenu() {
  const route = usePageRoute()?.route
  const isMinimized = useIsMenuMinimized()
  const isHidden = useTabs()?.isMaximized ?? false
  if (!route?.sub) return null
  const width = isMinimized ? minimizedWidth + measureScrollbar() : menuWidth
  return (
    <MenuColumn isHidden={isHidden} style={{ width: isHidden ? 0 : width }}>
      {route.sub.map((group) => (
        <SubNavigationGroup key={group.pages[0]?.key} group={group} minimized={isMinimized} />
      ))}
    </MenuColumn>
  )
}

const MenuColumn = styled('nav', ownProps())<{ isHidden: boolean }>`
  flex: none;
  padding: ${({ isHidden, theme }) => (isHidden ? '0' : space(2, 3)({ theme }))};
  overflow: hidden auto;
  font-size: ${fontSize(2)};
  visibility: ${({ isHidden }) => (isHidden ? 'hidden' : 'visible')};
  transition: 0.25s cubic-bezier(0, 0.55, 0.45, 1);
  transition-property: width, padding, visibility;
`
