import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia } from '../layout/breakpoints'
import { colorAlpha, ownProps, readableColor, space } from '../theme/styles'

interface TabButtonProps extends Omit<ComponentProps<'button'>, 'color' | 'children'> {
  icon?: IconName
  label?: ReactNode
  isActive?: boolean
  color?: ThemeColorName
}

/** A toggle that looks like a tab. @public */
export const TabButton = ({ icon, label, isActive = false, color = 'primary', ...props }: TabButtonProps) => (
  <Tab aria-pressed={isActive} {...props} type="button" isActive={isActive} color={color}>
    {icon && <IconGlyph icon={icon} />}
    {label}
  </Tab>
)

const Tab = styled('button', ownProps('color'))<{ isActive: boolean; color: ThemeColorName }>`
  display: inline-flex;
  align-items: center;
  justify-content: center;
  gap: ${space(2)};
  min-width: 36px;
  padding: ${space(2)};
  border: none;
  font-size: inherit;
  border-bottom: 2px solid transparent;
  color: ${({ isActive, color, theme }) => readableColor(isActive ? color : 'muted', isActive ? 0.2 : 0)({ theme })};
  background: ${({ isActive, color, theme }) => (isActive ? colorAlpha(color, 0.2)({ theme }) : 'none')};
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      border-color: currentColor;
      color: ${({ color, theme }) => readableColor(color)({ theme })};
    }
  }
`
