/*
 * Draws the shifts of the surrounding data context as grouped events, under a toolbar for the
 * period and the view. useCalendarParams first settles the date, view, grouping and weekend; the
 * grouping decides how the shifts are bundled, and the result goes to ShiftCalendarView along with
 * those same settings. The toolbar changes them through the setters of that hook. On a touch or
 * small screen there is no toolbar and the list by location shows.
 */
import styled from '@emotion/styled'
import { type ComponentProps, useMemo } from 'react'
import { type CalendarEventData, CalendarEventDataContext } from '@/blocks/shifts/calendar/eventData'
import { groupShiftsForCalendar } from '@/blocks/shifts/calendar/groupShiftsForCalendar'
import { CalendarView } from '@/blocks/shifts/calendar/views/calendarView'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { GroupShiftsBy } from '@/domain/enums/shiftGroups'
import type { Shift } from '@/domain/records/shifts'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { FilterNotice } from '@/shell/dataviews/FilterNotice'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { PeriodNavigator } from '@/shell/dataviews/timetable/PeriodNavigator'
import { Toolbar } from '@/shell/page/Toolbar'
import { useViewsContext } from '@/shell/views/viewsContext'
import { useShownDate } from '@/ui/calendar/useShownDate'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { ShiftCalendarView } from './ShiftCalendarView'

/**
 * The component names three of these props and collects the rest, such as optations, as the event
 * data for CalendarEventDataContext.
 */
interface PlanningCalendarProps
  extends Pick<ComponentProps<typeof ShiftCalendarView>, 'calendarActions' | 'onDoubleClick'>,
    CalendarEventData {
  /**
   * Counts only where neither the address nor the saved view names a known one; a touch or small
   * screen shows the list whatever it says.
   */
  defaultCalendarView?: CalendarView
}

/**
 * One shared empty list: a new [] at each render would make useMemo below group again every time
 * while there are no records.
 */
const noShifts: readonly Shift[] = []

/** The shifts around it in a calendar, those that belong together as one event. */
export function PlanningCalendar({
  calendarActions,
  defaultCalendarView = 'Week',
  onDoubleClick,
  ...eventData
}: PlanningCalendarProps) {
  const t = useBundleTranslator('components.planning-calendar')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const shifts = useDataContext<Shift>()?.records ?? noShifts
  const { date, setDate, view, setView, grouping, hideWeekend } = useCalendarParams(defaultCalendarView)
  const groupedEvents = useMemo(() => groupShiftsForCalendar(shifts, grouping), [shifts, grouping])

  // The rest of the props is a new object at each render. useSteadyValue holds on to the earlier
  // one while its members are the same, so that readers of the context aren't drawn anew for
  // nothing.
  return (
    <CalendarEventDataContext value={useSteadyValue(eventData, hasSameMembers)}>
      {!isTouchOrSmall && (
        <Toolbar>
          <Growing>
            {view !== 'List' && (
              <PeriodNavigator
                date={date}
                onChangeDate={setDate}
                // a week that has begun shows from today
                startOnDay={toApiDate(date) === toApiDate(new Date()) ? 0 : 1}
                shifts={shifts}
              />
            )}
          </Growing>
          <ViewSelect>
            <EnumSelect
              enumeration={CalendarView}
              only={['Week', 'List']}
              disableSearch
              beginLabel={t('view')}
              aria-label={t('view')}
              value={view}
              onChange={setView}
            />
          </ViewSelect>
        </Toolbar>
      )}
      <FilterNotice />
      <ShiftCalendarView
        primaryType="Shift"
        currentDate={date}
        currentView={view}
        hideWeekend={hideWeekend}
        groupByKey={grouping}
        groupedEvents={groupedEvents}
        calendarActions={calendarActions}
        onDoubleClick={onDoubleClick}
      />
      <FiltersSidebar />
    </CalendarEventDataContext>
  )
}

/** How the calendar shows: as the address says, else as the selected view was saved. */
function useCalendarParams(defaultView: CalendarView) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const options = useViewsContext()?.view?.view_options
  const [date, setDate] = useShownDate()
  const [hideWeekend] = useQueryParam({
    name: 'verberg-weekend',
    castAs: 'boolean',
    defaultValue: options?.hideWeekend ?? false,
  })
  // a view may have been saved by a newer release, with a choice that this one doesn't know
  const usualView = CalendarView.schema.catch(defaultView).parse(options?.calendarView)
  // The address goes before the saved view: with calendar=Week and a saved List, the week shows.
  const [view, setView] = useQueryParam({ name: 'calendar', castAs: CalendarView, defaultValue: usualView })
  // Without a saved view undefined is parsed, which ends at Location just as an unknown name does.
  const usualGrouping = GroupShiftsBy.schema.catch('Location').parse(options?.groupShiftsBy)
  const [grouping] = useQueryParam({
    name: 'groeperen',
    castAs: GroupShiftsBy,
    defaultValue: usualGrouping,
  })
  // The size of the screen is weighed last, so calendar=Week on a phone still gives the list,
  // while the parameter itself stays in the address.
  return {
    date,
    setDate,
    view: isTouchOrSmall ? 'List' : (view ?? usualView),
    setView,
    grouping: isTouchOrSmall ? 'Location' : (grouping ?? usualGrouping),
    hideWeekend,
  } as const
}

/**
 * Stays in the toolbar when the list hides the navigator, and so keeps the select at the far end.
 * With min-width: 0 it can get narrower than its content.
 */
const Growing = styled.div`
  flex: 1 1 auto;
  min-width: 0;
`

const ViewSelect = styled.div`
  flex: none;
  display: flex;
  width: 220px;
`
