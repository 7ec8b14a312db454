/*
 * Saves the details and preferences of workers, and holds the checks on persons that other actions
 * share. A request is first checked by the schemas, partly those of the app's own forms, and then
 * requireEditableWorker settles whose profile may be touched. Personal fields go to the user
 * record, the rest to the worker, and the address to a record of its own that the worker points
 * to.
 */
import { z } from 'zod'
import type { ZodTypeAny } from 'zod/v3'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import type { User } from '@/core/auth/user'
import { isObject } from '@/core/util/isObject'
import { addressSchema } from '@/domain/address/schema'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { applyAttributePolicies } from '@/domain/attributes/policies'
import { communicationChannelKeys, genderKeys } from '@/domain/records/enumKeys'
import type { PostalAddress, Worker } from '@/domain/records/people'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { forbidden, invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { saveAddress } from './addresses'

/** What follows a rule of the app's own forms. */
export const checkedBy = <Value extends object>(schema: ZodTypeAny) =>
  z.custom<Value>(isObject).superRefine((value, { addIssue }) => {
    // The forms use schemas of zod 3, which can't be nested in the newer ones here. So the old
    // schema runs inside a refinement and its errors are handed over one by one.
    const result = validateSchema(value, schema)
    if (result.success) return
    for (const path of Object.keys(result.errors)) {
      // Errors come keyed by a dotted path. Split up, address.city becomes two steps, and zod puts
      // the place of the surrounding object in front: worker.address.city.
      addIssue({ code: 'custom', path: path.split('.'), message: 'Dit is niet goed ingevuld.' })
    }
  })

/** Who a worker is and where they live. */
export const workerDetails = z.looseObject({
  date_of_birth: z.iso.date('Vul een geldige datum in.'),
  gender: z.enum(genderKeys),
  address: checkedBy<PostalAddress>(addressSchema),
})

/** The fields of a worker's record, among them those of the agency's own that the user may change. */
export function saveWorkerDetails(
  { address, date_of_birth, gender, ...others }: z.infer<typeof workerDetails>,
  context: ActionContext,
  addressId?: number | null,
): Partial<Worker> {
  const { database, user } = context
  // The address is saved first, because the worker's record takes over its id and location.
  const saved = saveAddress(context, address, addressId)
  const configuration = database.all('attributeConfigurations').find(({ model }) => model === 'Worker')
  // What may be changed depends on who asks: a field can be read-only for workers and open to
  // staff.
  const attributes = applyAttributePolicies({
    attributes: configuration?.model_attributes ?? [],
    userType: user.type,
  })
  // The schema is loose, so unknown fields such as role_ids do arrive in the others. Only names
  // that the agency configured and that this user may write get past here. A field that wasn't
  // sent is left out, so that an update doesn't touch it.
  const own = flattenAttributes(attributes).filter(({ name, isReadOnly }) => !isReadOnly && name in others)
  // The fixed fields come last and win from a configured attribute with the same name.
  return {
    ...Object.fromEntries(own.map(({ name }) => [name, others[name]])),
    ...{ date_of_birth, gender, address_id: saved.id, geo_location: saved.geo_location },
  }
}

/** Workers change their own details only. */
export function requireEditableWorker(context: ActionContext, id: number): Worker {
  const worker = requireRecord(context, 'workers', id)
  // Only workers are held to their own record; staff may edit any worker that requireRecord gives
  // them.
  if (context.user.type === 'Worker' && worker.user_id !== context.user.id) throw forbidden()
  return worker
}

/** A person's own fields, unless someone else has the e-mail address: that is told at the field of the form. */
export function readPerson(
  { database }: ActionContext,
  person: User,
  userId?: number,
  emailField = 'user.email',
) {
  const { first_name, last_name, last_name_prefix, phone_number } = person
  // Spaces around the address go before it is compared and stored. The comparison ignores
  // capitals, though the record keeps them as typed.
  const email = person.email.trim()
  // The user's own record doesn't count, or nobody could save their details without changing the
  // address. For a new person there is no id, and every user counts.
  const isTaken = database
    .all('users')
    .some((user) => user.id !== userId && user.email.toLowerCase() === email.toLowerCase())
  if (isTaken) throw invalidFields({ [emailField]: 'Dit e-mailadres is al in gebruik.' })
  // Fields are named one by one, so that a password, type or id in the form never reaches the user
  // record through here.
  return { first_name, last_name, last_name_prefix, phone_number, email }
}

const preferences = z.object({
  worker_id: z.number(),
  search_profile: z.object({
    max_distance: z.number().min(0).max(350).nullish(),
    receive_new_shift_notifications: z.boolean().optional(),
    receive_shift_alerts: z.boolean().optional(),
  }),
  communication_preferences: z.array(
    z.object({
      message_configuration_id: z.number(),
      channels: z.array(z.enum(communicationChannelKeys)),
    }),
  ),
})

type Preferences = z.infer<typeof preferences>

function saveSearchProfile(
  { database }: ActionContext,
  workerId: number,
  profile: Preferences['search_profile'],
) {
  // A worker has at most one profile as far as this function goes: the first is updated, and one
  // is made only if there is none.
  const first = database.all('workerSearchProfiles').find(({ worker_id }) => worker_id === workerId)
  if (first) database.update('workerSearchProfiles', first.id, profile)
  else {
    // A new profile starts with both notifications off, unless the request says otherwise.
    const off = { receive_new_shift_notifications: false, receive_shift_alerts: false }
    database.insert('workerSearchProfiles', { ...off, ...profile, worker_id: workerId })
  }
}

function saveMessageChannels(
  { database }: ActionContext,
  user_id: number,
  { channels, message_configuration_id }: Preferences['communication_preferences'][number],
): void {
  const configuration = database.find('messageConfigurations', message_configuration_id)
  // An unknown message has no configuration and is refused too. An empty list of channels passes,
  // since every is true for it, and is stored as the choice.
  const isOffered =
    configuration?.enable_communication_preference &&
    configuration.target_group === 'Worker' &&
    channels.every((channel) => configuration.channels.includes(channel))
  if (!isOffered) throw invalidFields({ communication_preferences: 'Dit bericht komt niet op deze manier.' })
  // User and message together identify a choice, so saving again replaces the channels.
  const known = database
    .all('communicationPreferences')
    .find((one) => one.user_id === user_id && one.message_configuration_id === message_configuration_id)
  if (known) database.update('communicationPreferences', known.id, { channels })
  else database.insert('communicationPreferences', { user_id, message_configuration_id, channels })
}

// what a record lacked is missing from the form too
const editedWorker = fromAnyBody(
  z.object({
    user: checkedBy<User>(personalDetailsSchema()),
    worker: workerDetails.extend({ id: z.number() }),
  }),
)

export const workerProfileActions: ActionTable = {
  edit_worker: defineAction(
    ['Staff', 'Worker'],
    editedWorker,
    ({ user, worker: { id, ...details } }, context) => {
      const worker = requireEditableWorker(context, id)
      // The user goes first: readPerson refuses a taken address before either record has changed.
      context.database.update('users', worker.user_id, readPerson(context, user, worker.user_id))
      // The present address id goes along, so that saveAddress knows which address this worker
      // has.
      context.database.update('workers', id, saveWorkerDetails(details, context, worker.address_id))
    },
  ),
  change_worker_preferences: defineAction(
    ['Staff', 'Worker'],
    preferences,
    ({ worker_id, search_profile, communication_preferences }, context) => {
      // The user id comes from the worker's record and not from the caller, so preferences saved
      // by staff belong to the worker.
      const { user_id } = requireEditableWorker(context, worker_id)
      saveSearchProfile(context, worker_id, search_profile)
      for (const preference of communication_preferences) saveMessageChannels(context, user_id, preference)
    },
  ),
}
