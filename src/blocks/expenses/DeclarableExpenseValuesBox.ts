import styled from '@emotion/styled'
import { space } from '@/ui/theme/styles'

/** The fields of one declarable expense. */
export const DeclarableExpenseValuesBox = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3, 2)};
  padding: ${space(3)};
`
