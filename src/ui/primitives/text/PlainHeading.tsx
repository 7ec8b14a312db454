import styled from '@emotion/styled'
import type { MouseEvent, ReactElement, ReactNode } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia, mobileMedia } from '@/ui/layout/breakpoints'
import {
  type ColorValue,
  fontSize,
  fontWeight,
  headingFontStyle,
  ownProps,
  readableColorPropStyle,
  type SpaceProps,
  space,
  spaceProp,
} from '@/ui/theme/styles'
import { IconSquare } from '../IconSquare'
import { coverStyle } from '../layout/coverStyle'
import { LevelledHeading } from './headingLevel'

type HeadingElement = 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6'

export interface PlainHeadingProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  /** On the heading itself, for `aria-labelledby`. */
  id?: string
  /** The size of its letters: how deep it stands follows from its place. */
  element?: HeadingElement
  /** Where its place doesn't tell. */
  level?: number
  icon?: IconName
  iconColor?: ColorValue
  /** Above the title. */
  breadcrumb?: ReactNode
  count?: ReactNode
  rightIcon?: IconName | ReactElement
  rightIconColor?: ColorValue
  color?: ColorValue | 'inherit'
  /** Makes the whole heading a button. */
  onClick?: (event: MouseEvent) => void
  'aria-expanded'?: boolean
  children?: ReactNode
}

const fontSizes: Record<HeadingElement, number> = { h1: 5, h2: 4, h3: 3, h4: 2, h5: 2, h6: 2 }

interface Surroundings {
  /** Between the icon and the title. */
  before?: ReactNode
  /** After the title and before the right icon. */
  info?: ReactNode
  after?: ReactNode
}

/** A heading without tooltips and actions, for the pieces that those are made of. */
export function PlainHeading({
  id,
  element = 'h2',
  level,
  icon,
  iconColor,
  breadcrumb,
  count,
  rightIcon,
  rightIconColor,
  color,
  onClick,
  'aria-expanded': isExpanded,
  margin,
  padding,
  before,
  info,
  after,
  children,
}: PlainHeadingProps & Surroundings) {
  const markColor = iconColor ?? (color === 'inherit' ? undefined : color) ?? 'primary'
  const title = (
    <>
      <TitleText>{children}</TitleText>
      {hasCount(count) && <Count>({count})</Count>}
    </>
  )
  return (
    <Line element={element} color={color} margin={margin} padding={padding}>
      {icon && (
        <Mark color={markColor}>
          <IconGlyph icon={icon} />
        </Mark>
      )}
      {before}
      <TitleColumn>
        {breadcrumb}
        <TitleLine level={level} id={id} data-size={element}>
          {onClick ? (
            <TitleButton type="button" onClick={onClick} aria-expanded={isExpanded}>
              {title}
            </TitleButton>
          ) : (
            title
          )}
        </TitleLine>
      </TitleColumn>
      {info && <AboveButton>{info}</AboveButton>}
      {typeof rightIcon === 'string' ? (
        <RightIcon color={rightIconColor ?? iconColor}>
          <IconGlyph icon={rightIcon} />
        </RightIcon>
      ) : (
        rightIcon
      )}
      {after && <AboveButton>{after}</AboveButton>}
    </Line>
  )
}

const hasCount = (count: ReactNode) => count !== undefined && count !== null && count !== false

const Line = styled('div', ownProps('color'))<
  { element: HeadingElement; color?: ColorValue | 'inherit' } & SpaceProps
>`
  position: relative;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  font-size: ${({ element, theme }) => fontSize(fontSizes[element])({ theme })};
  ${readableColorPropStyle}
`

const Mark = styled(IconSquare)`
  /* with large letters the title needs its place */
  @container (max-width: 14rem) {
    display: none;
  }
`

const TitleColumn = styled.div`
  display: flex;
  flex-direction: column;
  min-width: 0;
`

const TitleLine = styled(LevelledHeading)`
  display: flex;
  flex-wrap: wrap;
  align-items: baseline;
  gap: 0 0.33em;
  margin: 0;
  font-size: inherit;
  ${headingFontStyle}
`

const TitleText = styled.span`
  min-width: 0;
  overflow-wrap: break-word;

  ${mobileMedia} {
    overflow-wrap: anywhere;
  }
`

const Count = styled.span`
  font-weight: ${fontWeight('body')};
`

/** Takes the clicks of the whole line, of which only the title reads as a button. */
const TitleButton = styled.button`
  display: inline-flex;
  flex-wrap: wrap;
  align-items: baseline;
  gap: inherit;
  font: inherit;
  color: inherit;
  text-align: left;
  cursor: pointer;
  ${coverStyle}

  ${hoverMedia} {
    &:hover > span:first-of-type {
      text-decoration: underline;
    }
  }
`

const RightIcon = styled('span', ownProps('color'))<{ color?: ColorValue }>`
  ${readableColorPropStyle}
`

const AboveButton = styled.span`
  position: relative;
  z-index: 1;
  display: inline-flex;
  align-items: center;
`
