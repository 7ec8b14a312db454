/*
 * Draws one label with its value: a title line, and below it the details if there are any. The row
 * keeps the label and the details for itself and hands the rest to `RowTitle`, which picks a link,
 * a button or plain text. The styles put label and value side by side, or below each other in a
 * narrow container.
 */
import styled from '@emotion/styled'
import type { MouseEvent, ReactElement, ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia } from '../layout/breakpoints'
import { RouterLink } from '../primitives/RouterLink'
import { fontSize, readableColor, space, surfaceBackground, type Themed } from '../theme/styles'
import { type MetaEntry, MetaList } from './MetaList'

export interface KeyValueRowProps {
  label?: ReactNode
  title?: ReactNode
  icon?: IconName | ReactElement
  /** Of the icon. */
  color?: ThemeColorName
  /** Makes the title a link. */
  linkTo?: string
  /**
   * Has no effect beside `linkTo`, which is looked at first.
   */
  onClick?: (event: MouseEvent) => void
  body?: ReactNode
  meta?: readonly MetaEntry[]
  children?: ReactNode
}

/** A labelled value; stands in a `KeyValueList`. */
export const KeyValueRow = ({ label, body, meta, children, ...title }: KeyValueRowProps) => (
  <Line>
    <Label title={typeof label === 'string' ? label : undefined}>{label}</Label>
    <Value>
      <RowTitle {...title} />
      {(body || children || meta) && (
        <Details>
          {body}
          {children}
          {meta && <MetaList items={meta} />}
        </Details>
      )}
    </Value>
  </Line>
)

function RowTitle({ title, icon, color, linkTo, onClick }: KeyValueRowProps) {
  // A row may consist of its details alone; then no empty title line takes up room above them.
  if (!title && !icon) return null
  // Only an icon given by name gets the colour and the size; an element is drawn as it is.
  const content = (
    <>
      {typeof icon === 'string' ? <IconGlyph icon={icon} color={color} size="sm" /> : icon}
      {title && <span>{title}</span>}
    </>
  )
  if (linkTo) return <TitleLink to={linkTo}>{content}</TitleLink>
  if (!onClick) return <TitleLine>{content}</TitleLine>
  return (
    <TitleButton type="button" onClick={onClick}>
      {content}
    </TitleButton>
  )
}

/**
 * The limit is that of the container around the row, not of the window: 350 pixels with letters of
 * 16 pixels.
 */
const Line = styled.div`
  display: flex;
  gap: ${space(3)};
  padding: ${space(2, 3)};
  font-size: ${fontSize(2)};

  &:nth-of-type(odd) {
    background: ${surfaceBackground('ListItemOdd')};
  }

  @container (max-width: 21.875rem) {
    flex-direction: column;
    gap: 0;
  }
`

/**
 * A label that is too long is cut off with an ellipsis; when it is plain text, its `title`
 * attribute still shows it whole.
 */
const Label = styled.dt`
  flex: none;
  width: 8.75rem;
  overflow: hidden;
  text-align: right;
  text-overflow: ellipsis;
  white-space: nowrap;
  font-size: ${fontSize(1)};
  line-height: 1.7;
  color: ${readableColor('muted')};

  @container (max-width: 21.875rem) {
    width: auto;
    text-align: left;
  }
`

/**
 * Without the `min-width` of 0 a long word could push the value out of the row instead of
 * breaking.
 */
const Value = styled.dd`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  min-width: 0;
  margin: 0;
  overflow-wrap: anywhere;
`

/**
 * Returns a plain string, so the helpers in it have to be given the theme by hand.
 */
const titleStyle = ({ theme }: Themed) => `
  display: inline-flex;
  align-items: baseline;
  gap: ${space(1)({ theme })};
  border: none;
  background: none;
  font: inherit;
  color: inherit;
  text-align: left;
`

const pressableTitleStyle = ({ theme }: Themed) => `
  ${titleStyle({ theme })}
  cursor: pointer;

  &:focus-visible {
    text-decoration: underline;
  }

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`

const TitleLine = styled.span(titleStyle)
const TitleLink = styled(RouterLink)(pressableTitleStyle)
const TitleButton = styled.button(pressableTitleStyle)

/**
 * Takes the full width, whereas the title is only as wide as its content, and so is the area that
 * can be pressed.
 */
const Details = styled.div`
  align-self: stretch;
  font-size: ${fontSize(1)};
`
