/*
 * Places the worker groups, the filter and the worker selection in three columns of one grid. The
 * steps get no props, so each has to find its own state.
 */
import styled from '@emotion/styled'
import { radius, space, surfaceBackground } from '@/ui/theme/styles'
import { ShiftAlertFilterStep } from './ShiftAlertFilterStep'
import { ShiftAlertWorkerGroupsStep } from './ShiftAlertWorkerGroupsStep'
import { ShiftAlertWorkerSelectionStep } from './ShiftAlertWorkerSelectionStep'

/** All about the recipients side by side, for large screens. */
export const ShiftAlertWorkersStep = () => (
  <Columns>
    <section>
      <ShiftAlertWorkerGroupsStep />
    </section>
    <section>
      <ShiftAlertFilterStep />
    </section>
    <section>
      <ShiftAlertWorkerSelectionStep />
    </section>
  </Columns>
)

/**
 * The row and the sections may shrink to a height of 0, so long content doesn't stretch the grid.
 * The first two columns shrink below 360px before the last goes under 320px.
 */
const Columns = styled.div`
  flex: 1 1 auto;
  display: grid;
  /* the choices give way to the list of who is called */
  grid-template: minmax(0, 1fr) / minmax(0, 360px) minmax(0, 360px) minmax(320px, 1fr);
  gap: ${space(3)};
  min-height: 0;
  padding: ${space(3)};

  > section {
    display: flex;
    flex-direction: column;
    min-height: 0;
    border-radius: ${radius()};
    background: ${surfaceBackground()};
  }
`
