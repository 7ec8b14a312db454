import { groupBy, pick, sortBy } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { Location, Worker } from '@/domain/records/people'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { type DeclaredFigures, getDeclaredFigures } from './declaredFigures'
import { type SummedDeclaration, sumDeclarations } from './sumDeclarations'

/** A shift with what its declarations come to. */
export interface DeclaredShift extends Shift {
  declarations: Declaration[]
  /** Stands for all of them. */
  declaration: SummedDeclaration
  display: DeclaredFigures
}

/** When someone worked, rested and was on call. */
export const workedTimes = [
  'starts_at',
  'ends_at',
  'hours_breaktime',
  'on_call_starts_at',
  'on_call_ends_at',
  'on_call_active_periods',
] as const

interface Resources {
  workers: readonly Worker[]
  locations: readonly Location[]
  costComponents: readonly CostComponent[]
  users: readonly User[]
}

export const indexById = <Item extends { id: RecordId }>(
  records: readonly Item[],
): Map<RecordId | null, Item> => new Map(records.map((record) => [record.id, record]))

/** Declarations that were read with their shifts, as shifts with their declarations. */
export const groupDeclarationsByShift = (declarations: readonly Declaration[]): Shift[] =>
  Object.values(groupBy(declarations, ({ shift_id }) => shift_id)).flatMap((own) => {
    const shift = own[0]?.shift
    return shift ? { ...shift, declarations: own } : []
  })

/** Gives shifts their records of the store and their figures; those that aren't declared are left out. */
export function joinDeclaredShifts(
  shifts: readonly Shift[],
  resources: Resources,
  showClientRates?: boolean,
): DeclaredShift[] {
  const workers = indexById(resources.workers)
  const locations = indexById(resources.locations)
  const costComponents = indexById(resources.costComponents)
  const users = indexById(resources.users)

  const joinDeclaration = (declaration: Declaration): Declaration => ({
    ...declaration,
    created_by_user: users.get(declaration.created_by_user_id ?? null) ?? declaration.created_by_user,
    components: declaration.components.map((component) => ({
      ...component,
      cost_component: costComponents.get(component.cost_component_id),
    })),
  })

  return shifts.flatMap((shift) => {
    if (!shift.declarations?.length) return []
    const declarations = shift.declarations.map(joinDeclaration)
    const declaration = sumDeclarations(declarations)
    return {
      ...shift,
      // as these declarations have it: a correction that still waits has changed the shift already
      ...pick(declaration.shift_attributes, workedTimes),
      declarations,
      declaration,
      worker: workers.get(shift.worker_id ?? null),
      location: locations.get(shift.location_id),
      display: getDeclaredFigures(declarations, showClientRates, shift),
    }
  })
}

export interface DeclaredMonth<Item> {
  /** "yyyy-MM" */
  key: string
  shifts: Item[]
}

/** Every month from the first shift to the last, also those without any; the newest first. */
export function groupByMonth<Item extends Pick<Shift, 'date' | 'starts_at'>>(
  shifts: readonly Item[],
): DeclaredMonth<Item>[] {
  const byMonth = groupBy(sortBy(shifts, ['starts_at']), ({ date }) => date.slice(0, 7))
  const keys = Object.keys(byMonth).sort()
  const [first, last] = [keys[0], keys.at(-1)]
  const months: DeclaredMonth<Item>[] = []
  for (let key = first; key && last && key <= last; key = nextMonth(key)) {
    months.unshift({ key, shifts: byMonth[key] ?? [] })
  }
  return months
}

function nextMonth(key: string): string {
  const [year = 0, month = 0] = key.split('-').map(Number)
  return month === 12 ? `${year + 1}-01` : `${year}-${String(month + 1).padStart(2, '0')}`
}
