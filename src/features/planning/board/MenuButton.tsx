import styled from '@emotion/styled'
import type { ComponentProps, RefCallback } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { fontSize, ownProps, readableColor, visibleColor } from '@/ui/theme/styles'

interface MenuButtonProps extends ComponentProps<'button'> {
  icon: IconName
  title: string
  isOpen: boolean
  /** Gets the button while its menu is open: a state that holds each one would have all lines drawn twice. */
  ref: RefCallback<HTMLButtonElement>
}

/** Opens the menu of a row or a column; lighter than other buttons, since dozens come into view at once. */
export const MenuButton = ({ icon, title, isOpen, ref, ...button }: MenuButtonProps) => (
  <Dots
    type="button"
    title={title}
    aria-label={title}
    aria-haspopup="menu"
    aria-expanded={isOpen}
    isOpen={isOpen}
    ref={isOpen ? ref : undefined}
    {...button}
  >
    <IconGlyph icon={icon} />
  </Dots>
)

const Dots = styled('button', ownProps())<{ isOpen: boolean }>`
  flex: none;
  min-width: 32px;
  padding: 4px;
  border: none;
  background: none;
  color: ${({ isOpen, theme }) => readableColor(isOpen ? 'primary' : 'muted')({ theme })};
  font-size: ${fontSize(2)};
  line-height: 1;
  cursor: pointer;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('primary')};
    }
  }
`
