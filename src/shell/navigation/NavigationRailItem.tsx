import styled from '@emotion/styled'
import { useLocationValue } from '@/core/router/context'
import { buildPath } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { RouterLink, type RouterLinkProps } from '@/ui/primitives/RouterLink'
import { contrastColor, ownProps, radius, themeColor } from '@/ui/theme/styles'
import { usePageTitle } from '../routes/usePageTitle'
import { describeCurrent, isWithinPath } from './isPathActive'
import { navigationRailWidth } from './measures'
import { softGradient } from './softGradient'

interface NavigationRailItemProps extends Omit<RouterLinkProps, 'to' | 'onSelect' | 'title'> {
  item: PageDefinition
  /** Called when a mouse comes over the entry. */
  onSelect?: (item: PageDefinition) => void
}

/** A top-level page in the rail. */
export function NavigationRailItem({ item, onSelect, ...link }: NavigationRailItemProps) {
  const isInDrawer = useIsTouchOrSmallScreen()
  const title = usePageTitle(item.key) ?? undefined
  const current = useLocationValue(({ pathname }) =>
    describeCurrent(item.path, pathname, isWithinPath(item.path, pathname)),
  )
  return (
    <RailLink
      {...link}
      to={buildPath(item.path) ?? item.path}
      title={title}
      isInDrawer={isInDrawer}
      aria-current={current}
      onPointerEnter={({ pointerType }) => {
        if (!isInDrawer && pointerType !== 'touch') onSelect?.(item)
      }}
    >
      {item.icon && (
        <span className="mark">
          <IconGlyph icon={toIconName(item.icon)} />
        </span>
      )}
      <span className="label">{title}</span>
    </RailLink>
  )
}

const RailLink = styled(RouterLink, ownProps())<{ isInDrawer: boolean }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: 2px;
  width: ${navigationRailWidth}rem;
  height: 3.75rem;
  padding: 0 1px;
  border-radius: ${radius()};
  color: inherit;
  -webkit-tap-highlight-color: transparent;

  /* growing, it leaves the label where it is */
  > .mark {
    display: flex;
    align-items: center;
    justify-content: center;
    width: 2.1em;
    height: 1.6em;
    margin: 0.25em 0;
    border-radius: ${radius()};
    font-size: 1.125rem;
    transition: 150ms;
    transition-property: height, margin, background-color;
  }

  > .label {
    max-width: 100%;
    overflow: hidden;
    font-size: 0.59rem;
    line-height: 1.4;
    white-space: nowrap;
    text-overflow: ellipsis;
    opacity: 0.9;
  }

  &:focus-visible {
    outline-offset: -3px;
    ${({ isInDrawer }) => isInDrawer && 'outline-color: currentColor;'}
  }

  ${hoverMedia} {
    &:hover > .mark {
      height: 2.1em;
      margin: 0;
      background-color: color-mix(in srgb, currentColor 12.5%, transparent);
    }
  }

  &[aria-current] {
    > .mark {
      height: 2.1em;
      margin: 0;
      ${({ isInDrawer, theme }) =>
        isInDrawer
          ? `background: ${softGradient};`
          : `background-color: ${themeColor('primary')({ theme })}; color: ${contrastColor('primary')({ theme })};`}
    }

    > .label {
      opacity: 1;
    }
  }
`
