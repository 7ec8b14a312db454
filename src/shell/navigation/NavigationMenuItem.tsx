import styled from '@emotion/styled'
import { useLocation } from '@/core/router/context'
import { buildPath } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia, mediaBelow, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useSetDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { RouterLink } from '@/ui/primitives/RouterLink'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { usePageTitle } from '../routes/usePageTitle'
import { describeCurrent, isPathActive } from './isPathActive'
import { softGradient } from './softGradient'

interface NavigationMenuItemProps {
  item: Pick<PageDefinition, 'key' | 'path' | 'icon' | 'title' | 'titleKey' | 'titleParams'>
  /** Belongs to the entry above it. */
  sub?: boolean
  color?: ThemeColorName
  title?: string
  subTitle?: string
  /** Pages below this one don't count as this one. */
  onlyExactMatch?: boolean
}

/** An entry of a sub-menu. */
export function NavigationMenuItem({
  item,
  sub = false,
  color = 'secondary',
  title,
  subTitle,
  onlyExactMatch,
}: NavigationMenuItemProps) {
  const isInDrawer = useIsTouchOrSmallScreen()
  const setDrawerIsOpen = useSetDrawerIsOpen()
  const location = useLocation()
  const isActive = isPathActive(item.path, location, onlyExactMatch)
  const { titleParams } = item
  const pageTitle = usePageTitle(
    item.titleKey ?? item.key,
    typeof titleParams === 'object' ? titleParams : undefined,
  )
  const shownTitle = title ?? item.title ?? pageTitle ?? undefined
  const Entry = isInDrawer ? DrawerEntry : MenuEntry
  return (
    <Entry
      to={buildPath(item.path) ?? item.path}
      aria-current={describeCurrent(item.path, location.pathname, isActive)}
      color={color}
      title={shownTitle}
      onClick={() => setDrawerIsOpen(false)}
    >
      {sub ? (
        <span className="arrow">
          <IconGlyph icon="arrow-turn-down-right" />
        </span>
      ) : (
        <span className="mark">{item.icon && <IconGlyph icon={toIconName(item.icon)} />}</span>
      )}
      <span className="texts">
        {subTitle && <small>{subTitle}</small>}
        <span className="title">{shownTitle}</span>
      </span>
    </Entry>
  )
}

const BaseEntry = styled(RouterLink, ownProps('color'))<{ color: ThemeColorName }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  border-radius: ${radius()};
  transition: color 90ms;
  -webkit-tap-highlight-color: transparent;

  > .mark {
    flex: none;
    display: flex;
    align-items: center;
    justify-content: center;
    width: 2.2em;
    height: 2.2em;
    border-radius: ${radius()};
    transition: 50ms;
    transition-property: height, background-color;
  }

  /* the title stands below that of the entry above it */
  > .arrow {
    flex: none;
    width: 1.8em;
    text-align: center;
  }

  > .texts {
    display: flex;
    flex-direction: column;
    min-width: 0;

    > * {
      overflow: hidden;
      white-space: nowrap;
      text-overflow: ellipsis;
    }

    > small {
      font-size: ${fontSize(1)};
      opacity: 0.6;
    }

    ${mediaBelow('sm')} {
      /* with large letters it goes below the icon */
      flex: 1 1 5rem;

      > .title {
        white-space: normal;
        overflow-wrap: anywhere;
      }
    }
  }

  ${mediaBelow('sm')} {
    flex-wrap: wrap;
  }
`

const MenuEntry = styled(BaseEntry)`
  color: ${themeColor('body')};

  > .mark {
    background-color: ${themeColor('pageBackground')};
  }

  > .arrow {
    color: ${themeColor('muted')};
  }

  ${hoverMedia} {
    &:hover:not([aria-current]) {
      .title {
        text-decoration: underline;
      }

      > .mark {
        background-color: ${colorAlpha('body', 0.125)};
      }
    }
  }

  &[aria-current] {
    color: ${({ color, theme }) => readableColor(color)({ theme })};

    > .mark {
      background-color: ${({ color, theme }) => themeColor(color)({ theme })};
      color: ${({ color, theme }) => contrastColor(color)({ theme })};
    }
  }
`

const DrawerEntry = styled(BaseEntry)`
  min-height: 2.75rem;
  color: inherit;

  > .mark {
    background: ${softGradient};
  }

  &:focus-visible {
    outline-color: currentColor;
  }

  &[aria-current] > .mark {
    background: ${contrastColor('brandBackground')};
    color: ${themeColor('brandBackground')};
  }
`
