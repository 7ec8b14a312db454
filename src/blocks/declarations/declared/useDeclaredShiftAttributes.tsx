/*
 * Defines the columns and card fields of declared shifts: where each value comes from, how it is
 * formatted and when it is hidden. The hook looks at the records in the data context and the
 * locations in the store, because the on-call column appears only if some shift has such a type,
 * and a location gets more detail if its name isn't unique. `isCancelled` decides in the list as
 * well as in the table whether times may be shown. `showClientRates` changes the header of the
 * amount and leaves the surcharges out.
 */
import { countBy } from 'es-toolkit'
import { useMemo } from 'react'
import { ShiftDateCell } from '@/blocks/shifts/cells/ShiftDateCell'
import { ShiftTimesCell } from '@/blocks/shifts/cells/ShiftTimesCell'
import { formatHours, formatShiftTimes } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { useColumns } from '@/domain/cells/useColumns'
import { sumSurcharges } from '@/domain/declarations/declaredFigures'
import type { DeclaredShift } from '@/domain/declarations/declaredShifts'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { getLocationName } from '@/domain/labels/locationName'
import type { Location } from '@/domain/records/people'
import type { TableCellProps } from '@/shell/dataviews/columns'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Tags } from '@/ui/primitives/Tags'
import { SmallText } from '@/ui/primitives/text/SmallText'

/** Declared as not worked: its times are only those that were planned. */
const isCancelled = ({ declaration }: DeclaredShift): boolean =>
  Boolean(declaration.shift_attributes.is_cancelled)

/**
 * Undefined for a shift that isn't on call or was cancelled; the list takes that as the sign to
 * hide the field.
 */
const getOnCallTimes = (shift: DeclaredShift): string | undefined =>
  shift.on_call_shift_type && !isCancelled(shift) ? formatShiftTimes(shift, true) : undefined

/**
 * The list and the table cell both use this, so they show the same figure.
 */
const getSurcharges = ({ declarations }: DeclaredShift) => sumSurcharges(declarations)

/** What a table of declared shifts tells about each; its amounts are what the worker earns, or what is invoiced. */
export function useDeclaredShiftAttributes(showClientRates: boolean) {
  const { t, word, attr } = useI18n('components.declarations.declared-shifts')
  const missed = useNotWorkedLabel()
  const shifts = useDataContext<DeclaredShift>()?.records
  // One shift on call is enough for the column. Outside a data context there are no records, and
  // so no column.
  const hasOnCall = Boolean(shifts?.some(({ on_call_shift_type }) => on_call_shift_type))
  const locations = useSyncResource('locations')
  // How many locations in the store share each name, counted once instead of in each row.
  const countByName = useMemo(() => countBy(locations, getLocationName), [locations])
  // What the callback closes over has to be in the list at its end, or the columns could keep an
  // old value, such as a header from before `showClientRates` changed.
  return useColumns<DataViewAttribute<DeclaredShift>>(() => {
    // Two locations called Centrum give a count of 2, and both are then shown with more than the
    // name. A name that isn't in the store counts as 0 and stays short.
    const isSharedName = (location: Location | null | undefined) =>
      (countByName[getLocationName(location)] ?? 0) > 1
    const describeTimes = (shift: DeclaredShift) => (isCancelled(shift) ? missed : formatShiftTimes(shift))
    const currency = { dataType: 'currency', excelNumberFormat: excelNumberFormats.Currency } as const
    return [
      { accessor: 'worker_id', dataType: 'workerId', listRole: 'label', table: { minWidth: 135 } },
      {
        accessor: 'location_id',
        dataType: 'locationId',
        listRole: 'label',
        list: {
          render: ({ row: { location } }) =>
            isSharedName(location) ? getLocationTitle(location) : getLocationName(location),
        },
        table: {
          minWidth: 120,
          // For a shared name the table adds the client, where the list uses the location's title.
          render: ({ row: { location } }) => (
            <LocationLabel hideIcon location={location} showClient={isSharedName(location)} />
          ),
        },
      },
      {
        accessor: 'date',
        dataType: 'date',
        listRole: 'title',
        table: { fixedWidth: 225, render: ShiftDateCell },
      },
      {
        key: 'times',
        accessor: 'starts_at',
        formattedAccessor: describeTimes,
        header: attr('times'),
        listRole: 'meta',
        list: { icon: 'clock', render: ({ row }) => describeTimes(row) },
        table: {
          fixedWidth: 115,
          // `describeTimes` isn't used for this cell, so it needs its own check for a cancelled
          // day.
          render: ({ row }) => (isCancelled(row) ? missed : <ShiftTimesCell row={row} />),
        },
      },
      {
        accessor: 'hours_breaktime',
        listRole: 'meta',
        list: {
          ...modelIcons.breaktime,
          hidden: isCancelled,
          render: ({ row }) => formatHours(row.hours_breaktime),
        },
        table: false,
      },
      hasOnCall && {
        key: 'on-call',
        accessor: getOnCallTimes,
        header: attr('on_call_shift_type'),
        listRole: 'meta',
        list: {
          icon: ({ on_call_shift_type: type }) => (type ? OnCallShiftType.enum[type].icon : undefined),
          // The field exists as soon as one shift is on call, so each card has to check its own
          // shift.
          hidden: (shift) => !getOnCallTimes(shift),
          render: ({ row }) => (
            <>
              {getOnCallTimes(row)} (<ActivePeriods shift={row} />)
            </>
          ),
        },
        table: { fixedWidth: 130, render: OnCallCell },
      },
      {
        ...currency,
        accessor: 'display.hourly_rates',
        header: word('hourly-rate'),
        listRole: 'meta',
        list: {
          icon: 'coins',
          // `hourly_rates` is a list; an empty one would leave the text without a rate.
          hidden: ({ display }) => !display.hourly_rates.length,
          render: ({ row }) => word('per-hour', { rate: formatCurrency(row.display.hourly_rates) }),
        },
        table: { fixedWidth: 95 },
      },
      {
        accessor: 'display.worked_hours',
        header: t('worked-hours'),
        isNumber: true,
        listRole: 'meta',
        list: { icon: 'clock-desk' },
        render: ({ value }) => word('x-hours', { hours: formatHours(Number(value)) }),
        totals: true,
        table: { fixedWidth: 95 },
      },
      {
        ...currency,
        accessor: 'display.hours_amount',
        header: showClientRates ? word('amount') : t('hours-amount'),
        listRole: 'title',
        totals: true,
        table: { fixedWidth: 110, ...(!showClientRates && { render: EarnedCell }) },
      },
      !showClientRates && {
        key: 'surcharges',
        accessor: getSurcharges,
        listRole: 'meta',
        list: {
          ...modelIcons.surcharge,
          // Zero counts as no surcharges and hides the field.
          hidden: (shift) => !getSurcharges(shift),
          render: ({ row }) => labelled(attr('surcharges'), formatCurrency(getSurcharges(row))),
        },
        table: false,
      },
      {
        ...currency,
        accessor: 'display.expenses_amount',
        header: t('expenses-amount'),
        listRole: 'meta',
        list: { ...modelIcons.travelExpenses, hidden: ({ display }) => !display.expenses_amount },
        totals: true,
        table: { fixedWidth: 110 },
      },
    ]
  }, [t, word, attr, missed, hasOnCall, countByName, showClientRates])
}

/** The hours at their rate come to less than what was earned: the rest is below it. */
function EarnedCell({ row: shift, rowIndex, value }: TableCellProps<DeclaredShift>) {
  const { attr } = useI18n()
  // A negative index marks the row of totals, which shows its sum without surcharges.
  const isTotal = rowIndex < 0
  const surcharges = getSurcharges(shift)
  // The surcharges are part of the amount above them, not an addition to it: 160.00 for the hours
  // and 40.00 extra give 200.00 with 40.00 below.
  return (
    <Flex vertical alignItems="flex-end">
      {formatCurrency(Number(value))}
      {!isTotal && surcharges !== 0 && (
        <SmallText muted>
          <IconGlyph inline icon={modelIcons.surcharge.icon} aria-label={attr('surcharges')} />{' '}
          {formatCurrency(surcharges)}
        </SmallText>
      )}
    </Flex>
  )
}

function OnCallCell({ row: shift }: { row: DeclaredShift }) {
  const type = shift.on_call_shift_type
  // Past this line the type is set and the shift isn't cancelled, so `getOnCallTimes` has a text
  // for the tag.
  if (!type || isCancelled(shift)) return null
  return (
    <Flex vertical alignItems="flex-start">
      <Tags
        fontSize={1}
        tags={[
          { key: type, color: 'muted', icon: OnCallShiftType.enum[type].icon, label: getOnCallTimes(shift) },
        ]}
      />
      <SmallText muted>
        <ActivePeriods shift={shift} />
      </SmallText>
    </Flex>
  )
}

/** When the worker was called. */
function ActivePeriods({ shift }: { shift: DeclaredShift }) {
  const { word, attr } = useI18n()
  const periods = shift.on_call_active_periods ?? []
  // Two periods give both times with a comma between them. A missing or empty list gives an empty
  // text, and the word for no takes its place.
  const times = periods.map((period) => formatShiftTimes(period)).join(', ')
  return labelled(attr('on_call_active_periods'), times || word('no'))
}
