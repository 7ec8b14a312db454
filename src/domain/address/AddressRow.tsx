import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { FieldLayout, type FieldLayoutProps } from '@/ui/forms/FieldLayout'
import { space } from '@/ui/theme/styles'

/** Fields side by side, also on a phone as far as they fit. */
export const AddressRow = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: flex-start;
  gap: ${space(2)};
`

interface AddressPartProps extends FieldLayoutProps {
  /** In rem. */
  width: number
  /** Takes this share of what is left in the row. */
  grow?: number
  children: ReactNode
}

export const AddressPart = ({ width, grow = 0, ...field }: AddressPartProps) => (
  <FieldLayout {...field} style={{ flex: `${grow} 1 ${width}rem` }} />
)
