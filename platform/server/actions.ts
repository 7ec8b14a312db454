/*
 * Merges the action tables of the domain modules into one and serves them through a single POST
 * route, where the path after /actions/ picks the action. A request passes a lookup by name, a
 * check of the user's type and an optional prepare step before the action's run is handed to
 * writeAs. The database, the access object for this user and the current time are added to the
 * request's context here, so actions needn't fetch them.
 */
import { accountActions } from '../actions/account'
import type { Action, ActionTable } from '../actions/action'
import { availabilityActions } from '../actions/availability'
import { availabilityRequestActions } from '../actions/availabilityRequests'
import { bankTransactionActions } from '../actions/bankTransactions'
import { bookingActions } from '../actions/bookings'
import { clientContactActions } from '../actions/clientContacts'
import { clientActions } from '../actions/clients'
import { contractActions } from '../actions/contracts'
import { createAndBookActions } from '../actions/createAndBook'
import { declarationAuditActions } from '../actions/declarationAudit'
import { declarationImportActions } from '../actions/declarationImport'
import { declarationActions } from '../actions/declarations'
import { documentActions } from '../actions/documents'
import { invoiceBatchActions } from '../actions/invoiceBatches'
import { invoiceActions } from '../actions/invoices'
import { jobActions } from '../actions/jobs'
import { locationActions } from '../actions/locations'
import { messageActions } from '../actions/messages'
import { optationActions } from '../actions/optations'
import { payoutActions } from '../actions/payouts'
import { placementDeclarationActions } from '../actions/placementDeclarations'
import { placementActions } from '../actions/placements'
import { planningActions } from '../actions/planning'
import { poolActions } from '../actions/pools'
import { preferenceActions } from '../actions/preferences'
import { reportActions } from '../actions/reports'
import { shiftAlertActions } from '../actions/shiftAlerts'
import { shiftBatchActions } from '../actions/shiftBatches'
import { shiftCancellationActions } from '../actions/shiftCancellation'
import { shiftDeletionActions } from '../actions/shiftDeletion'
import { shiftRateActions } from '../actions/shiftRates'
import { shiftTypeSetActions } from '../actions/shiftTypeSets'
import { signupFlowActions } from '../actions/signupFlows'
import { userActions } from '../actions/users'
import { workerProfileActions } from '../actions/workerProfile'
import { workerActions } from '../actions/workers'
import { done } from './http/answers'
import { forbidden, notFound } from './http/refusal'
import { type Route, userRoute } from './http/routing'
import { createAccess } from './records/access'
import { writeAs } from './writing'

/**
 * Later spreads win: if two tables share a key, the one lower in this list silently replaces the
 * other. With satisfies the shape is checked while each entry keeps its own precise type.
 */
const actions = {
  ...signupFlowActions,
  ...userActions,
  ...accountActions,
  ...availabilityActions,
  ...availabilityRequestActions,
  ...bankTransactionActions,
  ...bookingActions,
  ...clientActions,
  ...clientContactActions,
  ...contractActions,
  ...createAndBookActions,
  ...declarationActions,
  ...declarationAuditActions,
  ...declarationImportActions,
  ...documentActions,
  ...invoiceActions,
  ...invoiceBatchActions,
  ...jobActions,
  ...locationActions,
  ...messageActions,
  ...optationActions,
  ...payoutActions,
  ...placementActions,
  ...placementDeclarationActions,
  ...planningActions,
  ...poolActions,
  ...preferenceActions,
  ...reportActions,
  ...shiftAlertActions,
  ...shiftBatchActions,
  ...shiftCancellationActions,
  ...shiftDeletionActions,
  ...shiftRateActions,
  ...workerActions,
  ...shiftTypeSetActions,
  ...workerProfileActions,
} satisfies ActionTable

/** Each checks itself what it is sent. */
const actionsByName = new Map(Object.entries(actions as Record<string, Action<unknown>>))

/**
 * The pattern also fits /actions/upload_file, which fileRoutes declares as a route of its own.
 */
export const actionRoutes: Route[] = [
  userRoute('POST /actions/:name+', async (context) => {
    const { agency, body, parameters, user } = context
    const name = parameters.name ?? ''
    // A Map knows just the listed names, so "constructor" or "toString" finds nothing, whereas
    // indexing the plain object would reach its prototype.
    const action = actionsByName.get(name)
    if (!action) throw notFound(`The action "${name}" does not exist.`)
    // Comes after the lookup, so an unknown name gives 404 whatever the user's type, and a known
    // one that isn't meant for that type gives 403.
    if (!action.by.includes(user.type)) throw forbidden()
    // Slow work can be awaited here, before the write. It gets the plain context, without access
    // or now, and a throw ends the request before writeAs is reached.
    await action.prepare?.(context)
    const { database } = agency
    const access = createAccess(database, user)
    // Nothing runs yet: writeAs gets a closure to call. The context is spread first so that the
    // fields after it win, and the clock is read when the closure is called, which gives one run
    // one time.
    const run = () => action.run(body, { ...context, database, access, now: database.now() })
    // Null or undefined becomes the empty JSON object of done; other falsy results, such as 0 or
    // an empty list's length, are passed on as they are.
    return writeAs(context, run, { name, body }) ?? done
  }),
]
