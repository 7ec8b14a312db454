import styled from '@emotion/styled'
import { useLocation } from '@/core/router/context'
import type { PageDefinition } from '@/core/routes/definition'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { fontSize, ownProps, radius, readableColor, space } from '@/ui/theme/styles'
import { usePageTitle } from '../routes/usePageTitle'
import { useIsMenuMinimized } from './sidebarState'
import { isSamePath, useSubPagePath } from './subPages'

/** An entry of the menu beside a page's sub-pages. */
export function SubNavigationLink({ page }: { page: PageDefinition }) {
  const { pathname } = useLocation()
  const path = useSubPagePath()(page)
  const pageTitle = usePageTitle(page.titleKey ?? page.key)
  const title = page.title ?? pageTitle ?? undefined
  const isMinimized = useIsMenuMinimized()
  const icon = (
    <Icon isLarge={isMinimized}>
      <IconGlyph icon={toIconName(page.icon)} />
    </Icon>
  )
  return (
    <LinkBox to={path} aria-current={isSamePath(path, pathname) ? 'page' : undefined} aria-label={title}>
      {isMinimized ? (
        <Tooltip title={title} color="secondary" placement="right-center" trigger={icon} />
      ) : (
        icon
      )}
      <Label>{title}</Label>
    </LinkBox>
  )
}

const LinkBox = styled(RouterLink)`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(1, 0)};
  border-radius: ${radius('small')};
  white-space: nowrap;

  &[aria-current] {
    color: ${readableColor('secondary')};
  }

  ${hoverMedia} {
    &:hover > span:last-of-type {
      text-decoration: underline;
    }
  }
`

const Icon = styled('span', ownProps())<{ isLarge: boolean }>`
  flex: none;
  width: 1.5em;
  text-align: center;
  font-size: ${({ isLarge, theme }) => fontSize(isLarge ? 3 : 2)({ theme })};
  opacity: 0.6;
  transition: 0.25s;
  transition-property: font-size, opacity;

  a[aria-current] &,
  a:hover & {
    opacity: 1;
  }
`

const Label = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
`
