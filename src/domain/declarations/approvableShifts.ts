import { groupBy } from 'es-toolkit/array'
import type { UserType } from '@/core/auth/user'
import { compact } from '@/core/util/lists'
import type { ClientContact, Location, Worker } from '@/domain/records/people'
import type { CostComponent, DeclarationSettings } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { hasLocationRole } from '@/domain/shifts/rules'
import { indexById } from './declaredShifts'
import { fixAsDeclared, isExpenseValidOn, joinCostComponents, keepDeclaredExpenses } from './expenses'
import { isAwaitingApprovalFrom } from './lock'

/** A shift whose newest declaration waits for someone's approval, as the server answers it. */
export interface LoadedApprovableShift extends Shift {
  /** Oldest first. */
  declarations: Declaration[]
}

export interface ApprovableShift extends LoadedApprovableShift {
  worker: Worker
  location: Location
}

/** Those who have to approve some shifts together. */
export interface ApprovalParty {
  id: string
  type: UserType | null | undefined
  shifts: ApprovableShift[]
  /** Of the type "Client". */
  location?: Location
  /** Of the type "Worker". */
  worker?: Worker
  /** The contacts who may approve, perhaps none; of the type "Client". */
  users?: NonNullable<ClientContact['user']>[]
}

interface Resources {
  workers: readonly Worker[]
  locations: readonly Location[]
  roles: readonly Role[]
  costComponents: readonly CostComponent[]
}

/** Gives shifts their records of the store; those whose worker or location isn't there are left out. */
export function joinApprovableShifts(
  shifts: readonly LoadedApprovableShift[],
  resources: Resources,
): ApprovableShift[] {
  const workers = indexById(resources.workers)
  const locations = indexById(resources.locations)
  const roles = indexById(resources.roles)
  function joinSettings(settings: DeclarationSettings, date: ApiDate): DeclarationSettings {
    const { declarable_expenses, ...others } = joinCostComponents(settings, resources.costComponents)
    return {
      ...others,
      declarable_expenses: declarable_expenses.filter((expense) => isExpenseValidOn(expense, date)),
    }
  }
  return shifts.flatMap((shift) => {
    const worker = workers.get(shift.worker_id ?? -1)
    const location = locations.get(shift.location_id)
    if (!worker || !location) return []
    const declaration_settings = keepDeclaredExpenses(
      shift.declaration_settings &&
        fixAsDeclared(joinSettings(shift.declaration_settings, shift.date), shift.declarations),
      shift.declarations,
      resources.costComponents,
    )
    return { ...shift, worker, location, role: roles.get(shift.role_id), declaration_settings }
  })
}

/** The one that decides whose approval a shift waits for. */
export const getNewestDeclaration = ({
  declarations,
}: Pick<LoadedApprovableShift, 'declarations'>): Declaration | undefined => declarations.at(-1)

const getApprover = (shift: LoadedApprovableShift) =>
  getNewestDeclaration(shift)?.approval_required_from_user_type

function getPartyKey(shift: ApprovableShift): string {
  const type = getApprover(shift)
  if (type === 'Client') return `Location:${shift.location_id}`
  return type === 'Worker' ? `Worker:${shift.worker_id}` : String(type)
}

/** The users of the client who may approve a shift. */
const findApprovers = (
  { client_id, location_id }: LoadedApprovableShift,
  clientContacts: readonly ClientContact[],
) =>
  compact(
    clientContacts
      .filter(
        (contact) =>
          contact.client_id === client_id && hasLocationRole(contact, location_id, ['DeclarationApproval']),
      )
      .map(({ user }) => user),
  )

interface ApproverResources extends Pick<Resources, 'workers' | 'locations'> {
  clientContacts: readonly ClientContact[]
  /** The store's: they know of hours that were approved after the server's answer. */
  shifts: readonly Pick<Shift, 'id' | 'declarations'>[]
}

/** The locations with shifts that their client has to approve, where nobody may. */
export function findLocationsWithoutApprover(
  shifts: readonly LoadedApprovableShift[],
  resources: ApproverResources,
): Location[] {
  const workerIds = new Set(resources.workers.map(({ id }) => id))
  const stored = indexById(resources.shifts)
  const isWaiting = (shift: LoadedApprovableShift) => {
    const declarations = stored.get(shift.id)?.declarations
    return !declarations?.length || declarations.some((one) => isAwaitingApprovalFrom(one, 'Client'))
  }
  const waiting = new Map(
    shifts
      .filter((shift) => getApprover(shift) === 'Client' && workerIds.has(shift.worker_id ?? -1))
      .filter(isWaiting)
      .map((shift) => [shift.location_id, shift]),
  )
  const contacts = groupBy(resources.clientContacts, ({ client_id }) => client_id)
  return resources.locations.filter(({ id }) => {
    const shift = waiting.get(id)
    return shift && !findApprovers(shift, contacts[shift.client_id] ?? []).length
  })
}

/** Who has to approve, each with their shifts. */
export const listApprovalParties = (
  shifts: readonly ApprovableShift[],
  clientContacts: readonly ClientContact[],
): ApprovalParty[] =>
  Object.entries(groupBy(shifts, getPartyKey)).flatMap(([id, own]) => {
    const [first] = own
    if (!first) return []
    const type = getApprover(first)
    const party = { id, type, shifts: own }
    if (type === 'Worker') return { ...party, worker: first.worker }
    if (type !== 'Client') return party
    return { ...party, location: first.location, users: findApprovers(first, clientContacts) }
  })
