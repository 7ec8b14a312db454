/*
 * Changes people's credentials, photos and company details on the platform. A request is first
 * checked for the type of user, then parsed by its schema, and then the handler makes sure that
 * this user may touch this very record. Passwords and PIN codes go to the account that `accountOf`
 * gives, while the user's database record only learns when a PIN was set.
 */
import { pick } from 'es-toolkit'
import { z } from 'zod'
import { companyDetailsSchema } from '@/blocks/profile/company/companyDetails'
import type { CompanyDetails } from '@/domain/actions/account'
import { accountOf } from '../server/accounts/users'
import { storeFile } from '../server/assets/files'
import { forbidden, invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { checkedBy, requireEditableWorker } from './workerProfile'

const everyone = ['Staff', 'Client', 'Worker'] as const
/**
 * Coerced because a form sends its values as text: "4" becomes 4.
 */
const ofUser = z.object({ user_id: z.coerce.number() })

/** People change their own account; staff may help others. */
function requireOwnUser(context: ActionContext, userId: number) {
  // Checked before the lookup, so someone who isn't staff gets the same refusal for any other id,
  // whether it exists or not.
  if (context.user.type !== 'Staff' && context.user.id !== userId) throw forbidden()
  return requireRecord(context, 'users', userId)
}

/**
 * The path puts the message at the second field, where the user has to correct it.
 */
const passwordChange = ofUser
  .extend({ password: z.string().min(6, 'Dit wachtwoord is te kort.'), password_confirm: z.string() })
  .refine((data) => data.password === data.password_confirm, {
    path: ['password_confirm'],
    message: 'De wachtwoorden zijn niet gelijk.',
  })

/**
 * The code remains text, as a number would lose the zero in front of "02468".
 */
const pinCodeChange = ofUser
  .extend({
    password: z.string(),
    pin_code: z.string().regex(/^\d{5}$/, 'Een pincode heeft vijf cijfers.'),
    pin_code_confirm: z.string(),
  })
  .refine((data) => data.pin_code === data.pin_code_confirm, {
    path: ['pin_code_confirm'],
    message: 'De pincodes zijn niet gelijk.',
  })

// the app sends a form
const photo = fromAnyBody(
  ofUser.extend({
    file: z.object({ name: z.string(), type: z.literal('image/jpeg'), bytes: z.instanceof(Uint8Array) }),
  }),
)

/**
 * What is copied from the request as it stands. `self_billing_is_enabled` is not among these,
 * because it depends on who asks and on the payout methods; a field added here can be written by
 * workers too.
 */
const companyFields = [
  ...(['is_self_employed', 'company_name', 'chamber_of_commerce_number', 'vat_registration_number'] as const),
  ...(['iban', 'iban_account_holder', 'invoice_number_prefix', 'invoice_sender_address'] as const),
  'logo_file_id',
] as const

const company = checkedBy<CompanyDetails>(companyDetailsSchema({ required: 'Vul dit in.' }))

export const accountActions: ActionTable = {
  change_password: defineAction(everyone, passwordChange, ({ user_id, password }, context) => {
    const { id } = requireOwnUser(context, user_id)
    accountOf(context.agency, id).password = password
  }),
  change_pin_code: defineAction(everyone, pinCodeChange, ({ user_id, password, pin_code }, context) => {
    const { agency, database, user, now } = context
    const { id } = requireOwnUser(context, user_id)
    // of who asks: staff don't know the passwords of others
    if (accountOf(agency, user.id).password !== password) {
      throw invalidFields({ password: 'Dit wachtwoord is onjuist.' })
    }
    // The code itself stays out of the database; the record gets only the time, from which others
    // can tell that there is one.
    accountOf(agency, id).pinCode = pin_code
    database.update('users', id, { pin_code_set_at: now })
  }),
  unset_pin_code: defineAction(everyone, ofUser, ({ user_id }, context) => {
    const { id } = requireOwnUser(context, user_id)
    // The code and its time go together, or the record would still speak of a PIN that no longer
    // exists.
    delete accountOf(context.agency, id).pinCode
    context.database.update('users', id, { pin_code_set_at: null })
  }),
  upload_avatar: defineAction(everyone, photo, ({ user_id, file }, context) => {
    const { id } = requireOwnUser(context, user_id)
    // Storing comes first, because the new file's id makes up the address of the photo.
    const { id: avatar_file_id } = storeFile(context, file)
    // another address each time, so that no browser shows the old photo
    context.database.update('users', id, { avatar_file_id, avatar_uri: `avatars/${avatar_file_id}.jpg` })
  }),
  delete_avatar: defineAction(everyone, ofUser, ({ user_id }, context) => {
    const { id } = requireOwnUser(context, user_id)
    context.database.update('users', id, { avatar_file_id: null, avatar_uri: null })
  }),
  update_worker_company_details: defineAction(['Staff', 'Worker'], company, (details, context) => {
    const worker = requireEditableWorker(context, details.worker_id)
    // a record opens the files that it names to all who see it
    if (details.logo_file_id) requireRecord(context, 'files', details.logo_file_id)
    // Only these methods have a say in self-billing. The settings may be absent, which counts as
    // allowing nothing.
    const methods = context.database.all('payoutMethods').filter(({ adapter }) => adapter === 'SelfBilling')
    const someAllow = (choice: 'allow_opt_out' | 'allow_opt_in_by_worker') =>
      methods.some(({ public_adapter_settings: settings }) => settings?.[choice])
    // Without any such method "nobody allows opting out" would be true as well, hence the check on
    // the length. One method without `allow_opt_out` makes it mandatory; one among several that
    // has it makes it optional for all.
    const isMandatory = methods.length > 0 && !someAllow('allow_opt_out')
    // Staff may choose regardless of the settings; a worker needs at least one method that allows
    // it.
    const mayChoose = context.user.type === 'Staff' || someAllow('allow_opt_in_by_worker')
    // A condition that fails spreads `false`, which adds nothing, so that field keeps its value in
    // the record. The order matters: the mandatory `true` comes last and overrules a choice of
    // `false`, also one made by staff.
    context.database.update('workers', worker.id, {
      ...pick(details, companyFields),
      // someone can be both, until this changes
      ...(details.is_self_employed !== worker.is_self_employed && {
        labor_relations: [details.is_self_employed ? 'SelfEmployed' : 'Salaried'],
      }),
      ...(mayChoose && { self_billing_is_enabled: details.self_billing_is_enabled }),
      ...(isMandatory && { self_billing_is_enabled: true }),
    })
  }),
}
