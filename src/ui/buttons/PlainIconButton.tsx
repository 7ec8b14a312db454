import styled from '@emotion/styled'
import type { MouseEventHandler, Ref } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph, type IconGlyphProps } from '../icons/IconGlyph'
import { hoverMedia } from '../layout/breakpoints'
import { touchTarget } from '../layout/touchTarget'
import { fontSize, ownProps, readableColor } from '../theme/styles'

interface PlainIconButtonProps extends Omit<IconGlyphProps, 'onClick' | 'color'> {
  color?: ThemeColorName
  /** Shows the colour all the time, not only under the pointer. */
  disableHoverEffect?: boolean
  onClick?: MouseEventHandler<HTMLButtonElement>
  ref?: Ref<HTMLButtonElement>
  'aria-describedby'?: string
}

/** A bare icon that can be pressed. */
export const PlainIconButton = ({
  color = 'primary',
  disableHoverEffect = false,
  onClick,
  title,
  ref,
  'aria-describedby': describedBy,
  ...icon
}: PlainIconButtonProps) => (
  <BareButton
    ref={ref}
    type="button"
    color={color}
    isAlwaysColored={disableHoverEffect}
    onClick={onClick}
    title={title}
    aria-label={title}
    aria-describedby={describedBy}
  >
    <IconGlyph {...icon} />
  </BareButton>
)

const BareButton = styled('button', ownProps('color'))<{ color: ThemeColorName; isAlwaysColored: boolean }>`
  border: none;
  background: none;
  font-size: ${fontSize(1)};
  cursor: pointer;
  color: ${({ color, isAlwaysColored, theme }) => readableColor(isAlwaysColored ? color : 'muted')({ theme })};
  ${touchTarget}

  &:focus-visible {
    color: ${({ color, theme }) => readableColor(color)({ theme })};
  }

  ${hoverMedia} {
    &:hover {
      color: ${({ color, theme }) => readableColor(color)({ theme })};
    }
  }
`
