/*
 * Handles the responses of workers to open shifts: one action adds, withdraws and confirms them
 * for a worker, the other lets clients and staff cancel them. In the first, withdrawals and
 * confirmations come before the additions, which are checked as a group against what the worker is
 * offered and then one by one against the state of the shift. Responses aren't removed: they go
 * from Active to Cancelled, with a reason that tells who did it.
 */
import { z } from 'zod'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import { isNewcomer, lacksRole, mayNewcomersRespond } from '@/domain/find-work/rules'
import { isVisibleToWorkers } from '@/domain/shifts/alertableShifts'
import { hasLocationRole, isOpenShift, shiftEditorRoles } from '@/domain/shifts/rules'
import { forbidden, refuse } from '../server/http/refusal'
import { tiesOf } from '../server/records/ties'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const ids = z.array(z.number()).default([])

const notOpen = 'Je kunt niet meer reageren op een van deze diensten.'

function addOptation(context: ActionContext, shiftId: number, worker_id: number): void {
  const shift = requireRecord(context, 'shifts', shiftId)
  const canRespond = ShiftFlowPreset.enum[shift.flow_preset].workerCanOptate
  // The first ten characters of the current time are its date, as "2024-06-10", which is the form
  // the visibility rule gets.
  if (!isOpenShift(shift) || !canRespond || !isVisibleToWorkers(shift, context.now.slice(0, 10))) {
    throw refuse(422, notOpen)
  }
  context.database.insert('optations', { shift_id: shiftId, worker_id, status: 'Active' })
}

/** Whoever answers an alert has read it. */
function answerAlert({ database, now }: ActionContext, alertId: number, workerId: number): void {
  const recipient = database
    .all('shiftAlertRecipients')
    .find(({ shift_alert_id, worker_id }) => shift_alert_id === alertId && worker_id === workerId)
  // An alert that was never sent to this worker is passed over; the response itself stands.
  if (!recipient) return
  const { read_at, read_through_channel, optated_at } = recipient
  // Only empty fields are filled in, so a worker who read the alert earlier, or through another
  // channel, keeps that first time and channel.
  database.update('shiftAlertRecipients', recipient.id, {
    read_at: read_at ?? now,
    read_through_channel: read_through_channel ?? 'SiteNotification',
    optated_at: optated_at ?? now,
  })
}

export const optationActions: ActionTable = {
  optate: defineAction(
    ['Worker', 'Staff'],
    z.object({
      worker_id: z.number(),
      add_shift_ids: ids,
      delete_shift_ids: ids,
      confirm_shift_ids: ids,
      shift_alert_id: z.number().nullish(),
    }),
    ({ worker_id, shift_alert_id, ...shiftIds }, context) => {
      const { database, user } = context
      const worker = requireRecord(context, 'workers', worker_id)
      // Staff may respond for any worker, a worker only for themselves.
      if (user.type === 'Worker' && worker.user_id !== user.id) throw forbidden()
      const active = database
        .all('optations')
        .filter((one) => one.worker_id === worker_id && one.status === 'Active')
      for (const { id, shift_id } of active) {
        // Deleting goes before confirming: a shift that is in both lists is cancelled.
        if (shiftIds.delete_shift_ids.includes(shift_id)) {
          database.update('optations', id, { status: 'Cancelled', cancel_reason: 'CancelledByWorker' })
        } else if (shiftIds.confirm_shift_ids.includes(shift_id)) {
          // it can have got a role that the worker doesn't have
          const shift = requireRecord(context, 'shifts', shift_id)
          if (lacksRole(worker, shift, database.find('roles', shift.role_id))) throw refuse(422, notOpen)
          database.update('optations', id, { shift_changed_after_optation: false })
        }
      }
      // This list dates from before the cancellations above. A shift that is asked for again while
      // a response was active therefore gets no second one, also when the same request deletes it.
      const known = new Set(active.map(({ shift_id }) => shift_id))
      const added = new Set(shiftIds.add_shift_ids.filter((id) => !known.has(id)))
      const workerUser = requireRecord(context, 'users', worker.user_id)
      const offered = tiesOf(database, workerUser).shifts
      // One shift that isn't offered refuses the whole group before any response is added. Without
      // additions this check passes, so withdrawing doesn't depend on what is offered now.
      if (![...added].every((id) => offered.has(id))) {
        const notOffered = 'Een van deze diensten wordt de kandidaat niet aangeboden.'
        throw refuse(422, user.type === 'Worker' ? notOpen : notOffered)
      }
      const flowOf = (id: number) =>
        database.find('flowConfigurations', requireRecord(context, 'shifts', id).flow_configuration_id)
      if (isNewcomer(workerUser) && ![...added].every((id) => mayNewcomersRespond(flowOf(id)))) {
        throw refuse(422, 'Reageren kan pas als de inschrijving is goedgekeurd.')
      }
      for (const id of added) addOptation(context, id, worker_id)
      // An alert also counts as answered when the worker had already responded to the shifts in
      // the request.
      if (shift_alert_id && shiftIds.add_shift_ids.length) answerAlert(context, shift_alert_id, worker_id)
      return undefined
    },
  ),
  cancel_optations: defineAction(
    ['Client', 'Staff'],
    z.object({ optation_ids: z.array(z.number()).min(1) }),
    ({ optation_ids }, context) => {
      const { database, user } = context
      const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)
      for (const id of optation_ids) {
        const { shift_id, status } = requireRecord(context, 'optations', id)
        const { location_id } = requireRecord(context, 'shifts', shift_id)
        // The role is checked for the location of each shift, as a contact can be an editor at one
        // location and not at another.
        if (user.type === 'Client' && !hasLocationRole(contact, location_id, shiftEditorRoles)) {
          throw forbidden()
        }
        // What was cancelled before keeps its first reason.
        if (status !== 'Active') continue
        const cancel_reason = user.type === 'Client' ? 'CancelledByClient' : 'CancelledByPlanner'
        database.update('optations', id, { status: 'Cancelled', cancel_reason })
      }
      return undefined
    },
  ),
}
