import styled from '@emotion/styled'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia } from '../layout/breakpoints'
import { Badge } from '../primitives/Badge'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  themeColor,
} from '../theme/styles'

export interface PageSidebarItem {
  id: string
  title: string
  icon?: IconName
  count?: number
  isLoading?: boolean
}

interface PageSidebarTabProps {
  item: PageSidebarItem
  isActive: boolean
  onClick: (item: PageSidebarItem) => void
}

/** Opens a panel of the page's sidebar. */
export const PageSidebarTab = ({ item, isActive, onClick }: PageSidebarTabProps) => (
  <Tab type="button" isActive={isActive} aria-expanded={isActive} onClick={() => onClick(item)}>
    <span className="mark">
      {item.isLoading ? <IconGlyph icon="circle-notch" spin /> : <IconGlyph icon={item.icon} />}
    </span>
    <Title>{item.title}</Title>
    {item.count !== undefined && <Badge value={item.count} />}
  </Tab>
)

const activeMark = ({ isActive, theme }: { isActive: boolean } & Themed) =>
  isActive
    ? `height: 2.1rem; background: ${themeColor('primary')({ theme })}; color: ${contrastColor('primary')({ theme })};`
    : 'height: 1.7rem;'

const Tab = styled('button', ownProps())<{ isActive: boolean }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(2)};
  width: 47px;
  min-height: 80px;
  padding: 8px 8px 16px 7px;
  border: none;
  border-radius: ${radius()};
  background: ${colorAlpha('windowBackground', 0.9)};
  font-size: ${fontSize(3)};
  color: ${({ isActive, theme }) => readableColor(isActive ? 'primary' : 'body')({ theme })};
  cursor: pointer;

  > .mark {
    display: flex;
    align-items: center;
    justify-content: center;
    width: 2.1rem;
    border-radius: ${radius()};
    transition: 150ms;
    transition-property: height, background;
    ${activeMark}
  }

  ${hoverMedia} {
    &:hover:not([aria-expanded='true']) > .mark {
      height: 2.1rem;
      background: ${colorAlpha('body', 0.125)};
    }
  }
`

const Title = styled.span`
  writing-mode: vertical-rl;
  font-size: ${fontSize(1)};
  line-height: 1;
`
