/*
 * Builds the attribute list for a view of shifts, where an entry can describe both how a value
 * sits on a card (`listRole`, `list`) and how it fills a table column (`table`). Entries that
 * depend on rates, shift types or the caller's hidden columns are written as conditions, so one
 * that doesn't apply is `false` in the raw list. A last pass drops those and the hidden ones, and
 * gives the chosen titles their role, keeping the order of the rest. `useColumns` receives this
 * work as a function along with the values it depends on.
 */
import { ShiftDateCell } from '@/blocks/shifts/cells/ShiftDateCell'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { ClientRateCell, ShiftRatesCell } from '@/domain/cells/ShiftRatesCell'
import { ShiftWorkerCell } from '@/domain/cells/ShiftWorkerCell'
import { useColumns } from '@/domain/cells/useColumns'
import { ShiftStatus } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { type DataViewAttribute, getAttributeName } from '@/shell/dataviews/list/attribute'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { ShiftFlowStatusCell } from './ShiftFlowStatusCell'
import { ShiftLocationCell } from './ShiftLocationCell'
import { TimesCell, TimesOnCard } from './ShiftTableTimes'
import { ShiftTypeCell } from './ShiftTypeCell'
import { LocationNameOfShift, WorkerNameOfShift } from './shiftCardNames'
import { listAttributes, type ShiftColumn } from './shiftColumns'
import { useShownRates } from './useShownRates'

/**
 * Leaving out `hideColumns` hides nothing, and leaving out `titleColumns` makes the date the
 * title.
 */
export interface ShiftColumnChoice {
  /**
   * Hiding `worker` also adds something: the table then gets the flow status column.
   */
  hideColumns?: readonly ShiftColumn[]
  /** What a card has in its title. */
  titleColumns?: readonly ShiftColumn[]
}

/** What a table of shifts tells about each, as far as it concerns the signed-in user. */
export function useShiftAttributes({ hideColumns = [], titleColumns = ['date'] }: ShiftColumnChoice) {
  const { attr, word } = useI18n()
  const { formatDate } = useLocale()
  const shownRates = useShownRates()
  // Without any shift types the column is left out altogether, rather than shown empty.
  const hasShiftTypes = useOptionalSyncResource('shiftTypes').length > 0
  // These arrays are new on each render, so the dependencies below hold their joined text: equal
  // choices then count as unchanged.
  const [hidden, titles] = [listAttributes(hideColumns), listAttributes(titleColumns)]

  return useColumns<DataViewAttribute<Shift>>(() => {
    const attributes: (DataViewAttribute<Shift> | false)[] = [
      { accessor: 'status', dataType: ShiftStatus, listRole: 'label', table: false },
      {
        accessor: 'location_name',
        header: attr('location'),
        listRole: 'meta',
        list: { ...modelIcons.location, render: LocationNameOfShift },
        table: { width: 1.25, minWidth: 165, render: ShiftLocationCell },
      },
      {
        accessor: 'date',
        listRole: 'title',
        list: { render: ({ row }) => formatDate(row.date, dateFormats.friendlyWithShortWeekDay) },
        table: { fixedWidth: 221, render: ShiftDateCell },
      },
      hasShiftTypes && {
        accessor: 'shift_type_code',
        header: attr('shift-type'),
        listRole: 'meta',
        list: { ...modelIcons.shiftType, hidden: ({ shift_type_code }) => !shift_type_code },
        table: { fixedWidth: 76, render: ShiftTypeCell },
      },
      {
        key: 'times',
        accessor: 'starts_at',
        header: attr('times'),
        listRole: 'meta',
        list: { icon: 'clock', render: TimesOnCard },
        table: { fixedWidth: 122, render: TimesCell },
      },
      {
        accessor: 'number_of_workers',
        header: <IconGlyph icon={modelIcons.numberOfWorkers.icon} title={attr('number_of_workers')} />,
        listRole: 'label',
        list: { icon: 'users', hidden: ({ number_of_workers }) => (number_of_workers ?? 1) < 2 },
        table: { fixedWidth: 57 },
      },
      { accessor: 'role_id', dataType: 'roleId', listRole: 'label', table: { minWidth: 181 } },
      {
        accessor: 'worker_name',
        header: attr('worker'),
        listRole: 'meta',
        list: {
          icon: modelIcons.worker.icon,
          color: 'primary',
          // A shift without a worker has no worker line on its card; the table column stays, and
          // its cell deals with the gap.
          hidden: ({ worker_id }) => !worker_id,
          render: WorkerNameOfShift,
        },
        table: { minWidth: 145, render: ShiftWorkerCell },
      },
      hideColumns.includes('worker') && {
        key: 'flow-status',
        accessor: 'status',
        header: attr('status'),
        table: { fixedWidth: 80, render: ShiftFlowStatusCell },
      },
      shownRates.worker && {
        accessor: 'worker_rate',
        header: attr('rates'),
        dataType: 'currency',
        listRole: 'meta',
        list: {
          // A rate of 0 is hidden on cards just like a missing one.
          hidden: ({ worker_rate }) => !worker_rate,
          render: ({ row }) => word('per-hour', { rate: formatCurrency(row.worker_rate) }),
        },
        table: { fixedWidth: 176, render: ShiftRatesCell, isNumber: false },
      },
      shownRates.client &&
        !shownRates.worker && {
          accessor: 'client_rate',
          header: attr('rates'),
          table: { fixedWidth: 140, render: ClientRateCell },
        },
    ]
    // Returning an empty array drops an entry, while a single object is kept as it is. A title
    // gets a copy with another `listRole`, so a `meta` entry named in `titles` becomes a `title`.
    // Nothing is demoted: the date has that role of its own, and loses its place only by being
    // hidden.
    return attributes.flatMap((attribute) => {
      // For a skipped entry this is `false` itself, which the next line filters out together with
      // nameless ones.
      const name = attribute && getAttributeName(attribute)
      if (!attribute || !name || hidden.includes(name)) return []
      return titles.includes(name) ? { ...attribute, listRole: 'title' } : attribute
    })
  }, [
    attr,
    word,
    formatDate,
    shownRates.worker,
    shownRates.client,
    hasShiftTypes,
    hidden.join(),
    titles.join(),
  ])
}
