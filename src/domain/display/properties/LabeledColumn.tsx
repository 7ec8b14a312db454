import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { fontSize, ownProps, themeColor } from '@/ui/theme/styles'

interface LabeledColumnProps {
  /** In pixels. */
  width?: number
  label?: ReactNode
  icon?: IconName
  children?: ReactNode
}

/** A column of a row of facts, with its heading. @public */
export const LabeledColumn = ({ width = 120, label, icon, children }: LabeledColumnProps) => (
  <Column width={width}>
    <Label>
      {icon && <IconGlyph icon={icon} inline />}
      <span>{label}</span>
    </Label>
    {children}
  </Column>
)

const Column = styled('div', ownProps('width'))<{ width: number }>`
  flex: none;
  width: ${({ width }) => width}px;
`

const Label = styled.div`
  font-size: ${fontSize(1)};
  color: ${themeColor('muted')};
`
