/*
 * Lays down, table by table, which user types may create, update and remove records, and what
 * comes with it. The hooks of a rule have separate tasks: `complete` turns the sent fields into
 * those to save or refuses them, `guard` throws for a record that must stay as it is, and
 * `removeWith` cleans up related records. Common rules such as `crud` and `titled` are spread into
 * more specific ones, and `writeRules` gathers them by table name.
 */
import { without } from 'es-toolkit/array'
import { type User, type UserType, userTypeKeys } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import { readField } from '@/core/util/readField'
import { listRequiredTemplates } from '@/domain/messages/requiredTemplates'
import { roundToCents } from '@/domain/rates/money'
import type { MessageConfiguration } from '@/domain/records/templates'
import type { Agency } from '../../agency'
import type { Database } from '../../database'
import { hasContent, hasDeadButton } from '../../messageTemplates'
import type { TableName } from '../../tables'
import { forbidden, invalidFields, refuse } from '../http/refusal'

export type Fields = Record<string, unknown>

interface WriteContext {
  database: Database
  user: User
  /** Absent for a new record. */
  before?: PlatformRecord
}

/** Who may write a table's records as they are, and what the platform adds to them. */
export interface WriteRule {
  create?: readonly UserType[]
  update?: readonly UserType[]
  remove?: readonly UserType[]
  /** Fields that must hold something. */
  required?: readonly string[]
  /** The fields that are saved, from those that were sent. */
  complete?: (fields: Fields, context: WriteContext) => Fields
  /** Refuses what may not be changed or deleted any more. */
  guard?: (record: PlatformRecord, user: User) => void
  /** Deletes, or lets go of, what can't do without the record. */
  removeWith?: (record: PlatformRecord, agency: Agency) => void
}

const staff: readonly UserType[] = ['Staff']
const crud = { create: staff, update: staff, remove: staff }
const titled: WriteRule = { ...crud, required: ['title'] }

/** Lists that staff put in order; a new record goes last. */
export const orderedTables = [
  ...(['clientInvoicePreferences', 'clientRateAgreements'] as const),
  ...(['flowConfigurations', 'invoiceMethods', 'marginFormulas'] as const),
  ...(['placementTypes', 'salaryHouses', 'shiftTypeSets', 'workerRateAgreements'] as const),
]

const feeRule: WriteRule = {
  ...titled,
  complete: (fields, { before }) => {
    // Later spreads win: a sent value goes before the stored one, and that before the default
    // quantity of 1. Changing just the quantity to 3 on a fee of 12.50 per unit thus gives 37.50.
    // `amount` comes last in the result, so an amount that was sent is replaced.
    const { amount_per_unit, quantity } = { quantity: 1, ...before, ...fields } as Fields
    return {
      quantity,
      ...fields,
      amount: roundToCents(Number(quantity) * Number(amount_per_unit)),
    }
  },
  guard: (fee) => {
    if (readField(fee, 'invoice_batch_id')) throw refuse(409, 'Deze kosten zijn al gefactureerd.')
  },
}

const viewRule: WriteRule = {
  create: userTypeKeys,
  update: userTypeKeys,
  remove: userTypeKeys,
  required: ['title'],
  // `is_private` is set after the sent fields, so anyone but staff gets a private view whatever
  // they send.
  complete: (fields, { user }) => (user.type === 'Staff' ? fields : { ...fields, is_private: true }),
  // Owners may go on with their own view, and staff also with views of others that aren't private;
  // the rest is refused.
  guard: (view, user) => {
    const isOwn = readField(view, 'created_by_user_id') === user.id
    if (!isOwn && (user.type !== 'Staff' || readField(view, 'is_private'))) throw forbidden()
  },
}

/** Who is no contact any more signs for nothing, hears of no placement, and can't sign in. */
const contactRule: WriteRule = {
  remove: staff,
  // Signers are cleared before the check on `userId`, since a contact without a user can be a
  // signer too. The user and the account go last, after the placements have let go of the user.
  removeWith: ({ id }, { accounts, database }) => {
    const userId = database.find('clientContacts', id)?.user_id
    for (const table of ['clients', 'locations'] as const) {
      for (const one of database.all(table)) {
        if (one.contract_signer_contact_id !== id) continue
        database.update(table, one.id, { contract_signer_contact_id: null })
      }
    }
    if (!userId) return
    for (const { id: placementId, client_contact_user_ids: userIds } of database.all('placements')) {
      if (!userIds?.includes(userId)) continue
      // `without` gives a new list, so the stored one isn't changed in place.
      database.update('placements', placementId, { client_contact_user_ids: without(userIds, userId) })
    }
    database.remove('users', userId)
    accounts.delete(userId)
  },
}

/** A message needs its texts, in one language at least. */
function requireTexts(fields: Fields, { before }: WriteContext): Fields {
  // Judges the configuration as it will be, so an update of one field is checked together with the
  // stored texts. Just the sent fields are returned for saving.
  const configuration = { ...before, ...fields } as unknown as MessageConfiguration
  for (const name of listRequiredTemplates(configuration)) {
    const texts = configuration[name] ?? {}
    if (!Object.values(texts).some(hasContent)) throw invalidFields({ [`${name}.nl`]: 'Schrijf deze tekst.' })
    // Looks at every language, also when another one is in order, and reports the first with a
    // dead button under its own key.
    const [locale] = Object.entries(texts).find(([, text]) => hasDeadButton(text)) ?? []
    if (locale) throw invalidFields({ [`${name}.${locale}`]: 'Stel in waar de knop naartoe leidt.' })
  }
  return fields
}

/**
 * A rule may leave out an action, as the one for `signatures` does for removal. For
 * `tenantSettings`, whatever is sent besides `settings` is dropped.
 */
export const writeRules: { readonly [Name in TableName]?: WriteRule } = {
  attributeConfigurations: { update: staff },
  clientContacts: contactRule,
  clientInvoicePreferences: { ...crud, required: ['client_id', 'invoice_method_id'] },
  clientRateAgreements: { ...crud, required: ['client_id', 'rate'] },
  contracts: { remove: staff },
  contractTypes: titled,
  costComponents: titled,
  documents: { remove: staff },
  documentTypes: titled,
  fees: feeRule,
  flowConfigurations: { create: staff, update: staff, required: ['title'] },
  invoiceMethods: titled,
  marginFormulas: titled,
  messageConfigurations: { ...crud, complete: requireTexts },
  notes: { create: staff, remove: staff, required: ['message'] },
  payoutMethods: titled,
  placementTypes: titled,
  reportConfigurations: titled,
  roles: titled,
  salaryHouses: titled,
  scheduledActions: { ...crud, required: ['action_class'] },
  shiftTypeSets: {
    remove: staff,
    // Takes the set's shift types along, so that none is left pointing to a set that is gone.
    removeWith: ({ id }, { database }) => {
      for (const type of database.all('shiftTypes')) {
        if (type.shift_type_set_id === id) database.remove('shiftTypes', type.id)
      }
    },
  },
  signatures: { create: staff, update: staff },
  signingMethods: titled,
  signupFlows: { remove: staff },
  tenantSettings: { update: staff, complete: ({ settings }) => ({ settings }) },
  views: viewRule,
  workerRateAgreements: { ...crud, required: ['worker_id', 'payout_method_id', 'rate'] },
}
