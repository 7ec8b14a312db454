import { sortBy, uniqBy } from 'es-toolkit'
import { compact } from '@/core/util/lists'
import type { ShiftDeclaration } from '@/domain/actions/declarations'
import { isExpenseComponent } from '@/domain/enums/costs'
import type { Location } from '@/domain/records/people'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, Shift } from '@/domain/records/shifts'
import {
  buildDeclaredExpenses,
  keepDeclaredExpenses,
  orderDeclarableExpenses,
  selectDeclarableExpenses,
} from './expenses'
import { isDeclarationLocked } from './lock'
import { getPlannedOnCallTimes } from './onCallTimes'
import { type SummedDeclaration, sumDeclarations, sumWorkedDeclarations } from './sumDeclarations'

/** A shift as a declaring form needs it; its settings hold only the expenses of its day. */
export interface PreparedShift extends Shift {
  location?: Location
  /** Stands for all declarations of the shift, which are there oldest first. */
  summed_declaration?: SummedDeclaration
}

interface DeclaringResources {
  costComponents: readonly CostComponent[]
  locations: readonly Location[]
}

/** Gives shifts what a declaring form reads of them. */
export function prepareShifts(
  shifts: readonly Shift[],
  existing: readonly Declaration[],
  { costComponents, locations }: DeclaringResources,
): PreparedShift[] {
  const locationById = new Map(locations.map((location) => [location.id, location]))
  return shifts.map((shift) => {
    const { declaration_settings: settings } = shift
    const declarations = sortBy(
      existing.filter(({ shift_id }) => shift_id === shift.id),
      ['id'],
    )
    return {
      ...shift,
      location: locationById.get(shift.location_id),
      declaration_settings: keepDeclaredExpenses(
        settings && selectDeclarableExpenses(settings, shift.date, costComponents),
        declarations,
        costComponents,
      ),
      declarations: declarations.length ? declarations : undefined,
      summed_declaration: declarations.length ? sumDeclarations(declarations) : undefined,
    }
  })
}

/** What the form starts from: the shift as it was planned, or declared last. */
export function buildShiftDeclaration(shift: PreparedShift): ShiftDeclaration {
  const { declaration_settings, summed_declaration } = shift
  const declared = summed_declaration?.shift_attributes
  const newest = shift.declarations?.at(-1)
  const isCancelled = declared?.is_cancelled ?? false
  return {
    shift_id: shift.id,
    starts_at: shift.starts_at,
    ends_at: shift.ends_at,
    hours_breaktime: shift.hours_breaktime,
    ...getPlannedOnCallTimes(shift),
    on_call_active_periods: shift.on_call_active_periods ?? [],
    // a cancellation stays one until someone undoes it
    is_cancelled: isCancelled,
    cancellation_reason: declared?.cancellation_reason ?? null,
    // the explanation was kept as the comment
    ...(isCancelled && { cancellation_comments: newest?.comments }),
    // one that isn't locked makes place for what is sent, also when it says why a client corrected the hours
    comments: (!isCancelled && newest && !isDeclarationLocked(newest) && newest.comments) || '',
    expenses: buildDeclaredExpenses(declaration_settings, shift.declarations),
  }
}

/** The expenses that have a field from the start: those with a value of their own, and declared ones. */
export function listStartingExpenses(
  shifts: readonly Shift[],
  existing: readonly Declaration[],
  costComponents: readonly CostComponent[],
): CostComponent[] {
  const withValue = shifts
    .flatMap(({ declaration_settings }) => declaration_settings?.declarable_expenses ?? [])
    .filter(
      ({ settings: { fixed_value, default_value } }) =>
        typeof fixed_value === 'number' || typeof default_value === 'number',
    )
  const declared = existing.flatMap(({ components }) => components)
  const find = (id: number) => costComponents.find((component) => component.id === id)
  return uniqBy(
    compact([
      ...withValue.map(({ cost_component_id }) => find(cost_component_id)),
      ...declared
        .map(({ cost_component_id }) => find(cost_component_id))
        .filter((component) => component && isExpenseComponent(component)),
    ]),
    ({ id }) => id,
  )
}

/**
 * The expenses that have a field in a shift's row. Where nothing tells any more what was declared before "not worked",
 * whoever undoes that sees all there may have been: hidden, they would be gone unnoticed.
 */
export function listExpensesOfRow(
  { declarations = [], declaration_settings }: Pick<PreparedShift, 'declarations' | 'declaration_settings'>,
  enabled: readonly CostComponent[],
): readonly CostComponent[] {
  if (!declarations.length || sumWorkedDeclarations(declarations)) return enabled
  const possible = orderDeclarableExpenses(declaration_settings).map(({ cost_component }) => cost_component)
  return uniqBy([...enabled, ...compact(possible)], ({ id }) => id)
}
