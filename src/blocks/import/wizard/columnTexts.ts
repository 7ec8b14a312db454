import styled from '@emotion/styled'
import { fontSize, fontWeight, readableColor } from '@/ui/theme/styles'

export const ColumnName = styled.div`
  font-weight: ${fontWeight('bold')};
`

/** Small and muted, on a line of its own. */
export const Remark = styled.div`
  font-size: ${fontSize(0)};
  color: ${readableColor('muted')};
  overflow-wrap: anywhere;
`
