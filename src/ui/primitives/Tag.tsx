/*
 * Draws a chip with an optional icon, label, children and delete button. The label becomes a
 * button when `onClick` is given and plain text otherwise; deleting is a separate button beside
 * it, so the two actions never nest. The look comes from `lookStyle`, while `Chip` sets the shape
 * and the limits on width.
 */
import styled from '@emotion/styled'
import { type MouseEvent, type ReactNode, useId } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia, touchMedia } from '../layout/breakpoints'
import {
  contrastColor,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
  type Themed,
} from '../theme/styles'
import { coverStyle } from './layout/coverStyle'
import { Markdown } from './text/Markdown'

interface TagLook {
  color?: ThemeColorName
  outline?: boolean
  plain?: boolean
  /** A long text takes several lines; otherwise its end is cut. */
  wraps?: boolean
  /** A CSS length, or pixels. */
  maxWidth?: number | string
}

export interface TagProps extends TagLook {
  label?: ReactNode
  /** Reads the label as markdown. */
  markdown?: boolean
  icon?: IconName
  iconColor?: ThemeColorName
  onClick?: (event: MouseEvent) => void
  onDelete?: (event: MouseEvent) => void
  children?: ReactNode
}

/** A chip. */
export function Tag({ label, markdown, icon, iconColor, onClick, onDelete, children, ...look }: TagProps) {
  const { word } = useI18n()
  // The delete button is named by its own id followed by the label's, so a chip "Urgent" is
  // announced as the word for delete and then "Urgent". Both label variants carry this id for that
  // reason.
  const labelId = useId()
  const deleteId = useId()
  // Markdown needs a string as its source; any other node is shown as it is, even with `markdown`
  // set.
  const text = markdown && typeof label === 'string' ? <Markdown inline source={label} /> : label
  return (
    <Chip {...look}>
      {icon && <IconGlyph icon={icon} color={iconColor} />}
      {onClick ? (
        <LabelButton id={labelId} type="button" onClick={onClick}>
          {text}
        </LabelButton>
      ) : (
        text && <Label id={labelId}>{text}</Label>
      )}
      {children}
      {onDelete && (
        <DeleteButton
          id={deleteId}
          type="button"
          onClick={onDelete}
          aria-label={word('delete')}
          // says what goes: there may be several chips
          aria-labelledby={`${deleteId} ${labelId}`}
        >
          <IconGlyph icon="times" />
        </DeleteButton>
      )}
    </Chip>
  )
}

/**
 * `outline` wins over `plain`, and a chip with neither is filled. Only `plain` can do without a
 * colour: it then inherits the text's, where the others fall back to `primary`.
 */
function lookStyle({ color, outline, plain, theme }: TagLook & Themed): string {
  if (outline) {
    const line = readableColor(color ?? 'primary')({ theme })
    return `color: ${line}; border: 1px solid ${line}; background: none;`
  }
  if (plain) {
    return `color: ${color ? readableColor(color)({ theme }) : 'inherit'}; background: ${surfaceBackground()({ theme })};`
  }
  // Browsers may leave out backgrounds in print, and the contrast colour could then be unreadable
  // on paper; `print-color-adjust: exact` asks them to keep the fill.
  const filled = color ?? 'primary'
  return `color: ${contrastColor(filled)({ theme })}; background: ${solidColor(filled)({ theme })}; print-color-adjust: exact;`
}

/**
 * The transparent border takes the same 1px as the line of an outlined chip, so both come out
 * equally large. `lookStyle` must stay below it, as its `border` has to override this one.
 */
const Chip = styled('span', ownProps('color'))<TagLook>`
  position: relative;
  display: inline-flex;
  align-items: center;
  gap: 0.4em;
  max-width: ${({ maxWidth = '100%' }) => (typeof maxWidth === 'number' ? `${maxWidth}px` : maxWidth)};
  padding: 0.2em ${space(1)};
  border: 1px solid transparent;
  border-radius: ${radius('small')};
  font-size: inherit;
  white-space: ${({ wraps }) => (wraps ? 'normal' : 'nowrap')};
  ${lookStyle}
`

/**
 * A flex item won't shrink below its content by default; `min-width: 0` allows it, and only then
 * can the ellipsis appear.
 */
const Label = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
`

/** The whole chip can be pressed. */
const LabelButton = styled(Label.withComponent('button'))`
  border: none;
  background: none;
  font: inherit;
  color: inherit;
  cursor: pointer;
  ${coverStyle}

  /* a finger needs more than the height of a chip */
  ${touchMedia} {
    &::after {
      inset: -10px 0;
    }
  }

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`

/**
 * The negative margins take 8px off the height that counts in the row: a button of 24px adds only
 * 16px to the chip. The `z-index` lifts it above the label's button, whose pressable area covers
 * the chip, so that a press here deletes.
 */
const DeleteButton = styled.button`
  position: relative;
  z-index: 1;
  /* large enough to press, in a chip that gets no higher */
  min-width: 24px;
  min-height: 24px;
  margin-block: -4px;
  border: none;
  background: none;
  color: inherit;
  opacity: 0.5;
  cursor: pointer;

  &:focus-visible {
    opacity: 1;
  }

  ${hoverMedia} {
    &:hover {
      opacity: 1;
    }
  }
`
