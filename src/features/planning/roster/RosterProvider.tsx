/*
 * Gathers what the roster shows and shares it through one context. The address and localStorage
 * give the period and preferences, and the period's date range then selects the shifts from the
 * store. Those shifts decide which workers get a row and which shifts count as open, and the
 * largest number of open shifts on a date sets the height of their row. The concept toggle runs
 * through all of these steps, so rows, sorting and open shifts have to use the same value.
 */
import { groupBy, sortBy, uniq } from 'es-toolkit'
import { type ReactNode, useEffect, useMemo } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { useSyncModels } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { listPoolWorkerIds } from '@/domain/pools/poolMembers'
import { listShownRoleIds } from '@/domain/pools/poolShifts'
import { countOpenPositions } from '@/domain/pools/positions'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { useExistingConcepts } from '@/domain/shifts/useExistingConcepts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { mergeFilters } from '@/shell/dataviews/mergeFilters'
import { useShownDate } from '@/ui/calendar/useShownDate'
import { datesInRange } from '@/ui/calendar/viewRange'
import { readLetterScale } from '@/ui/layout/letterScale'
import { usePeriodParam } from '../board/usePeriodParam'
import { getPeriodRange } from '../board/viewPeriod'
import { RosterContext, type RosterContextValue, type RosterProviderProps } from './rosterContext'
import { RosterViewPeriod } from './rosterViewPeriod'
import { getHeightForChips } from './rows/cellHeight'
import { RosterSortWorkersBy, sortRosterRows } from './rows/sortWorkersBy'
import { useRosterWorkers } from './rows/useRosterWorkers'
import { useRosterAtoms } from './useRosterAtoms'

/**
 * localStorage can hold anything, such as a key that is no longer in an enumeration, so stored
 * values pass through these guards.
 */
const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'
const isViewPeriod = (value: unknown): value is RosterViewPeriod =>
  RosterViewPeriod.keys.some((key) => key === value)
const isSortKey = (value: unknown): value is RosterSortWorkersBy =>
  RosterSortWorkersBy.keys.some((key) => key === value)

/** The days that show: as the address says, else of the period that was last used in this kind of roster. */
function useViewDates(kind: string) {
  const [lastPeriod, rememberPeriod] = useLocalStorageValue(
    `roster-context:default-view-period:${kind}`,
    isViewPeriod,
  )
  // The remembered period is handed in as the fallback, for an address that names no known one.
  const [period, setViewPeriod] = usePeriodParam(RosterViewPeriod, lastPeriod)
  const viewPeriod = period ?? 'Week'
  // A period that came from the address is remembered as well, not just one that was picked in the
  // panel.
  useEffect(() => rememberPeriod(viewPeriod), [rememberPeriod, viewPeriod])

  const [viewDate, setViewDate] = useShownDate()
  const viewDateRange = useMemo(
    () => getPeriodRange(RosterViewPeriod.enum[viewPeriod], viewDate),
    [viewPeriod, viewDate],
  )
  const viewDates = useMemo(() => datesInRange(viewDateRange).map((day) => toApiDate(day)), [viewDateRange])
  return { viewDate, setViewDate, viewPeriod, setViewPeriod, viewDateRange, viewDates }
}

function useViewPreferences(kind: string) {
  const [isCompact, setViewIsCompact] = useLocalStorageValue(
    `roster-context:view-is-compact:${kind}`,
    isBoolean,
  )
  // Concepts show until someone turns them off. `??` rather than `||` keeps a stored `false`.
  const [showsConcepts, setShowConceptBookings] = useLocalStorageValue(
    `roster-context:show-concept-bookings:${kind}`,
    isBoolean,
  )
  // This key has no `kind`, so pool rosters and others share one order, while the other
  // preferences are kept apart.
  const [sortKey, setSortWorkersBy] = useLocalStorageValue('roster:sort-workers-by', isSortKey)
  return {
    viewIsCompact: isCompact ?? false,
    setViewIsCompact,
    showConceptBookings: showsConcepts ?? true,
    setShowConceptBookings,
    sortWorkersBy: sortKey ?? 'Name',
    setSortWorkersBy,
  }
}

function useShiftsInRoster(
  { locations, roles, planningPool, shiftFilter }: RosterProviderProps,
  [first, last]: RosterContextValue['viewDateRange'],
): Shift[] {
  // The range includes both end dates. A booking at another location is not among these shifts, so
  // on its own it gives a worker no row.
  const filter = useFilterFromObject({
    status: ['Open', 'Concept', 'Booked', 'Declared'],
    location_id: locations.map(({ id }) => id),
    role_id: listShownRoleIds({ roles, planningPool }),
    date: { type: 'Date', operator: 'BETWEEN', value: toApiDate(first), valueMax: toApiDate(last) },
  })
  return useExistingConcepts(useSyncFilteredModels('shifts', mergeFilters(filter, shiftFilter)))
}

/** The roster of some locations and of a pool's members: all that its pieces read with `useRoster`. */
export function RosterProvider({ children, ...props }: RosterProviderProps & { children?: ReactNode }) {
  const { locations, roles, planningPool } = props
  const kind = planningPool ? 'pool' : 'non-pool'
  const view = useViewDates(kind)
  const preferences = useViewPreferences(kind)
  const atoms = useRosterAtoms()
  const { viewPeriod, viewDateRange } = view
  const { viewIsCompact, showConceptBookings, sortWorkersBy } = preferences

  const storeShifts = useShiftsInRoster(props, viewDateRange)
  // Start and end are joined into one text to compare, so shifts that start together are ordered
  // by their end.
  const shifts = useMemo(
    () => sortBy(storeShifts, [({ starts_at, ends_at }) => `${starts_at}-${ends_at}`]),
    [storeShifts],
  )
  // Booked workers come first, then members, then those in concept, without duplicates. With Carla
  // (7) booked and 5 and 6 as members, the ids are 7, 5, 6 before sorting.
  const bookedWorkerIds = compact(storeShifts.map(({ worker_id }) => worker_id))
  const memberIds = planningPool ? listPoolWorkerIds(planningPool) : []
  // a shift that they fill isn't among the open ones
  const conceptWorkerIds = showConceptBookings
    ? storeShifts.filter(isOpenShift).flatMap(({ worker_ids_in_concept }) => worker_ids_in_concept ?? [])
    : []
  const rows = useRosterWorkers({
    workers: useSyncModels('workers', uniq([...bookedWorkerIds, ...memberIds, ...conceptWorkerIds])),
    ...{ locations, planningPool, viewDateRange, showConceptBookings },
  })
  const workers = useMemo(
    () => sortRosterRows(rows, sortWorkersBy, showConceptBookings),
    [rows, sortWorkersBy, showConceptBookings],
  )

  // A shift for three with one worker in concept has two positions left and stays in. With one
  // position it drops out, until concepts are hidden. Dates without open shifts get no key, so
  // readers must expect `undefined`.
  const openShiftsPerDate = useMemo(() => {
    const open = shifts.filter(
      (shift) => isOpenShift(shift) && countOpenPositions([shift], showConceptBookings) > 0,
    )
    return groupBy(open, ({ date }) => date)
  }, [shifts, showConceptBookings])

  const sections = useMemo(() => {
    const { cellWidth } = RosterViewPeriod.enum[viewPeriod]
    // The 0 covers a period without open shifts, where `Math.max` of nothing would be -Infinity.
    const mostOpenShifts = Math.max(0, ...Object.values(openShiftsPerDate).map(({ length }) => length))
    const scale = readLetterScale()
    return {
      dates: {
        height: 71 * scale,
        columnWidth: (viewIsCompact ? cellWidth.compact : cellWidth.default) * scale,
      },
      workers: { width: 240 },
      openShifts: { rowHeight: getHeightForChips(mostOpenShifts) * scale },
    }
  }, [viewPeriod, viewIsCompact, openShiftsPerDate])

  // This object is new at each render, which by itself would render all readers of the context
  // again. Comparing by members relies on the memos above to keep unchanged parts identical.
  const value = useSteadyValue<RosterContextValue>(
    {
      ...{ locations, roles, planningPool, shifts, workers, openShiftsPerDate, sections, atoms },
      ...view,
      ...preferences,
    },
    hasSameMembers,
  )
  return <RosterContext value={value}>{children}</RosterContext>
}
