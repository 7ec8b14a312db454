/*
 * Decides who hears that declared hours wait for a client's approval, and which page the message
 * links to. `tellOfDeclarations` keeps the declarations that need a client and hands `tellOfEvent`
 * a callback; that callback gives the recipients and the URL for a target group, or nothing for a
 * group without such a message.
 */
import { clientRoutes } from '@/core/routes/clientRoutes'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { Declaration, Shift } from '@/domain/records/shifts'
import { mayApproveDeclarations } from '../server/records/declarationCompositions'
import type { ActionContext } from './action'
import { listColleagues, type Recipient, type Telling, tellOfEvent } from './eventMessages'

/** The contacts that may approve some of the shifts. */
const listApprovers = ({ database }: ActionContext, shifts: readonly Shift[]): Recipient[] =>
  database.all('clientContacts').flatMap(({ id, user_id }): Recipient[] => {
    const user = database.find('users', user_id)
    // A missing user or a disabled login yields no shifts, and the next line drops whoever has
    // none. So a contact is told of just the shifts that this user may approve.
    const own = user && !user.login_disabled ? shifts.filter(mayApproveDeclarations(database, user)) : []
    return own.length ? [{ userId: user_id, record: ['clientContacts', id], shifts: own }] : []
  })

function findTelling(
  context: ActionContext,
  group: CommunicationTargetGroup | null | undefined,
  shifts: readonly Shift[],
): Telling | undefined {
  switch (group) {
    case 'Client':
      return { recipients: listApprovers(context, shifts), url: clientRoutes.declarations.audit }
    case 'Planner':
    case 'TenantAdmin':
      return {
        recipients: listColleagues(context, group).map((one) => ({ ...one, shifts })),
        url: staffRoutes.administration.approvableDeclarations,
      }
    default:
      return undefined
  }
}

/** Tells of hours that a client has to approve. */
export function tellOfDeclarations(context: ActionContext, declarations: readonly Declaration[]): void {
  const waiting = declarations.filter((one) => one.approval_required_from_user_type === 'Client')
  // One event covers the whole batch and is filed under its first waiting declaration; if none
  // waits for a client, nothing is told.
  const [first] = waiting
  if (!first) return
  const shifts = compact(waiting.map(({ shift_id }) => context.database.find('shifts', shift_id)))
  tellOfEvent(context, {
    name: 'Declarations\\DeclarationsRequireApproval',
    about: ['declarations', first.id],
    findTelling: (group) => findTelling(context, group, shifts),
  })
}
