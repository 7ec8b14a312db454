import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { WorkerCalendarMonthView } from './month/WorkerCalendarMonthView'
import { WorkerPlanningView } from './WorkerPlanningView'
import type { WorkerCalendarView } from './workerCalendarView'

const views = { Month: WorkerCalendarMonthView, Planning: WorkerPlanningView }

/** The calendar of the `WorkerCalendarProvider` around it; fills the height there is. */
export function WorkerCalendarViewPane({ view }: { view: WorkerCalendarView }) {
  const View = views[view]
  return (
    <Pane key={view}>
      <View />
    </Pane>
  )
}

const enter = keyframes`
  from {
    opacity: 0;
    transform: translateX(-50px);
  }
`

const Pane = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  animation: ${enter} 250ms ease-out;
`
