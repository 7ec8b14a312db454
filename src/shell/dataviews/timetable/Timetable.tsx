import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit/array'
import { useMemo, useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Job, Shift } from '@/domain/records/shifts'
import { isNotCancelledShift } from '@/domain/shifts/rules'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { useShownDate } from '@/ui/calendar/useShownDate'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { ownProps, readableColor, space, themeColor } from '@/ui/theme/styles'
import { Toolbar } from '../../page/Toolbar'
import { useDataContext } from '../dataContext'
import { FilterNotice } from '../FilterNotice'
import { CutoffNotice } from './CutoffNotice'
import { GridRow, laneHeadStyle } from './grid'
import { listLaneRows } from './laneRows'
import { MobileUnfriendlyGate } from './MobileUnfriendlyGate'
import { timetableLaneHeadWidth } from './measures'
import { PeriodNavigator } from './PeriodNavigator'
import { getOrderKey, TimetableSwimlaneType } from './swimlaneType'
import { TimetableDayHeader } from './TimetableDayHeader'
import { TimetableLane } from './TimetableLane'
import type { ShiftCardOptions } from './TimetableShiftCard'
import { useTimetableLanes } from './useTimetableLanes'
import { alignToDay, listShownDays } from './weeks'

/** Whose shifts show; all when none is given. */
interface ShiftOwners {
  client?: Pick<Client, 'id'> | null
  location?: Pick<Location, 'id'> | null
  job?: Pick<Job, 'id'> | null
  worker?: Pick<Worker, 'id'> | null
}

interface TimetableProps extends ShiftOwners, ShiftCardOptions {
  /** The day of the week that comes first; 0 begins at the chosen date. */
  startOnDay?: number
  numberOfDays?: number
  defaultSwimlaneType?: TimetableSwimlaneType
  /** Where shifts are listed that the store doesn't hold any more. */
  shiftsTableUri: string
}

/** The shifts around it, day by day. */
export const Timetable = (props: TimetableProps) => (
  <MobileUnfriendlyGate>
    <ShownTimetable {...props} />
  </MobileUnfriendlyGate>
)

const isSwimlaneType = (value: unknown): value is TimetableSwimlaneType =>
  TimetableSwimlaneType.keys.some((key) => key === value)

/** The date and the grouping, which are kept in the address. */
function useTimetableState(defaultSwimlaneType: TimetableSwimlaneType) {
  const [date, setDate] = useShownDate()
  const [type, setType] = useQueryParam({ name: 'groeperen', defaultValue: defaultSwimlaneType })
  return {
    date,
    setDate,
    type: isSwimlaneType(type) ? type : ('None' as const),
    setType,
  }
}

function ShownTimetable({
  client,
  location,
  job,
  worker,
  startOnDay = 1,
  numberOfDays = 7,
  defaultSwimlaneType = 'None',
  shiftsTableUri,
  ...givenOptions
}: TimetableProps) {
  const { t, word } = useI18n('modules.timetable')
  const { formatDateRange } = useLocale()
  const nameType = useEnumLabel(TimetableSwimlaneType)
  const { date, setDate, type, setType } = useTimetableState(defaultSwimlaneType)
  const days = listShownDays({ date, startOnDay, numberOfDays })
  const shifts = useOwnShifts({ client, location, job, worker })
  const lanes = useTimetableLanes({ shifts: useShownShifts(shifts, days, type), swimlaneType: type })
  const { records = [], allRecords = [] } = useDataContext() ?? {}
  const isFiltered = records.length < allRecords.length
  const cutoffDate = useShiftSyncCutoffDate()
  const isBeforeCutoff = alignToDay(date, 1) < cutoffDate
  const options = useSteadyValue<ShiftCardOptions>({
    showLocation: !location && type !== 'Location',
    showRole: type !== 'Role',
    showWorker: !worker && type !== 'Worker',
    showJob: !job && type !== 'Job',
    ...givenOptions,
  })
  const hasHead = type !== 'None'
  const rows = useMemo(() => listLaneRows(lanes), [lanes])
  const [scroller, setScroller] = useState<HTMLElement | null>(null)

  return (
    <>
      <Toolbar style={{ flexWrap: 'wrap' }}>
        <Growing>
          <PeriodNavigator
            date={date}
            onChangeDate={setDate}
            numberOfDays={numberOfDays}
            startOnDay={startOnDay}
            shifts={shifts}
          />
        </Growing>
        <FieldLayout label={t('group-by')} style={{ width: '15rem' }}>
          <EnumSelect enumeration={TimetableSwimlaneType} disableSearch value={type} onChange={setType} />
        </FieldLayout>
      </Toolbar>
      <FilterNotice />
      <Scroller
        ref={setScroller}
        role="table"
        aria-rowcount={rows.length + 1}
        aria-label={formatDateRange(days[0] ?? date, days.at(-1) ?? date)}
        // the keyboard scrolls it
        tabIndex={0}
        hasHead={hasHead}
      >
        <HeaderRow role="row" aria-rowindex={1} numberOfDays={numberOfDays} hasHead={hasHead}>
          {hasHead && <Corner role="columnheader">{nameType(type)}</Corner>}
          {days.map((day) => (
            <TimetableDayHeader key={toApiDate(day)} date={day} />
          ))}
        </HeaderRow>
        <Lanes role="rowgroup">
          <VirtualRows
            scroller={scroller}
            count={rows.length}
            estimatedHeight={90}
            getKey={(index) => rows[index]?.key ?? index}
            renderRow={(index) => {
              const shown = rows[index]
              return shown && <TimetableLane row={shown} rowIndex={index + 2} days={days} options={options} />
            }}
          />
        </Lanes>
      </Scroller>
      {isBeforeCutoff && (
        <CutoffNotice date={cutoffDate} firstDate={days[0] ?? date} shiftsTableUri={shiftsTableUri} />
      )}
      {!isBeforeCutoff && !lanes.length && (
        <NoContent message={isFiltered ? word('nothing-found') : t('empty')} margin={3} />
      )}
    </>
  )
}

/** The shifts of the given client, location, job and worker that still count. */
function useOwnShifts({ client, location, job, worker }: ShiftOwners): readonly Shift[] {
  const records = useDataContext<Shift>()?.records
  const [clientId, locationId, jobId, workerId] = [client?.id, location?.id, job?.id, worker?.id]
  return useMemo(() => {
    const isOwn = (wanted: number | undefined, id: unknown) => wanted === undefined || wanted === id
    return (records ?? []).filter(
      (shift) =>
        isNotCancelledShift(shift) &&
        isOwn(clientId, shift.client_id) &&
        isOwn(locationId, shift.location_id) &&
        isOwn(jobId, shift.job_id) &&
        isOwn(workerId, shift.worker_id),
    )
  }, [records, clientId, locationId, jobId, workerId])
}

/** The shifts of the days in view, in the order of the timetable. */
function useShownShifts(shifts: readonly Shift[], days: readonly Date[], type: TimetableSwimlaneType) {
  const dates = days.map((day) => toApiDate(day)).join()
  return useMemo(() => {
    const shown = new Set(dates.split(','))
    const ordered = shifts
      .filter((shift) => shown.has(shift.date))
      .map((shift) => ({ shift, order: getOrderKey(shift, type) }))
    return sortBy(ordered, ['order']).map(({ shift }) => shift)
  }, [shifts, dates, type])
}

const Growing = styled.div`
  flex: 1 1 auto;
  max-width: 100%;
`

const Scroller = styled('div', ownProps())<{ hasHead: boolean }>`
  flex: 0 1 auto;
  min-height: 0;
  margin-top: ${space(2)};
  overflow: auto;
  scroll-padding-left: ${({ hasHead }) => (hasHead ? timetableLaneHeadWidth : 0)}rem;

  &:focus-visible {
    outline-offset: -2px;
  }

  /* what moves to the next sheet goes on below its height */
  @media print {
    overflow: visible;
  }
`

const HeaderRow = styled(GridRow)`
  position: sticky;
  top: 0;
  z-index: 2;
  background: ${themeColor('pageBackground')};
`

const Lanes = styled.div`
  /* its height is counted in whole pixels: without this, part of one would bring a scrollbar */
  padding-bottom: 1px;
`

const Corner = styled.div`
  ${laneHeadStyle}
  display: flex;
  align-items: end;
  padding: ${space(2)};
  color: ${readableColor('muted')};
`
