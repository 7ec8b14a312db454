/*
 * Draws one button from an icon and an optional label and hands its click to the caller. It keeps
 * no state: whether it looks pressed, and is announced so, follows from the isActive it is given.
 */
import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia, touchMedia } from '../layout/breakpoints'
import { colorAlpha, fontSize, ownProps, radius, readableColor, space, themeColor } from '../theme/styles'

/**
 * Both are optional for callers but required by the styled button, so the component fills in the
 * defaults.
 */
interface ButtonLook {
  isActive?: boolean
  color?: ThemeColorName
}

interface RichTextToolbarButtonProps extends ButtonLook {
  icon: IconName
  /**
   * Names the button when given; the title is then no more than a tooltip and isn't repeated as
   * aria-label.
   */
  label?: string
  /** Names a button without a label. */
  title?: string
  onClick: () => void
}

export const RichTextToolbarButton = ({
  icon,
  label,
  title,
  isActive = false,
  onClick,
  color = 'primary',
}: RichTextToolbarButtonProps) => (
  <ToolbarButton
    type="button"
    title={title}
    aria-label={label ? undefined : title}
    aria-pressed={isActive}
    isActive={isActive}
    color={color}
    // the editor keeps its focus and its selection
    onMouseDown={(event) => event.preventDefault()}
    onClick={onClick}
  >
    <IconGlyph icon={icon} />
    {label}
  </ToolbarButton>
)

/**
 * The bottom border is there from the start, transparent, so that colouring it on hover doesn't
 * shift the layout. The doubled class selector of the pressed look outweighs the plain rules above
 * it. On touch screens the button grows to 44 pixels each way.
 */
const ToolbarButton = styled('button', ownProps('color'))<Required<ButtonLook>>`
  display: inline-flex;
  align-items: center;
  gap: ${space(1)};
  min-height: 32px;
  padding: ${space(1, 2)};
  border-bottom: 2px solid transparent;
  border-radius: ${radius()} ${radius()} 0 0;
  color: ${readableColor('muted')};
  font-size: ${fontSize(1)};
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      border-color: ${({ color, theme }) => themeColor(color)({ theme })};
      color: ${({ color, theme }) => readableColor(color)({ theme })};
    }
  }

  ${({ isActive, color, theme }) =>
    isActive &&
    `&& {
      background: ${colorAlpha(color, 0.2)({ theme })};
      color: ${readableColor(color)({ theme })};
    }`}

  ${touchMedia} {
    min-width: 44px;
    min-height: 44px;
    justify-content: center;
  }
`
