import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph, type IconGlyphProps } from '../icons/IconGlyph'
import { type ColorValue, ownProps, readableColorPropStyle } from '../theme/styles'
import { IconBox } from './IconBox'

export interface IconLabelProps extends IconGlyphProps {
  label?: ReactNode
  labelColor?: ColorValue
  /** The icon comes after the label. */
  right?: boolean
  /** The icon stands in a tinted square. */
  wrapped?: boolean
  children?: ReactNode
}

export const IconLabel = ({ label, labelColor, right, wrapped, children, ...icon }: IconLabelProps) => {
  const Icon = wrapped ? IconBox : IconGlyph
  return (
    <Line>
      {!right && <Icon {...icon} />}
      <Label color={labelColor}>
        {label}
        {children}
      </Label>
      {right && <Icon {...icon} />}
    </Line>
  )
}

const Line = styled.span`
  display: inline-flex;
  align-items: center;
  gap: 0.5em;
`

const Label = styled('span', ownProps('color'))<{ color?: ColorValue }>`
  min-width: 0;
  ${readableColorPropStyle}
`
