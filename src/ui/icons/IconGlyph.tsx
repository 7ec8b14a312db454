import { css, keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type SVGAttributes, useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ownProps, visibleColor } from '../theme/styles'
import { findDrawing, useIconDrawing } from './drawings'
import type { IconDrawing } from './iconDrawing'
import type { IconName } from './iconNames'
import dovraniaMark from './images/dovrania.png'
// a file of its own: the sign-in page doesn't need it
import easyflexMark from './images/easyflex.png?no-inline'

const glyphSizes = { sm: 0.875, lg: 1.25, xl: 1.5, '1x': 1, '2x': 2, '3x': 3, '4x': 4, '5x': 5 }

export type GlyphSize = keyof typeof glyphSizes

interface GlyphProps extends Omit<SVGAttributes<SVGSVGElement>, 'color'> {
  icon?: IconName
  /** Without it the icon takes the text colour around it. */
  color?: ThemeColorName
  /** Draws the outline variant. */
  regular?: boolean
  size?: GlyphSize
  spin?: boolean
  /** Has no effect: all glyphs have one width, so that icons line up and none moves when its drawing arrives. */
  fixedWidth?: boolean
  title?: string
}

export interface IconGlyphProps extends GlyphProps {
  /** The icon stands in running text: it keeps some space to its neighbours. */
  inline?: boolean
  withSuccess?: boolean
  withError?: boolean
}

/** Draws every icon of the system by its name. */
export function IconGlyph({ inline, withSuccess, withError, size, ...props }: IconGlyphProps) {
  const isMarked = withSuccess || withError
  const icon = isMarked ? (
    <Layers size={size}>
      <Glyph {...props} />
      {withSuccess && <Mark icon="check-circle" color="success" size="1x" />}
      {withError && <Mark icon="exclamation-triangle" color="danger" size="1x" />}
    </Layers>
  ) : (
    <Glyph {...props} size={size} />
  )
  if (inline) return <InlineSpace>{icon}</InlineSpace>
  return isMarked ? icon : <span className="icon">{icon}</span>
}

const markImages: { [name in IconName]?: string } = { dovrania: dovraniaMark, easyflex: easyflexMark }

const defaultIcon = 'question-circle'

function drawGlyph(
  { icon = defaultIcon, regular, fixedWidth, title, ...props }: GlyphProps,
  drawing: IconDrawing | undefined,
) {
  const image = markImages[icon]
  const name = title ?? props['aria-label']
  if (image) return <MarkImage src={image} alt={name ?? ''} title={title} size={props.size} />
  return (
    <Drawing
      viewBox={drawing?.viewBox}
      data-icon={icon}
      role={name ? 'img' : undefined}
      aria-hidden={name ? undefined : true}
      {...props}
    >
      {title && <title>{title}</title>}
      {drawing && <path d={drawing.path} />}
    </Drawing>
  )
}

const AwaitedGlyph = (props: GlyphProps) =>
  drawGlyph(props, useIconDrawing(props.icon ?? defaultIcon, props.regular))

/** Long lists hold hundreds of icons: one that has its drawing listens to nothing. */
function Glyph(props: GlyphProps) {
  const drawing = findDrawing(props.icon ?? defaultIcon, props.regular)
  // who had to wait stays as it is: a click is lost when its icon is replaced between press and release
  const [hasWaited, setHasWaited] = useState(!drawing)
  if (!drawing && !hasWaited) setHasWaited(true)
  return drawing && !hasWaited ? drawGlyph(props, drawing) : <AwaitedGlyph {...props} />
}

interface Sized {
  size?: GlyphSize
}

const sizeStyle = ({ size }: Sized) => (size ? `font-size: ${glyphSizes[size]}em;` : '')

const turn = keyframes`
  to {
    transform: rotate(360deg);
  }
`

const turning = css`
  animation: ${turn} 2s linear infinite;
`

const Drawing = styled('svg', ownProps('color', 'size', 'spin'))<
  Sized & { color?: ThemeColorName; spin?: boolean }
>`
  flex: none;
  box-sizing: content-box;
  width: 1.25em;
  height: 1em;
  overflow: visible;
  fill: currentColor;
  vertical-align: -0.125em;
  ${({ spin }) => spin && turning}
  ${sizeStyle}
  ${({ color, theme }) => color && `color: ${visibleColor(color)({ theme })};`}
`

const MarkImage = styled('img', ownProps('size'))<Sized>`
  display: inline-block;
  height: 1em;
  vertical-align: -0.125em;
  ${sizeStyle}
`

const Layers = styled('span', ownProps('size'))<Sized>`
  position: relative;
  display: inline-block;
  margin-right: 0.5em;
  ${sizeStyle}
`

const Mark = styled(Glyph)`
  position: absolute;
  top: 0;
  right: -0.4em;
  font-size: 0.8em;
`

const InlineSpace = styled.span`
  * + & {
    margin-left: 0.6em;
  }
  &:not(:last-child) {
    margin-right: 0.6em;
  }
`
