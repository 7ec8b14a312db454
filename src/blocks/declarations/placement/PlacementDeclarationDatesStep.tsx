/*
 * Lets the user pick the days that were worked, within the period that the placement allows up to
 * now. The picked dates come from the form and go back to it as a whole list through onSetDates,
 * so no choice is kept here. Days that already have shifts are marked in the calendar, from the
 * store and, where that doesn't reach back far enough, from the server. Below it stand the period
 * and a link to the shifts that exist already.
 */
import { type ReactNode, useMemo } from 'react'
import { useAuth } from '@/core/auth/context'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { filterFromObject } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useListJoiner } from '@/core/titles/useListJoiner'
import { getDeclarablePeriod } from '@/domain/declarations/placementDays'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { MultiDatePicker } from '@/ui/calendar/picker/MultiDatePicker'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { FormSection } from '@/ui/forms/FormSection'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { usePlacementPlaces } from './usePlacementLocations'

interface PlacementDeclarationDatesStepProps {
  placement: Placement
  /** Those that are picked. */
  dates: readonly ApiDate[]
  onSetDates: (dates: Date[]) => void
}

/**
 * One array for all renders: a new default each time would make the marked days be worked out
 * again on each render without records.
 */
const noShifts: Shift[] = []

/** On which days was worked. */
export function PlacementDeclarationDatesStep(props: PlacementDeclarationDatesStepProps) {
  const { placement, dates, onSetDates } = props
  const { t } = useI18n('modules.placements.declare')
  const { isWorker } = useAuth()
  const { formatDateRange } = useLocale()
  const joinList = useListJoiner()
  // The first can lie after the last, if the placement ended too long ago or has yet to begin. The
  // text on the period is then left out.
  const [first, last] = getDeclarablePeriod(placement, useToday())
  const pickedDates = useMemo(() => dates.map((date) => parseDate(date)), [dates])
  const dayStates = useBookedDays(placement, first)

  // Workers go to their own declared shifts, staff to those of this placement.
  const shiftsUri = isWorker
    ? workerAppRoutes.declarations.declaredShifts
    : staffRoutes.administration.placements.show(placement.id).shifts
  // Kept between renders, because a component made anew is another type to React, which would
  // mount the link again each time.
  const ShiftsLink = useMemo(
    () =>
      ({ children }: { children?: ReactNode }) => <RouterLink to={shiftsUri}>{children}</RouterLink>,
    [shiftsUri],
  )

  return (
    <FormSection>
      <Markdown source={t('intro', { locations: joinList(usePlacementPlaces(placement), 'and-or') })} />
      <MultiDatePicker
        dates={pickedDates}
        onChange={onSetDates}
        minDate={parseDate(first)}
        maxDate={parseDate(last)}
        defaultDate={parseDate(last)}
        endWithDefaultDate
        dayStates={dayStates}
      />
      <InfoMessage unimportant>
        {/* of a placement that is long over, or has yet to begin, no day is left */}
        {first <= last && `${t('period', { period: formatDateRange(first, last) })} `}
        {t('edit-declarations', undefined, { tags: [ShiftsLink] })}
      </InfoMessage>
    </FormSection>
  )
}

/** The days on which the worker has shifts already. */
function useBookedDays({ worker_id }: Pick<Placement, 'worker_id'>, first: ApiDate) {
  // Used for the store and the server alike, so both parts hold the same kind of shifts.
  const filter = { worker_id, status: ['Booked', 'Declared'] }
  const stored = useSyncFilteredModels('shifts', filter)
  // staff can declare days of which their store holds nothing any more
  const cutoff = toApiDate(useShiftSyncCutoffDate())
  // From the first day that can be declared until the date from which the store has shifts. If the
  // first day isn't before that date, the query below stays off.
  const date = { type: 'Date', operator: 'BETWEEN', value: first, valueMax: cutoff }
  const { records: earlier = noShifts } = useUpToDateApiQuery<Shift>(
    '/resources/shifts',
    { filter: filterFromObject({ ...filter, date }), pageSize: 1000 },
    ['shifts'],
    { enabled: first < cutoff, isSilent: true },
  )
  return useMemo(() => {
    // A shift on the border may occur in both lists. That does no harm, as the result has one
    // entry for each date.
    const shifts = [...stored, ...earlier]
    // Gathered beforehand, because a later shift on a date overwrites the entry of an earlier one.
    // A day with a declared morning and a booked evening is thus marked as declared in either
    // order.
    const declared = new Set(shifts.filter(({ status }) => status === 'Declared').map(({ date }) => date))
    return Object.fromEntries(
      shifts.map(({ date }) => [date, { hasBooking: true, hasDeclaredShift: declared.has(date) }]),
    )
  }, [stored, earlier])
}
