/*
 * Two staff-only actions add and remove a worker, who is spread over a `workers` record, a `users`
 * record and an account with the password. Creation inserts the user first, because the worker
 * record needs its id. Deletion runs the other way: first what refers to the worker, then the
 * worker, the user and the account.
 */
import { z } from 'zod'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import type { User } from '@/core/auth/user'
import { toModelClass } from '@/domain/documents/modelClass'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { deleteRequest, deleteShiftsOf, requireNoOpenFees } from './locations'
import { checkedBy, readPerson, saveWorkerDetails, workerDetails } from './workerProfile'

/**
 * Tables whose records name the worker in `worker_id`. Shifts and documents aren't listed, because
 * `delete_worker` handles them in steps of their own.
 */
const partsOfWorker = [
  'availabilityCalendars',
  'optations',
  'placements',
  'poolMembers',
  'relationships',
  'workerRateAgreements',
  'workerSearchProfiles',
] as const

// the form may lack fields that this asks for
const newWorker = fromAnyBody(
  z.object({
    user: checkedBy<User & { password: string }>(personalDetailsSchema({ requirePassword: true })),
    worker: workerDetails,
  }),
)

export const workerActions: ActionTable = {
  create_worker: defineAction(['Staff'], newWorker, ({ user: person, worker: details }, context) => {
    const { agency, database } = context
    const created_by_user_id = context.user.id
    const user = database.insert('users', {
      ...readPerson(context, person),
      type: 'Worker',
      signup_state: 'Complete',
    })
    // The order of the spread matters: details that were sent replace the defaults above them, but
    // can't replace `user_id` or `created_by_user_id` below.
    const worker = database.insert('workers', {
      role_ids: [],
      labor_relations: ['Salaried'],
      is_self_employed: false,
      self_billing_is_enabled: false,
      ...saveWorkerDetails(details, context),
      user_id: user.id,
      created_by_user_id,
    })
    agency.accounts.set(user.id, { password: person.password })
    return answerRecord(sourceOf(context), 'workers', worker)
  }),
  delete_worker: defineAction(['Staff'], deleteRequest, (request, context) => {
    const { agency, database } = context
    const { id, user_id } = requireRecord(context, 'workers', request.id)
    // Stands before the first removal, so that a refusal here comes while everything is still in
    // place.
    requireNoOpenFees(context, 'workers', id)
    deleteShiftsOf('worker_id', request, context)
    for (const table of partsOfWorker) {
      for (const one of database.all(table)) if (one.worker_id === id) database.remove(table, one.id)
    }
    // Documents name their owner by id and model class together; by id alone, worker 12 would also
    // take the documents of a client 12.
    for (const { id: documentId, model_id, model_type } of database.all('documents')) {
      if (model_id === id && model_type === toModelClass('Worker')) database.remove('documents', documentId)
    }
    database.remove('workers', id)
    database.remove('users', user_id)
    agency.accounts.delete(user_id)
  }),
}
