/*
 * Answers requests for ready-made lists: declarations and fees still to be invoiced or paid out,
 * and shifts that wait for approval or can still be declared. A list function picks the records
 * from the agency's database, and answerList then narrows them to what the user may see and
 * applies the request's filter, sort and page. So a list function settles what belongs in a list,
 * while sight of a single record is checked after it. The lists about settling go through
 * staffListRoute, which turns other users away before it reads records.
 */
import { sortBy } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import { selectDeclarableExpenses } from '@/domain/declarations/expenses'
import type { Fee } from '@/domain/records/finance'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { hasLocationRole } from '@/domain/shifts/rules'
import { listInvoiceableDeclarations, listInvoiceableFees } from '../../actions/invoiceBatches'
import { listDeclarationsToLink } from '../../actions/invoices'
import { listPayableDeclarations } from '../../actions/payouts'
import type { Database } from '../../database'
import { withDeclarationSettings } from '../../declarationSettings'
import { forbidden } from '../http/refusal'
import { type Route, type UserContext, userRoute } from '../http/routing'
import { answerList } from './documents'
import { sourceOf } from './resources'

/** Client contacts only judge hours where they have that role. */
export function mayApproveDeclarations(database: Database, user: User): (shift: Shift) => boolean {
  if (user.type !== 'Client') return () => true
  const contacts = database.all('clientContacts').filter(({ user_id }) => user_id === user.id)
  // The contacts are looked up once, so the returned test is cheap to run over many shifts. One
  // and the same contact has to match the client and hold the role at the location; a client user
  // without contacts may approve nothing.
  return ({ client_id, location_id }) =>
    contacts.some(
      (contact) =>
        contact.client_id === client_id && hasLocationRole(contact, location_id, ['DeclarationApproval']),
    )
}

/** Without the expenses that can't be declared on the day of the shift. */
function withExpensesOfDay(shift: Shift, costComponents: readonly CostComponent[]): Shift {
  if (!shift.declaration_settings) return shift
  const settings = selectDeclarableExpenses(shift.declaration_settings, shift.date, costComponents)
  // The selection comes back with a cost_component on its expenses, which is taken off again so
  // that it doesn't travel along in the answer.
  const declarable_expenses = settings.declarable_expenses.map(({ cost_component: _, ...expense }) => expense)
  return { ...shift, declaration_settings: { ...settings, declarable_expenses } }
}

/** The shifts whose newest declaration waits for someone; clients and workers only get what waits for them. */
function listApprovableShifts({ agency: { database }, query, user }: UserContext): Shift[] {
  // Staff may narrow the list to one kind of approver; without user_type this is null and whoever
  // is awaited will do. For others their own type counts, whatever the query says.
  const approver = user.type === 'Staff' ? query.get('user_type') : user.type
  const newest = new Map<number, Declaration>()
  // A later row replaces an earlier one of the same shift, so this leans on the table giving its
  // rows from old to new. With declarations 3 and 7 for shift 2, 7 stays; if 7 awaits nobody, the
  // shift is left out even when 3 still did.
  for (const declaration of database.all('declarations')) newest.set(declaration.shift_id, declaration)
  const mayApprove = mayApproveDeclarations(database, user)
  const costComponents = database.all('costComponents')
  return [...newest.values()].flatMap(({ shift_id, approval_required_from_user_type: awaited }) => {
    const shift = database.find('shifts', shift_id)
    if (!shift || !awaited || (approver && approver !== awaited) || !mayApprove(shift)) return []
    // The settings have to be added first: withExpensesOfDay hands back a shift without them
    // untouched.
    return withExpensesOfDay(withDeclarationSettings(database, shift), costComponents)
  })
}

/** The booked shifts that were worked and that nobody has declared. */
function listDeclarableShifts({ database }: UserContext['agency']): Shift[] {
  const now = database.now()
  const declared = new Set(database.all('declarations').map(({ shift_id }) => shift_id))
  // A shift that ends at this very moment counts as worked. One declaration, in whatever state, is
  // enough to leave the shift out.
  return database
    .all('shifts')
    .filter(({ id, status, ends_at }) => status === 'Booked' && ends_at <= now && !declared.has(id))
}

/** What a worker can still declare; who can't get at their hours in the app has nothing to declare there. */
function listDeclarableShiftsOfWorker({ agency, parameters, user }: UserContext): Shift[] {
  const { database } = agency
  // Applies to workers alone: staff who open the same worker's list do get the shifts that the
  // agency declares.
  const isHidden = ({ flow_configuration_id }: Shift) =>
    user.type === 'Worker' && isDeclaredByAgency(database.find('flowConfigurations', flow_configuration_id))
  const shifts = listDeclarableShifts(agency).filter(
    (shift) => shift.worker_id === Number(parameters.worker) && !isHidden(shift),
  )
  return sortBy(shifts, ['starts_at']).map((shift) => withDeclarationSettings(database, shift))
}

/** Client contacts and workers see declarations too, but what is still to be settled is for staff. */
const staffListRoute = (
  address: Parameters<typeof userRoute>[0],
  resource: 'declarations' | 'fees',
  list: (database: Database) => (Declaration | Fee)[],
): Route =>
  userRoute(address, (context) => {
    if (context.user.type !== 'Staff') throw forbidden()
    return answerList(sourceOf(context), resource, list(context.agency.database))
  })

export const declarationCompositionRoutes: Route[] = [
  staffListRoute(
    'GET /compositions/declarations/invoiceable_declarations',
    'declarations',
    listInvoiceableDeclarations,
  ),
  staffListRoute(
    'GET /compositions/declarations/payable_declarations',
    'declarations',
    listPayableDeclarations,
  ),
  staffListRoute('GET /compositions/fees/invoiceable_fees', 'fees', listInvoiceableFees),
  userRoute('GET /compositions/declarations/shifts_with_approvable_declarations', (context) =>
    answerList(sourceOf(context), 'shifts', listApprovableShifts(context)),
  ),
  userRoute('GET /compositions/shifts/declarable_shifts', (context) =>
    answerList(sourceOf(context), 'shifts', listDeclarableShifts(context.agency)),
  ),
  userRoute('GET /compositions/shifts/declarable_shifts_for_worker/:worker(\\d+)', (context) =>
    answerList(sourceOf(context), 'shifts', listDeclarableShiftsOfWorker(context)),
  ),
  userRoute(
    'GET /compositions/declarations/declarations_to_link_with_uploaded_worker_invoice/:worker(\\d+)',
    (context) => {
      const { agency, parameters } = context
      const declarations = listDeclarationsToLink(agency.database, Number(parameters.worker))
      return answerList(sourceOf(context), 'declarations', declarations)
    },
  ),
]
