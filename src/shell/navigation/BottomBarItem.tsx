import styled from '@emotion/styled'
import { type AriaAttributes, type MouseEvent, type ReactNode, useEffect, useEffectEvent } from 'react'
import { narrowScreenMaxWidth } from '@/core/routes/tabBar'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { useElementRect } from '@/ui/layout/useElementRect'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { fontSize } from '@/ui/theme/styles'

interface BottomBarItemProps extends AriaAttributes {
  uri?: string
  /** Tells where the item lies in the window. */
  onLayout?: (rect: DOMRect) => void
  /** Of the icon; by default that of the bar's text. */
  color?: ThemeColorName
  label: ReactNode
  icon?: IconName
  /** Runs in place of going to the address. */
  onClick?: (event: MouseEvent) => void
}

/** An entry of the bar at the bottom of a phone. */
export function BottomBarItem({ uri, onLayout, color, label, icon, onClick, ...aria }: BottomBarItemProps) {
  const { ref, rect } = useElementRect<HTMLLIElement>()
  const report = useEffectEvent((place: DOMRect) => onLayout?.(place))
  useEffect(() => {
    if (rect) report(rect)
  }, [rect])
  const content = (
    <>
      <IconGlyph icon={icon} color={color} size="1x" />
      <span className="label">{label}</span>
    </>
  )
  return (
    <Item ref={ref}>
      {uri !== undefined && !onClick ? (
        <RouterLink {...aria} to={uri}>
          {content}
        </RouterLink>
      ) : (
        <button {...aria} type="button" onClick={onClick}>
          {content}
        </button>
      )}
    </Item>
  )
}

// the whole share of the bar can be tapped; its height is fixed, so large letters grow only as far as they fit
const Item = styled.li`
  flex: 1 1 0;
  display: flex;
  min-width: 0;

  > * {
    flex: 1 1 0;
    display: flex;
    flex-direction: column;
    align-items: center;
    justify-content: center;
    gap: min(0.3rem, 5px);
    min-width: 0;
    color: inherit;
    transition: color 150ms ease-in-out;
    -webkit-tap-highlight-color: transparent;

    &:focus-visible {
      outline-color: currentColor;
      outline-offset: -8px;
    }
  }

  .icon {
    font-size: min(1.33rem, 28px);
    line-height: 1;
  }

  .label {
    max-width: 100%;
    overflow: hidden;
    font-size: min(${fontSize(0)}, 14px);
    line-height: 1.2;
    white-space: nowrap;
    text-overflow: ellipsis;

    @media (max-width: ${narrowScreenMaxWidth}px) {
      font-size: 9px;
    }
  }
`
