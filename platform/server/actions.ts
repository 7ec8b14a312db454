import type { Action, ActionTable } from '../actions/action'
import { bookingActions } from '../actions/bookings'
import { jobActions } from '../actions/jobs'
import { messageActions } from '../actions/messages'
import { preferenceActions } from '../actions/preferences'
import { shiftCancellationActions } from '../actions/shiftCancellation'
import { shiftRateActions } from '../actions/shiftRates'
import { done } from './http/answers'
import { forbidden, notFound } from './http/refusal'
import { type Route, userRoute } from './http/routing'
import { createAccess } from './records/access'
import { writeAs } from './writing'

const actions = {
  ...bookingActions,
  ...jobActions,
  ...messageActions,
  ...preferenceActions,
  ...shiftCancellationActions,
  ...shiftRateActions,
} satisfies ActionTable

/** Each checks itself what it is sent. */
const actionsByName = new Map(Object.entries(actions as Record<string, Action<unknown>>))

export const actionRoutes: Route[] = [
  userRoute('POST /actions/:name+', (context) => {
    const { agency, body, parameters, user } = context
    const name = parameters.name ?? ''
    const action = actionsByName.get(name)
    if (!action) throw notFound(`The action "${name}" does not exist.`)
    if (!action.by.includes(user.type)) throw forbidden()
    const { database } = agency
    const access = createAccess(database, user)
    const run = () => action.run(body, { ...context, database, access, now: database.now() })
    return writeAs(context, run, { name, body }) ?? done
  }),
]
