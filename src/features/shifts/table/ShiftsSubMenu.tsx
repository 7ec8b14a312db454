import { staffRoutes } from '@/core/routes/staffRoutes'
import { useRoute } from '@/core/routes/useRoute'
import type { ViewType } from '@/domain/records/enumKeys'
import { SavedViewsSubMenu } from '@/shell/navigation/SavedViewsSubMenu'

/** The pages that list shifts, each with its saved views, in the menu of their section. */
export const ShiftsSubMenu = () => (
  <>
    <ViewsOfPage type="OpenShift" path={staffRoutes.shifts.openShifts} />
    <ViewsOfPage type="Shift" path={staffRoutes.shifts.overview} />
    <ViewsOfPage type="Timetable" path={staffRoutes.shifts.timetable} />
  </>
)

/** A page with its saved views; nothing for a page that isn't there. */
export function ViewsOfPage({ type, path }: { type: ViewType; path: string }) {
  const route = useRoute(path, undefined, true)?.route
  return route && <SavedViewsSubMenu type={type} route={route} />
}
