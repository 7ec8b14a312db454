/*
 * Shows the client's shifts in a timetable grouped by location, inside the providers that it reads
 * from. Saved views are those of the type Timetable, while the filter works on shifts, so the two
 * types differ on purpose. The views lie outermost, then the filter, then the page with the
 * records.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useCanCreateShifts } from '@/domain/shifts/permissions'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'

/** The client's shifts, week by week. */
export function ClientTimetablePage() {
  const { word } = useI18n()
  // The permission decides whether shifts can be requested at all; the screen size only decides
  // whether this page shows the button for it. Both must allow it, otherwise the page gets an
  // empty list of actions.
  const { showCreateShiftsPage } = useCanCreateShifts()
  // there the app's own bar has the same button beside it
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const addAction = {
    key: 'add',
    icon: 'calendar-plus',
    label: word('request-shifts'),
    uri: clientRoutes.requests.create(),
  } as const
  return (
    <ViewsProvider type="Timetable">
      <FilterProvider type="Shift">
        <Page type="Form" scroll={false} actions={showCreateShiftsPage && !isTouchOrSmall ? [addAction] : []}>
          <ResourceViewProvider resource="shifts">
            <Timetable shiftsTableUri={clientRoutes.calendar.shifts} defaultSwimlaneType="Location" />
          </ResourceViewProvider>
        </Page>
      </FilterProvider>
    </ViewsProvider>
  )
}
