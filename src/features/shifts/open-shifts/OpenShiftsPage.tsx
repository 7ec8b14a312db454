/*
 * Puts a calendar of the shifts with status Open on a page of its own. Three providers nest around
 * it, the views outermost, then the filter, then the shifts, so that the calendar reads its
 * records from context and not from props. The page hands it only the optations, the actions for a
 * selection and what a double click does.
 */
import { useCallback } from 'react'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'
import { PlanningCalendar } from './PlanningCalendar'
import { StaffShiftCalendarActions } from './StaffShiftCalendarActions'
import { useGroupPlanningUri } from './useGroupPlanningUri'

/**
 * This and the settings below are made once, outside the component, so that a render doesn't hand
 * the providers new objects.
 */
const openShiftsFilter = filterFromObject({ status: 'Open' })

const filterSettings = { includeJobAttributes: true, includeLocationAndClientAttributes: true }

/** All shifts that still need workers, in a calendar. */
export function OpenShiftsPage() {
  const { t, word } = useI18n('staff')
  const optations = useSyncResource('optations')
  const history = useHistory()
  const getPlanningUri = useGroupPlanningUri()
  const addAction = {
    key: 'add-shifts',
    icon: 'calendar-plus',
    label: word('create-shifts'),
    uri: staffRoutes.shifts.create(),
  } as const

  // another handler would draw every card anew
  const handleDoubleClick = useCallback(
    (shifts: readonly Shift[]) => {
      // An empty group has no first shift to plan from: getPlanningUri would then pass on
      // undefined.
      if (shifts.length) history.push(getPlanningUri(shifts))
    },
    [history, getPlanningUri],
  )

  return (
    <ViewsProvider type="OpenShift">
      <FilterProvider type="Shift" settings={filterSettings}>
        <ResourceViewProvider resource="shifts" baseFilter={openShiftsFilter}>
          <Page type="Table" title={t('page-titles.shifts>open-shifts>all')} actions={[addAction]}>
            <PlanningCalendar
              optations={optations}
              calendarActions={StaffShiftCalendarActions}
              onDoubleClick={handleDoubleClick}
            />
          </Page>
        </ResourceViewProvider>
      </FilterProvider>
    </ViewsProvider>
  )
}
