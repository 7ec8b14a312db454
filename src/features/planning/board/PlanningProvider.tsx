/*
 * Gathers what a planning board needs and hands it to the pieces below through one context. The
 * view settings come first, since their date range decides which shifts are read from the store.
 * Those shifts then lead everything else: the optations, the candidate workers, the board's atoms,
 * the sorted columns and the marks for roles and locations. Results are memoised step by step, so
 * a change of compactness, for instance, leaves the columns alone.
 */
import { groupBy, sortBy, uniq } from 'es-toolkit'
import { type ReactNode, useEffect, useMemo } from 'react'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import { toApiDate } from '@/core/dates/parse'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { joinFields } from '@/core/util/joinFields'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { listShownRoleIds } from '@/domain/pools/poolShifts'
import type { Optation } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { useExistingConcepts } from '@/domain/shifts/useExistingConcepts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { mergeFilters } from '@/shell/dataviews/mergeFilters'
import { useShownDate } from '@/ui/calendar/useShownDate'
import { readLetterScale } from '@/ui/layout/letterScale'
import { indexColor } from '@/ui/theme/palettes'
import { usePlanningWorkers } from '../candidates/usePlanningWorkers'
import { PlanningCellRatesProvider } from '../rates/PlanningCellRatesProvider'
import { SelectionSaver } from '../selection/SelectionSaver'
import {
  PlanningContext,
  type PlanningContextValue,
  type PlanningProviderProps,
  type PlanningShift,
} from './planningContext'
import { usePeriodParam } from './usePeriodParam'
import { usePlanningAtoms } from './usePlanningAtoms'
import { getPeriodRange, PlanningViewPeriod } from './viewPeriod'

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'
/**
 * Compares with the keys of the enum itself, so a period added there is accepted here too.
 */
const isViewPeriod = (value: unknown): value is PlanningViewPeriod =>
  PlanningViewPeriod.keys.some((key) => key === value)

type ViewSettings = Pick<
  PlanningContextValue,
  'viewDate' | 'setViewDate' | 'viewPeriod' | 'setViewPeriod' | 'viewDateRange'
>

/** The days that show: as the address says, else of the period that was last used on this kind of board. */
function useViewSettings({ planningPool, shiftsAreNotCreatedYet }: PlanningProviderProps): ViewSettings {
  // Part of two storage keys' wording: pool boards and other boards each remember a period of
  // their own.
  const kind = planningPool ? 'pool' : 'non-pool'
  const [lastPeriod, rememberPeriod] = useLocalStorageValue(
    `planning-context:default-view-period:${kind}`,
    isViewPeriod,
  )
  // new shifts all show, whenever they are
  const usualPeriod = shiftsAreNotCreatedYet ? null : lastPeriod
  const [period, setViewPeriod] = usePeriodParam(PlanningViewPeriod, usualPeriod)
  // From here on null is the one sign for "no period", and it leaves the date range undefined.
  const viewPeriod = period ?? null
  // Also remembers null, so a board left without a period opens that way again. Boards with
  // uncreated shifts don't write, or their missing default would replace the period remembered for
  // ordinary boards.
  useEffect(() => {
    if (!shiftsAreNotCreatedYet) rememberPeriod(viewPeriod)
  }, [shiftsAreNotCreatedYet, rememberPeriod, viewPeriod])

  const [viewDate, setViewDate] = useShownDate()
  // Keeps the same array while period and date stay the same, as the range goes into the context
  // value.
  const viewDateRange = useMemo(
    () => (viewPeriod ? getPeriodRange(PlanningViewPeriod.enum[viewPeriod], viewDate) : undefined),
    [viewPeriod, viewDate],
  )
  return { viewDate, setViewDate, viewPeriod, setViewPeriod, viewDateRange }
}

function useShiftsOnBoard(
  { locations, roles, planningPool, shiftFilter }: PlanningProviderProps,
  viewDateRange: ViewSettings['viewDateRange'],
): Shift[] {
  // Without a range the date condition is undefined, and shifts of whatever date qualify.
  const filter = useFilterFromObject({
    status: ['Open', 'Concept'],
    location_id: locations.map(({ id }) => id),
    role_id: listShownRoleIds({ roles, planningPool }),
    date: viewDateRange && {
      type: 'Date',
      operator: 'BETWEEN',
      value: toApiDate(viewDateRange[0]),
      valueMax: toApiDate(viewDateRange[1]),
    },
  })
  // The caller's filter is merged in before the store is read, so everything derived from the
  // shifts follows it as well.
  return useExistingConcepts(useSyncFilteredModels('shifts', mergeFilters(filter, shiftFilter)))
}

/** Says which board it is, and whose; shifts that aren't created yet are gone when theirs is left. */
function useBoardKey({ planningPool, shiftsAreNotCreatedYet, ...props }: PlanningProviderProps) {
  // Stands above the early return because React needs the same hooks in the same order on each
  // render.
  const owner = useOwnerKey()
  if (shiftsAreNotCreatedYet) return undefined
  // The order is fixed, and a list that isn't given differs from an empty one. With owner "o", no
  // pool, locations 4 and 7 and neither roles nor jobs, the key is ["o",null,[4,7],null,null].
  const places = [props.locations, props.roles, props.jobs].map((records) => records?.map(({ id }) => id))
  return JSON.stringify([owner, planningPool?.id, ...places])
}

/** By time, each with what workers answered. */
function createColumns(shifts: readonly Shift[], optations: readonly Optation[]): PlanningShift[] {
  const optationsByShift = groupBy(optations, ({ shift_id }) => shift_id)
  // The start decides and the end settles ties. The comparison is one of text, so it relies on
  // times written in a form whose text order is their time order. The list from the store itself
  // isn't reordered.
  return sortBy(shifts, [({ starts_at, ends_at }) => `${starts_at}-${ends_at}`]).map((shift) => {
    // A shift nobody answered gets two empty lists; an optation with another status lands in
    // neither.
    const answers = optationsByShift[shift.id] ?? []
    return joinFields(shift, {
      activeOptations: answers.filter(({ status }) => status === 'Active'),
      cancelledOptations: answers.filter(({ status }) => status === 'Cancelled'),
    })
  })
}

/** A colour for each id, in ascending order. */
const assignColors = (ids: readonly RecordId[], firstColor: number): Record<RecordId, string> =>
  Object.fromEntries(ids.map((id, index) => [id, indexColor(firstColor + index)]))

/**
 * Sorts by number, so 9 comes before 10. The sort works in place, but on the new array from uniq,
 * not on the caller's.
 */
const listDistinct = (ids: readonly RecordId[]) => uniq(ids).sort((one, other) => one - other)

/**
 * A pool without a role list counts as having several; a list of one or none doesn't.
 */
const allowsSeveralRoles = ({ role_ids }: Pool): boolean => !role_ids || role_ids.length > 1

/** Marks that tell shifts of several roles or locations apart. */
function describeShifts(shifts: readonly Shift[], planningPool?: Pool) {
  const roleIds = listDistinct(shifts.map(({ role_id }) => role_id))
  const locationIds = listDistinct(shifts.map(({ location_id }) => location_id))
  // Colours follow the rank of an id among those shown, not the id itself: roles 2 and 5 take
  // indexes 0 and 1, locations 1 and 4 take 3 and 4. If role 2 leaves the board, role 5 moves to
  // index 0. A pool with several roles shows the role even while its shifts happen to share one.
  return {
    roleColors: assignColors(roleIds, 0),
    locationColors: assignColors(locationIds, 3),
    showRolePerShift: roleIds.length > 1 || Boolean(planningPool && allowsSeveralRoles(planningPool)),
    showLocationPerShift: locationIds.length > 1,
    containsShiftsWithOverlap: getOverlappingShifts(shifts, shifts).length > 0,
  }
}

/** The planning board of some locations: all that its pieces read with `usePlanning`. */
export function PlanningProvider({ children, ...props }: PlanningProviderProps & { children?: ReactNode }) {
  const { locations, roles, jobs, planningPool, shiftsAreNotCreatedYet, onBook } = props
  const view = useViewSettings(props)
  const storeShifts = useShiftsOnBoard(props, view.viewDateRange)
  const optations = useSyncFilteredModels('optations', { shift_id: storeShifts.map(({ id }) => id) })
  const candidates = usePlanningWorkers({ shifts: storeShifts, pool: planningPool })
  // The range becomes text, which compares by value where a new array wouldn't.
  const atoms = usePlanningAtoms(storeShifts, {
    period: view.viewDateRange?.map((date) => toApiDate(date)).join(),
    boardKey: useBoardKey(props),
  })
  const [isCompact, setViewIsCompact] = useLocalStorageValue(
    `planning-context:view-is-compact:${planningPool ? 'pool' : 'non-pool'}`,
    isBoolean,
  )
  const viewIsCompact = isCompact ?? false

  const shifts = useMemo(() => createColumns(storeShifts, optations), [storeShifts, optations])
  const marks = useMemo(() => describeShifts(storeShifts, planningPool), [storeShifts, planningPool])
  const hasMarks = marks.showRolePerShift || marks.showLocationPerShift
  // At scale 1.5 a compact board with marks has a header of 231 pixels, columns of 72 and rows of
  // 72, but names of 286 rather than 330, as their scale stops at 1.3.
  const sections = useMemo(() => {
    const scale = readLetterScale()
    return {
      shifts: { height: (hasMarks ? 154 : 142) * scale, columnWidth: (viewIsCompact ? 48 : 84) * scale },
      // the names take some of the width, and leave the rest to the cells
      workers: { width: (viewIsCompact ? 220 : 280) * Math.min(scale, 1.3), rowHeight: 48 * scale },
    }
  }, [hasMarks, viewIsCompact])

  // The shiftFilter isn't passed on; the shifts here have already been through it.
  const value = useSteadyValue<PlanningContextValue>(
    {
      ...{ locations, roles, jobs, planningPool, shiftsAreNotCreatedYet, onBook },
      ...view,
      ...candidates,
      ...marks,
      ...{ shifts, sections, viewIsCompact, setViewIsCompact, atoms },
    },
    hasSameMembers,
  )
  // Both wrappers stand inside the context, so they can call usePlanning as well.
  return (
    <PlanningContext value={value}>
      <SelectionSaver>
        <PlanningCellRatesProvider>{children}</PlanningCellRatesProvider>
      </SelectionSaver>
    </PlanningContext>
  )
}
