/*
 * Manages the accounts of colleagues and deletes those of workers and client contacts. A person is
 * kept in two places: the user record in the database and, under the same id, an account with the
 * password in the agency. The actions keep the two in step, and do so only after their checks have
 * passed.
 */
import { z } from 'zod'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import type { User, UserType } from '@/core/auth/user'
import type { StaffUserDetails } from '@/domain/actions/users'
import type { Database } from '../database'
import { forbidden, refuse } from '../server/http/refusal'
import { settingsOf } from '../tenantSettings'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { checkedBy, readPerson } from './workerProfile'

/**
 * The password travels with the form's fields but ends up in the account; readPerson leaves it out
 * of the user record.
 */
type Details = User & StaffUserDetails & { password: string }

// what a form left empty is missing
const details = (options?: { requirePassword: boolean }) =>
  fromAnyBody(checkedBy<Details>(personalDetailsSchema(options)))

function requireStaffUser(context: ActionContext, id: number | undefined): User {
  const user = requireRecord(context, 'users', id ?? 0)
  // Without this check the action for colleagues could change workers and client contacts too.
  if (user.type !== 'Staff') throw forbidden()
  return user
}

/** The form for these settings accepts nobody who is gone. */
function forgetAdministrator(database: Database, id: number): void {
  const stored = database.all('tenantSettings').find(({ type }) => type === 'Communication')
  const { tenant_admin_user_ids: administrators } = settingsOf(database, 'Communication')
  // Nothing is written when no settings are stored or the user isn't among the administrators.
  if (!stored || !administrators.includes(id)) return
  const tenant_admin_user_ids = administrators.filter((one) => one !== id)
  // The other stored settings are spread back in, because only the list of administrators changes.
  database.update('tenantSettings', stored.id, { settings: { ...stored.settings, tenant_admin_user_ids } })
}

/** Deletes an account that nobody works with any more. */
const defineDeletion = (type: UserType) =>
  defineAction(['Staff'], z.object({ id: z.number() }), ({ id }, context) => {
    const { agency, database, user } = context
    const deleted = requireRecord(context, 'users', id)
    // Each action deletes one type of user, so an id of another type is refused even if it exists.
    if (deleted.type !== type) throw forbidden()
    if (id === user.id) throw refuse(409, 'Je kunt jezelf niet verwijderen.')
    // Workers and client contacts point to their user by user_id. Deleting the user first would
    // leave such a profile with nobody behind it.
    const hasProfile = (['workers', 'clientContacts'] as const).some((table) =>
      database.all(table).some(({ user_id }) => user_id === id),
    )
    if (hasProfile) throw refuse(409, 'Deze gebruiker heeft nog een profiel.')
    // A signing method holds the id of the colleague who signs, so that one stays until another is
    // chosen.
    const method = database
      .all('signingMethods')
      .find(({ private_adapter_settings: settings }) => settings?.tenant_user_id === id)
    if (method) {
      const text = `Deze collega ondertekent namens het bureau. Kies eerst iemand anders bij ‘${method.title}’.`
      throw refuse(409, text)
    }
    // All refusals lie behind this point. From here the id disappears from the settings, the users
    // and the accounts.
    forgetAdministrator(database, id)
    database.remove('users', id)
    agency.accounts.delete(id)
  })

export const userActions: ActionTable = {
  create_staff_user: defineAction(['Staff'], details({ requirePassword: true }), (person, context) => {
    const { agency, database } = context
    // No user id is passed, so every user with this address makes it taken. The form is flat,
    // hence the field name without a prefix.
    const user = database.insert('users', {
      ...readPerson(context, person, undefined, 'email'),
      type: 'Staff',
    })
    // The account needs the id that the insertion gave.
    agency.accounts.set(user.id, { password: person.password })
  }),
  edit_staff_user: defineAction(['Staff'], details(), ({ id, ...person }, context) => {
    const user = requireStaffUser(context, id)
    // The form goes over the stored user, so a field it doesn't mention keeps its value. Passing
    // the id lets someone keep their own address.
    const changed = readPerson(context, { ...user, ...person }, user.id, 'email')
    context.database.update('users', user.id, changed)
    const account = context.agency.accounts.get(user.id)
    // An empty password means that the old one stays.
    if (account && person.password) account.password = person.password
  }),
  delete_staff_user: defineDeletion('Staff'),
  delete_worker_user: defineDeletion('Worker'),
  delete_client_user: defineDeletion('Client'),
}
