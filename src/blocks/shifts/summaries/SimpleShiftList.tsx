/*
 * Shows a fixed set of shifts in a data view, either as one list or split into sections with a
 * heading each. SimpleShiftList makes the attributes once with useShiftAttributes and uses them
 * for every section. Each list gets a DataProvider of its own, holding just its own records.
 * Columns that a heading makes needless are hidden on top of those the caller hides.
 */
import { groupBy } from 'es-toolkit'
import type { ComponentProps } from 'react'
import { ShiftTimesCell } from '@/blocks/shifts/cells/ShiftTimesCell'
import { ShiftLocationCell } from '@/blocks/shifts/table/ShiftLocationCell'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { formatShiftTimes } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { ShiftPlanningLinkCell } from '@/domain/cells/ShiftPlanningLinkCell'
import { ShiftRatesCell } from '@/domain/cells/ShiftRatesCell'
import { ShiftWorkerCell } from '@/domain/cells/ShiftWorkerCell'
import { useColumns } from '@/domain/cells/useColumns'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { GroupShiftsBy } from '@/domain/enums/shiftGroups'
import { ShiftAudience, ShiftFlowPreset } from '@/domain/enums/shifts'
import { PoolLabel } from '@/domain/labels/PoolLabel'
import type { Shift } from '@/domain/records/shifts'
import { getAudiencePoolId, isOpenShift } from '@/domain/shifts/rules'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ShiftGroupHeader } from './ShiftGroupHeader'

/**
 * Attributes and `inline` are left out because the component sets them itself; other props of
 * DataView are passed on to each list.
 */
interface SimpleShiftListProps extends Omit<ComponentProps<typeof DataView<Shift>>, 'attributes' | 'inline'> {
  shifts: readonly Shift[]
  groupBy?: GroupShiftsBy
  /** Leads from each open shift to its planning. */
  showPlanningLink?: boolean
}

/** A small set of shifts; in groups, each under a heading, if asked for. */
export function SimpleShiftList({
  shifts,
  groupBy: grouping,
  showPlanningLink,
  hideAttributes = [],
  ...view
}: SimpleShiftListProps) {
  // Called before the split into groups, as a hook can't run inside the loop over them.
  const attributes = useShiftAttributes(showPlanningLink)
  // Takes the hidden columns as an argument because they differ: the caller's own for a single
  // list, and more of them under a heading.
  const showList = (listed: readonly Shift[], hidden: readonly string[]) => (
    // a filter of the page is about the page's own shifts
    <DataProvider records={listed} disableFilters>
      <DataView {...view} inline attributes={attributes} hideAttributes={hidden} />
    </DataProvider>
  )
  if (!grouping) return showList(shifts, hideAttributes)

  // The entry of the enum gives both the value to group by and the columns that the heading
  // already tells. For shifts with values 12, 5 and 12 in turn, the keys are `_12` and `_5`, and
  // the group of 12 stays first; as bare numbers JavaScript would list 5 before 12.
  const { groupBy: getGroup, hideAttributes: needless = [] } = GroupShiftsBy.enum[grouping]
  // a letter in front keeps the order of the first shifts: number keys would be sorted
  const groups = Object.entries(groupBy(shifts, (shift) => `_${getGroup(shift)}`))
  // Groups come from shifts that exist, so none is empty and each heading has a first shift to
  // read its names from. With no shifts at all there are no sections.
  return (
    <Flex vertical gap={3}>
      {groups.map(([key, group]) => (
        <section key={key}>
          <ShiftGroupHeader shifts={group} groupBy={grouping} margin={[0, 0, 2]} />
          {showList(group, [...hideAttributes, ...needless])}
        </section>
      ))}
    </Flex>
  )
}

/**
 * Builds the columns for both forms of the view: `table` holds what applies to the table, `list`
 * and `listRole` what applies to the list.
 */
function useShiftAttributes(showPlanningLink?: boolean) {
  const { attr, word } = useI18n()
  const isStaff = isStaffUser(useAuthContext()?.user)
  // The columns are made from the values in the dependency list at the end; anything else that the
  // callback comes to read must be added there, or the columns can go stale. Rates are for staff
  // and the planning link is there on request; otherwise their entries are falsy. In the list, a
  // shift without a worker hides that line, and one that isn't open hides the planning link.
  return useColumns<DataViewAttribute<Shift>>(
    () => [
      {
        accessor: 'location_id',
        dataType: 'locationId',
        listRole: 'meta',
        table: { minWidth: 150, render: ShiftLocationCell },
      },
      { accessor: 'date', dataType: 'date', listRole: 'title', table: { fixedWidth: 150 } },
      {
        key: 'times',
        header: attr('times'),
        accessor: 'starts_at',
        listRole: 'meta',
        list: { icon: 'clock', render: ({ row }) => formatShiftTimes(row) },
        table: { fixedWidth: 120, render: ShiftTimesCell },
      },
      {
        accessor: 'worker_id',
        dataType: 'workerId',
        listRole: 'meta',
        list: { hidden: ({ worker_id }) => !worker_id },
        table: { minWidth: 150, render: ShiftWorkerCell },
      },
      {
        accessor: 'number_of_workers',
        header: <IconGlyph icon={modelIcons.numberOfWorkers.icon} title={attr('number_of_workers')} />,
        table: { fixedWidth: 80 },
      },
      { accessor: 'role_id', dataType: 'roleId', listRole: 'meta', table: { minWidth: 140 } },
      { accessor: 'flow_preset', dataType: ShiftFlowPreset, listRole: 'meta', table: { minWidth: 110 } },
      { accessor: 'audience', listRole: 'meta', list: { header: false }, render: AudienceCell },
      isStaff && {
        key: 'rates',
        header: attr('rates'),
        accessor: 'worker_rate',
        render: ShiftRatesCell,
        table: { fixedWidth: 160 },
      },
      showPlanningLink && {
        key: 'planning',
        header: word('planning'),
        disableSorting: true,
        listRole: 'body',
        list: { header: false, hidden: (shift) => !isOpenShift(shift) },
        render: ShiftPlanningLinkCell,
        table: { fixedWidth: 140 },
      },
    ],
    [attr, word, isStaff, showPlanningLink],
  )
}

/** To whom a shift is offered; the pool itself where it is one. */
function AudienceCell({ row: shift }: { row: Shift }) {
  // The label depends on the pool being found, not on the value of the audience. When the lookup
  // gives no pool, the general name of the audience is shown.
  const pool = useSyncModel('pools', getAudiencePoolId(shift))
  return pool ? (
    <PoolLabel pool={pool} />
  ) : (
    <EnumValueLabel enumeration={ShiftAudience} value={shift.audience} />
  )
}
