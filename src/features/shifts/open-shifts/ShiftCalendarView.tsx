import styled from '@emotion/styled'
import type { ComponentType } from 'react'
import { renderShiftEventGroup } from '@/blocks/shifts/calendar/ShiftEventCard'
import type { CalendarView } from '@/blocks/shifts/calendar/views/calendarView'
import { calendarViews } from '@/blocks/shifts/calendar/views/calendarViews'
import { SelectionBarRoom } from '@/shell/dataviews/selection/SelectionBarRoom'
import { CalendarProvider } from '@/ui/calendar/CalendarProvider'
import type { CalendarContextValue, CalendarEvents } from '@/ui/calendar/context'
import { touchMedia } from '@/ui/layout/breakpoints'
import { useElementSize } from '@/ui/layout/useElementSize'

interface ShiftCalendarViewProps extends CalendarContextValue, CalendarEvents {
  currentView: CalendarView
  /** Stand over the foot of the calendar. */
  calendarActions?: ComponentType
}

/** Draws shifts in the chosen view, as large as the room there is. */
export function ShiftCalendarView({ calendarActions: Actions, ...calendar }: ShiftCalendarViewProps) {
  const { ref, size } = useElementSize()
  const View = calendarViews[calendar.currentView]
  return (
    <CalendarProvider renderEventGroup={renderShiftEventGroup} {...calendar}>
      <Frame ref={ref}>
        <AboveActions>{size && <View viewWidth={size.width} viewHeight={size.height} />}</AboveActions>
        {size && Actions && (
          <>
            <SelectionBarRoom />
            <Actions />
          </>
        )}
      </Frame>
    </CalendarProvider>
  )
}

const Frame = styled.div`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: hidden;
`

/** A list in a low window takes the whole height around it: that of the actions isn't part of it. */
const AboveActions = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;

  /* on a phone held sideways it is higher than that */
  ${touchMedia} {
    overflow-y: auto;
  }
`
