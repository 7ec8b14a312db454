/*
 * Draws grouped open shifts as a list, with the records coming from the data provider around it.
 * The attribute table decides which part of a row each value fills, and small cell components draw
 * the values that need a hook or a label. A row leads to the planning of its first shift, which is
 * the earliest to start.
 */
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { getLocationName } from '@/domain/labels/locationName'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import type { RecordListOptions } from '@/shell/dataviews/columns'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { ActiveRequest } from './useActiveRequests'

/** The requests around it; each leads to its planning. */
export const ActiveRequestsList = (options: RecordListOptions<ActiveRequest>) => (
  <DataView<ActiveRequest>
    {...options}
    alwaysAs="List"
    attributes={attributes}
    getRowKey={({ key }) => key}
    list={{ itemIcon: modelIcons.request.icon }}
    linkTo={({ shifts: [shift] }) => getShiftPlanningUri(shift)}
  />
)

interface CellProps {
  row: ActiveRequest
}

const RequestedRole = ({ row }: CellProps) => row.role && <RoleLabel role={row.role} />

/**
 * Spans the first to the last shift date of the group, so shifts on 3 and 9 May read as one period
 * even if nothing falls in between.
 */
const RequestPeriod = ({ row }: CellProps) => useLocale().formatDateRange(...row.dateRange)

const ShiftCount = ({ row }: CellProps) =>
  useBundleTranslator('words')('x-shifts', { count: row.shifts.length })

/**
 * Standing below the component does no harm, as it is read only when the list renders.
 */
const attributes: DataViewAttribute<ActiveRequest>[] = [
  { key: 'role', listRole: 'tag', list: { render: RequestedRole } },
  { key: 'location', listRole: 'title', accessor: ({ location }) => getLocationName(location) },
  { key: 'period', listRole: 'meta', list: { icon: 'calendar', render: RequestPeriod, header: false } },
  { key: 'shifts', listRole: 'meta', list: { icon: 'calendar-day', render: ShiftCount, header: false } },
]
