import styled from '@emotion/styled'
import { borderLine, space } from '@/ui/theme/styles'
import { planningTransition } from '../board/planningTransition'

/** The head of a row of cells: who it is about. */
export const WorkerLine = styled.div`
  position: absolute;
  left: 0;
  right: 0;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  padding: ${space(0, 0, 0, 1)};
  border-top: ${borderLine};
  ${planningTransition('top', 'height')}
`
