/*
 * Sets up the timetable of shifts from shared data-view parts. The views provider wraps the filter
 * provider, which wraps the page and the provider for the shifts resource, so the timetable and
 * the filters sidebar are under the same contexts. It keeps no state of its own.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'

/**
 * Kept outside the component, so the filter provider gets the same object on every render.
 */
const filterSettings = {
  includeJobAttributes: true,
  includeLocationAndClientAttributes: true,
  includeWorkerAttributes: true,
}

/** Every shift of the agency, week by week. */
export const ShiftsTimetablePage = () => (
  <ViewsProvider type="Timetable">
    <FilterProvider type="Shift" settings={filterSettings}>
      <Page type="Table">
        <ResourceViewProvider resource="shifts">
          <Timetable shiftsTableUri={staffRoutes.shifts.overview} defaultSwimlaneType="Worker" />
          <FiltersSidebar />
        </ResourceViewProvider>
      </Page>
    </FilterProvider>
  </ViewsProvider>
)
