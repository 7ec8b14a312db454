/*
 * Makes contracts, offers them for signing and keeps their files. Staff make one through an
 * action; booked shifts and finished signup forms lead to one through `createWhereComplete`, which
 * gives up quietly when something is lacking. In each case the input is checked first, then the
 * contract is inserted, and only then its file and invitations, because those need its id. A
 * refusal in that last step comes after the insert, so these steps have to run in one transaction.
 */
import { randomBytes } from 'node:crypto'
import { xor } from 'es-toolkit'
import { z } from 'zod'
import { buildContractSchema, type ContractFormMode } from '@/blocks/contracts/form/contractSchema'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import type { User } from '@/core/auth/user'
import { isObject } from '@/core/util/isObject'
import { buildAttributesSchema } from '@/domain/attributes/schema'
import { isContractAlive } from '@/domain/contracts/coverage'
import {
  buildCreatableContracts,
  type ContractFormData,
  proposePeriodFrom,
} from '@/domain/contracts/creation'
import { findMissingContracts } from '@/domain/contracts/missing'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { ContractParty } from '@/domain/records/enumKeys'
import type { SignupFlow } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { CustomAttributes, RecordId } from '@/domain/records/values'
import { dayOf } from '@/domain/validity'
import { drawUpContract, readTemplates } from '../contractText'
import { writePdf } from '../data/files'
import { storeFile } from '../server/assets/files'
import { invalidFields, Refusal, refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { sendSigningInvitation } from '../server/signing'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const id = z.number().nullish()

/**
 * What making and changing have in common. The attributes are only checked to be an object here;
 * `readSubject` picks out which of them are kept.
 */
const contractFields = z.object({
  worker_id: id,
  client_id: id,
  booking_id: id,
  job_id: id,
  placement_id: id,
  location_ids: z.array(z.number()).optional(),
  role_ids: z.array(z.number()).optional(),
  valid_from: z.string(),
  valid_through: z.string().nullish(),
  contract_attributes: z.custom<CustomAttributes>(isObject),
})

/**
 * The type is optional in the schema so that the handler can answer its absence with a message of
 * its own.
 */
const newContract = contractFields.extend({
  contract_type_id: z.number().optional(),
  signed_file_id: id,
  client_contract_signer_contact_id: id,
  save_client_contract_signer_contact_id: z.boolean().optional(),
})

type NewContract = z.infer<typeof newContract>

/** The same rules as the form's. */
function requireValid(
  data: ContractFormData,
  type: ContractType,
  mode: ContractFormMode,
  { database }: ActionContext,
): void {
  const attributes = buildAttributesSchema({ attributes: type.model_attributes })
  const signingMethod = database.find('signingMethods', type.signing_method_id)
  const schema = buildContractSchema({ type, signingMethod, attributes, mode })
  const result = schema.safeParse(data)
  if (result.success) return
  // The path becomes the key of the error, so a problem in the first location is filed under
  // `location_ids.0`. When one field has several problems the last one remains, because later keys
  // replace earlier ones.
  const problems = result.error.issues.map(({ path, message }) => [
    path.join('.'),
    // the app has texts for its own rules
    message.startsWith('@') ? message : 'Dit is niet goed ingevuld.',
  ])
  throw invalidFields(Object.fromEntries(problems))
}

const subjects = [
  ['workers', 'worker_id'],
  ['clients', 'client_id'],
  ['jobs', 'job_id'],
  ['placements', 'placement_id'],
] as const

/** What the contract is about, as far as it is there for the user to see; one that is changed keeps what is gone. */
function readSubject(
  { contract_attributes, location_ids, role_ids, ...fields }: z.infer<typeof contractFields>,
  context: ActionContext,
  contract?: Contract,
) {
  // An id is looked up only when it is new to the contract. If the contract has job 99 and 99 is
  // sent again, nothing is looked up; if 98 is sent, job 98 must be there. When a contract is made
  // there is no earlier one, so each id that is filled in is looked up.
  for (const [table, field] of subjects) {
    const id = fields[field]
    if (id && id !== contract?.[field]) requireRecord(context, table, id)
  }
  // A location that the contract already had is skipped before the lookup, since it may be gone.
  // Any other has to exist, and to belong to the client that was sent.
  const isElsewhere = (id: RecordId) =>
    !contract?.location_ids?.includes(id) &&
    requireRecord(context, 'locations', id).client_id !== fields.client_id
  if (fields.client_id && location_ids?.some(isElsewhere)) {
    throw invalidFields({ location_ids: 'Deze locatie is van een andere klant.' })
  }
  // The attributes go through `pickCustomFields`, so a `signing_status` sent among them doesn't
  // reach the record.
  return {
    ...fields,
    // an empty list would cover no shift at all
    location_ids: location_ids?.length ? location_ids : null,
    role_ids: role_ids?.length ? role_ids : null,
    valid_through: fields.valid_through || null,
    ...pickCustomFields(contract_attributes),
  }
}

/** Who signs for a party. */
function findSigner(party: ContractParty, contract: Contract, { database }: ActionContext): User | undefined {
  // Each party is reached along its own road: the tenant through the settings of the signing
  // method, the client through the contact chosen on the contract, the worker through the worker's
  // record. A link that is missing on the way gives undefined instead of a refusal, and the caller
  // has to deal with that.
  const method = database.find('signingMethods', contract.signing_method_id)
  const contact = database.find('clientContacts', contract.client_contract_signer_contact_id)
  const userIds: Record<ContractParty, RecordId | null | undefined> = {
    Tenant: method?.private_adapter_settings?.tenant_user_id,
    Client: contact?.user_id,
    Worker: database.find('workers', contract.worker_id)?.user_id,
  }
  return database.find('users', userIds[party])
}

/**
 * Compares by what is in the lists, not by order: [1, 2] equals [2, 1], while [1] and [1, 2]
 * differ by 2. Null and an empty list count as equal, as both mean that nothing was chosen.
 */
const isSameList = (one: readonly RecordId[] | null | undefined, other: readonly RecordId[] | null) =>
  xor(one ?? [], other ?? []).length === 0

/** Two colleagues who work through one list of missing contracts make each of them once. */
function refuseSecond(contract: Omit<Contract, 'id'>, { database }: ActionContext): void {
  // Two contracts are the same when type, subject, dates, locations and roles agree. The signer,
  // the signing status and the custom attributes don't count, so a change in those alone is still
  // a second one. Contracts that are no longer alive are passed over, which lets an expired one be
  // made again.
  const isEqualTo = (other: Contract) =>
    isContractAlive(other) &&
    subjectKeys.every((key) => (other[key] ?? null) === (contract[key] ?? null)) &&
    isSameList(other.location_ids, contract.location_ids ?? null) &&
    isSameList(other.role_ids, contract.role_ids ?? null)
  if (database.all('contracts').some(isEqualTo)) throw refuse(409, 'Dit contract is al gemaakt.')
}

/** Stores the text to sign, and invites each party. */
function offerForSigning(contract: Contract, type: ContractType, context: ActionContext): void {
  const { database } = context
  const bytes = drawUpContract(contract, type, context)
  // The contract is already in the table when this is thrown, so the caller's transaction has to
  // take it out again.
  if (!bytes) throw invalidFields({ contract_type_id: 'Dit contracttype heeft geen leesbaar sjabloon.' })
  const file = storeFile(context, { name: `contract-${contract.id}.pdf`, type: 'application/pdf', bytes })
  database.insert('contractVersions', {
    contract_id: contract.id,
    type: 'Unsigned',
    file_id: file.id,
    order: 1,
  })
  // Each party gets its own secret and its own copy of the fields it has to fill in. Later changes
  // to the contract type therefore don't alter an invitation that was sent. The secret is 24
  // random bytes written as 48 hexadecimal characters.
  for (const party of type.parties) {
    const signer = findSigner(party, contract, context)
    // A party for whom no user was found still gets an invitation, only without a user.
    const invitation = database.insert('contractInvitations', {
      contract_id: contract.id,
      party,
      email: signer?.email ?? '',
      user_id: signer?.id,
      signed_at: null,
      fields: type.template_fields.filter((field) => field.party === party),
      secret: randomBytes(24).toString('hex'),
    })
    sendSigningInvitation(context.platform, invitation)
  }
}

/** Makes the contracts that booked shifts, in order of date, still need and that nobody has to make by hand. */
export function createDueContracts(shifts: readonly Shift[], context: ActionContext): void {
  const { database } = context
  // Read once for the whole list of shifts, and used both to find what is missing and to fill in
  // the forms.
  const resources = {
    clients: database.all('clients'),
    contracts: database.all('contracts'),
    contractTypes: database.all('contractTypes'),
    jobs: database.all('jobs'),
    locations: database.all('locations'),
    placements: database.all('placements'),
    placementTypes: database.all('placementTypes'),
    roles: database.all('roles'),
    workers: database.all('workers'),
  }
  for (const missing of findMissingContracts(shifts, resources)) {
    // Several types may fill the same gap; the first that may be made automatically is taken. If
    // none may, the gap is left for staff.
    const type = missing.contractTypes.find(({ settings }) => settings.auto_create_at_booking_or_placement)
    if (!type) continue
    // One gap can lead to several contracts. Each is made in a transaction of its own, so one that
    // is refused doesn't hold back the next.
    for (const form of buildCreatableContracts(missing, type, resources)) {
      createWhereComplete(form, type, context)
    }
  }
}

/** Makes the contract that a signup form offers, with whoever has come to its end. */
export function createSignupContract({ contract_type_id }: SignupFlow, context: ActionContext): void {
  const { database, now, user } = context
  const type = database.find('contractTypes', contract_type_id)
  // A signup form needn't offer a contract, and then there is nothing to do.
  if (!type) return
  // Serves for contacts and workers alike, since both carry the id of their user. Whoever signed
  // up as a worker has no contact, so the client fields stay undefined, and the other way round.
  const isOwn = ({ user_id }: { user_id: RecordId }) => user_id === user.id
  const contact = database.all('clientContacts').find(isOwn)
  const form: ContractFormData = {
    ...proposePeriodFrom(dayOf(now), type),
    contract_type_id: type.id,
    worker_id: database.all('workers').find(isOwn)?.id,
    client_id: contact?.client_id,
    client_contract_signer_contact_id: contact?.id,
    contract_attributes: {},
  }
  createWhereComplete(form, type, context)
}

function createWhereComplete(form: ContractFormData, type: ContractType, context: ActionContext): void {
  try {
    // The transaction sits inside the `try`, so a half-made contract is rolled back before its
    // refusal is swallowed. With the catch inside the transaction, the insert would be kept
    // without a text to sign. Errors that aren't a `Refusal` are thrown on, so real failures don't
    // pass for missing data.
    context.database.transaction(() => createDueContract(form, type, context))
  } catch (error) {
    // without a template, a signer or a last day it stays missing, and staff make it
    if (!(error instanceof Refusal)) throw error
  }
}

function createDueContract(form: ContractFormData, type: ContractType, context: ActionContext): void {
  // fields of the type's own stay empty
  requireValid(form, { ...type, model_attributes: [] }, 'create', context)
  // These two belong to the form and not to the record; the underscores only take them out of
  // `fields`.
  const { contract_attributes: _, save_client_contract_signer_contact_id: __, ...fields } = form
  const contract = context.database.insert('contracts', {
    ...fields,
    contract_type_id: type.id,
    signing_method_id: type.signing_method_id,
    signing_status: 'Unsigned',
  })
  offerForSigning(contract, type, context)
}

/**
 * Runs after the insert because the version needs the contract's id. A file of the wrong kind is
 * therefore refused when the contract is already there, and both have to be undone together.
 */
function storeSigned(contract: Contract, fileId: RecordId, context: ActionContext): void {
  const file = requireRecord(context, 'files', fileId)
  if (file.mime_type !== 'application/pdf') throw invalidFields({ signed_file_id: 'Kies een pdf.' })
  context.database.insert('contractVersions', {
    contract_id: contract.id,
    type: 'FullySigned',
    file_id: file.id,
    order: 1,
  })
}

/** The next contracts go to the same person: of the location where it has a signer of its own. */
function rememberSigner(contract: NewContract, { database }: ActionContext): void {
  const { client_contract_signer_contact_id: signer, client_id, location_ids = [] } = contract
  if (!signer || !contract.save_client_contract_signer_contact_id) return
  // Only a contract for exactly one location can concern that location's signer; with none or
  // several, `location` stays undefined and the client is next.
  const [location] = location_ids.length === 1 ? location_ids : []
  const change = { contract_signer_contact_id: signer }
  // A location without a signer of its own follows its client, so the choice is then saved with
  // the client. Saving it here would split the location off from the client's later changes.
  if (location && database.find('locations', location)?.contract_signer_contact_id) {
    database.update('locations', location, change)
  } else if (client_id) {
    database.update('clients', client_id, change)
  }
}

/**
 * What `refuseSecond` compares with `===`, after turning undefined into null. Locations and roles
 * aren't here because they are lists, which `===` would tell apart even with the same content. A
 * key added here lets contracts that differ only in that field exist side by side.
 */
const subjectKeys = [
  'contract_type_id',
  'worker_id',
  'client_id',
  'booking_id',
  'job_id',
  'placement_id',
  'valid_from',
  'valid_through',
] as const

const oneContract = z.object({ contract_id: z.number() })

export const contractActions: ActionTable = {
  create_contract: {
    // The handler below calls `drawUpContract` without waiting for anything, so the templates are
    // read in this separate step.
    prepare: ({ agency }) => readTemplates(agency),
    ...defineAction(['Staff'], newContract, (data, context) => {
      const { database } = context
      if (!data.contract_type_id) throw invalidFields({ contract_type_id: 'Kies een soort contract.' })
      const type = requireRecord(context, 'contractTypes', data.contract_type_id)
      requireValid(data, type, 'create', context)
      const {
        signed_file_id,
        save_client_contract_signer_contact_id: _,
        client_contract_signer_contact_id: signerId,
        ...fields
      } = data
      const signer = signerId ? requireRecord(context, 'clientContacts', signerId) : undefined
      // The signer has to be a contact of the client on the contract; a signer on a contract
      // without a client is refused here as well.
      if (signer && signer.client_id !== data.client_id) {
        throw invalidFields({
          client_contract_signer_contact_id: 'Deze contactpersoon is van een andere klant.',
        })
      }
      // The signed file decides both fields at the end: with it the contract has no signing method
      // and is FullySigned at once, without it the type's method applies and signing still has to
      // start.
      const newFields: Omit<Contract, 'id'> = {
        ...readSubject(fields, context),
        contract_type_id: type.id,
        client_contract_signer_contact_id: signer?.id ?? null,
        signing_method_id: signed_file_id ? null : type.signing_method_id,
        signing_status: signed_file_id ? 'FullySigned' : 'Unsigned',
      }
      // Nothing is awaited between this check and the insert, so of two equal requests in one
      // process the second finds the contract of the first and gets 409.
      refuseSecond(newFields, context)
      const contract = database.insert('contracts', newFields)
      if (signed_file_id) storeSigned(contract, signed_file_id, context)
      else offerForSigning(contract, type, context)
      // Comes last, so a contract that is refused doesn't change who signs the next ones.
      rememberSigner(data, context)
      return answerRecord(sourceOf(context), 'contracts', contract)
    }),
  },
  edit_contract: defineAction(
    ['Staff'],
    contractFields.extend({ contract_id: z.number().optional() }),
    ({ contract_id = 0, ...data }, context) => {
      const contract = requireRecord(context, 'contracts', contract_id)
      // The type is taken from the contract, as the schema has no field for it: an edit can't turn
      // a contract into one of another type.
      const type = requireRecord(context, 'contractTypes', contract.contract_type_id)
      requireValid(data, type, 'edit', context)
      // Passing the present contract lets ids that haven't changed go unchecked. The result holds
      // no signing status, so an edit leaves the status as it was.
      const changed = context.database.update('contracts', contract.id, readSubject(data, context, contract))
      return answerRecord(sourceOf(context), 'contracts', changed)
    },
  ),
  sync_contract_signing_status: defineAction(['Staff'], oneContract, ({ contract_id }, context) => {
    const contract = requireRecord(context, 'contracts', contract_id)
    const method = context.database.find('signingMethods', contract.signing_method_id)
    // A contract that came with its signed file has no signing method, so it ends up here too.
    if (!method || method.adapter === 'Dovrania') {
      throw refuse(409, 'Dit contract wordt niet bij een andere dienst ondertekend.')
    }
    return undefined
  }),
  create_contract_audit_trail_pdf: defineAction(['Staff'], oneContract, ({ contract_id }, context) => {
    const { database } = context
    const contract = requireRecord(context, 'contracts', contract_id)
    if (contract.signing_status !== 'FullySigned') {
      throw refuse(409, 'Het contract is nog niet door iedereen ondertekend.')
    }
    // One line for each recorded action, in the order of the table. A part that is null or
    // undefined leaves its place between the dashes empty, since `join` writes nothing for it.
    const lines = database
      .all('contractActions')
      .filter((action) => action.contract_id === contract.id)
      .map(({ created_at, party, description, ip_address }) =>
        [created_at, party, description, ip_address].join(' - '),
      )
    // A trail that was made before is used again, so asking twice gives the same file and doesn't
    // store a second.
    const file =
      database.find('files', contract.audit_trail_file_id) ??
      storeFile(context, {
        name: `audittrail-${contract.id}.pdf`,
        type: 'application/pdf',
        bytes: writePdf(`Audittrail van contract ${contract.id}`, lines),
      })
    // Saving the id is what lets the next request find this file; for a trail that already existed
    // it writes the same id again.
    database.update('contracts', contract.id, { audit_trail_file_id: file.id })
    return answerRecord(sourceOf(context), 'files', file)
  }),
}
