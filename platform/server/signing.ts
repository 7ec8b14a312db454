/*
 * Lets the parties of a contract sign it through a mailed link, without signing in. Each request
 * looks up its party anew from the contract's id and the secret in the link, and writes run
 * through the agency's journal in the name of that party's user. A party fills in fields, which
 * are kept on its invitation, and signing stamps them on the newest PDF and adds the result as a
 * new version. When only the agency is left, its stored signature can follow within the same
 * write.
 */
import { createHash } from 'node:crypto'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import { formatDate } from '@/core/dates/format'
import { commonRoutes } from '@/core/routes/commonRoutes'
import type { Contract, Signature, SigningVerifyResponse } from '@/domain/records/contracts'
import { signatureTypeKeys } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import type { SigningField } from '@/ui/pdf/signing/field'
import { findNextField } from '@/ui/pdf/signing/fieldRules'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import type { Agency } from '../agency'
import { stampPdf } from '../data/stampPdf'
import type { TableRecords } from '../tables'
import { storeFile } from './assets/files'
import { type Answer, done, json } from './http/answers'
import { invalidFields, notFound, parseBody, refuse } from './http/refusal'
import { type AgencyContext, openRoute, type Route } from './http/routing'
import { sendMail } from './mailbox'
import type { Platform } from './platform'
import { journalOf } from './writing'

type Invitation = TableRecords['contractInvitations']

export const signingPathOf = ({ contract_id, secret }: Invitation): string =>
  commonRoutes.signing.sign(contract_id, secret)

/** Mails a party of a contract the link with which it signs. */
export function sendSigningInvitation(platform: Platform, invitation: Invitation): void {
  // An invitation without an address is passed over silently; its link works all the same.
  if (!invitation.email) return
  sendMail(platform, {
    to: invitation.email,
    through: 'Email',
    subject: 'Onderteken je contract',
    link: signingPathOf(invitation),
  })
}

/**
 * What a request may work with once its link has been checked. It shows the moment of looking up:
 * after a signature is added, it has to be asked for again to get the newest text.
 */
interface SigningParty {
  contract: Contract
  invitation: Invitation
  user: User
  /** The newest text, with the signatures of who went before. */
  pdf: Uint8Array
  /** Of the text as it was drawn up: signatures of others don't change what is agreed. */
  hash: string
}

/** Only the secret of an invitation opens its contract. */
function requireParty({ agency }: AgencyContext, contractId: number, secret: string): SigningParty {
  const { contents, database } = agency
  const contract = database.find('contracts', contractId)
  // Both must match, so a secret is of no use for another contract than its own.
  const invitation = database
    .all('contractInvitations')
    .find((one) => one.contract_id === contractId && one.secret === secret)
  const user = database.find('users', invitation?.user_id)
  // One message for an unknown contract, secret or user, so the answer doesn't tell which of them
  // was wrong.
  if (!contract || !invitation || !user) throw notFound('Deze link klopt niet, of is niet meer geldig.')
  const texts = database
    .all('contractVersions')
    .filter((version) => version.contract_id === contractId)
    .map(({ file_id }) => contents.get(file_id))
  // The order is that of the table, not of the field order: versions must be added at the end.
  // With one version, both are the same text.
  const [first, pdf] = [texts[0], texts.at(-1)]
  if (!first || !pdf) throw notFound('Dit contract is nog niet klaar om te ondertekenen.')
  // Taken from the first text, so the hash that one party holds outlives the signature of another.
  return { contract, invitation, user, pdf, hash: createHash('sha256').update(first).digest('hex') }
}

/**
 * Having signed goes first: whoever signed a contract that was cancelled later hears that they
 * signed, with a 409 instead of a 410.
 */
function requireOpen({ contract, invitation }: SigningParty): void {
  if (invitation.signed_at) throw refuse(409, 'Je hebt dit contract al ondertekend.')
  if (contract.signing_status === 'Cancelled') throw refuse(410, 'Dit contract is ingetrokken.')
  if (contract.signing_status === 'Expired') {
    throw refuse(410, 'De tijd om te ondertekenen is voorbij. Vraag het uitzendbureau om een nieuw contract.')
  }
}

/**
 * A field that isn't filled in gets no value key at all, rather than an empty one.
 */
function listFields({ invitation }: SigningParty): SigningField[] {
  const values = invitation.field_values ?? {}
  return invitation.fields.map((field) => ({
    ...field,
    ...(field.key in values && { value: values[field.key] }),
  }))
}

/**
 * A typed signature is shown by the picture made of its text, a drawn one by its trimmed picture.
 * Either can be missing, so callers must reckon with no image.
 */
const imageOf = (signature: Partial<Signature>): string | null | undefined =>
  signature.graphic_type === 'Text' ? signature.text_image_base64 : signature.trimmed_image_base64

function verify(context: AgencyContext): Answer<SigningVerifyResponse> {
  const { agency, query } = context
  const party = requireParty(context, Number(query.get('c')), query.get('secret') ?? '')
  requireOpen(party)
  // The names follow the order of signatureTypeKeys, so changing that order would swap signature
  // and initials. The last record of a type counts as the person's present one.
  const [signature, initials] = signatureTypeKeys.map((type) =>
    agency.database
      .all('signatures')
      .findLast((one) => one.created_by_user_id === party.user.id && one.type === type),
  )
  return json({
    fields: listFields(party),
    signer_signature: signature,
    signer_signature_base64: signature && imageOf(signature),
    signer_initials: initials,
    signer_initials_base64: initials && imageOf(initials),
    pdf_hash: party.hash,
  })
}

/**
 * The three schemas build on each other: the link alone, then the text that was seen, then one
 * field in it.
 */
const link = z.object({ contract_id: z.number(), invitation_secret: z.string() })
const ofText = link.extend({ pdf_hash: z.string() })
const ofField = ofText.extend({ field_key: z.string() })
/**
 * The limit counts characters of the data URL. Base64 puts 3 bytes in 4 characters, so 5,000,000
 * of them hold some 3.75 MB of picture.
 */
const image = z
  .string()
  .max(5_000_000)
  .regex(/^data:image\/png;base64,[\w+/]+=*$/)

/** Someone who may write, and has the present text of the contract before them. */
function requireWriter(context: AgencyContext, body: z.infer<typeof link> & { pdf_hash?: string }) {
  const party = requireParty(context, body.contract_id, body.invitation_secret)
  requireOpen(party)
  // The hash may be left out only because keeping a signature concerns the person and not the
  // text. The routes that change or sign the contract demand it in their schemas.
  if (body.pdf_hash !== undefined && body.pdf_hash !== party.hash) {
    throw refuse(409, 'Het contract is intussen veranderd. Open de link opnieuw.')
  }
  return party
}

/** What may stand in a field of each type. */
const valueSchema = (type: SigningTemplateFieldType, today: string): z.ZodType<string> =>
  ({
    Signature: image,
    Initials: image,
    CurrentDate: z.literal(today),
    TextInput: z.string().max(255, 'Maak dit korter: er passen 255 tekens in.'),
  })[type]

/**
 * Fills in or clears one field of a party. The caller must have run requireWriter first, as
 * nothing here checks whether the contract is still open.
 */
function writeField(context: AgencyContext, key: string, party: SigningParty, value?: unknown): Answer {
  const { agency, platform } = context
  // Only the fields of the party's own invitation are searched, so the key of another party's
  // field isn't found.
  const field = listFields(party).find((one) => one.key === key)
  if (!field) throw notFound('Dit veld is niet van jou.')
  // The whole set of values is replaced on writing, so the others have to come along. With worker
  // and day filled in, clearing worker leaves { day }.
  const { [key]: _, ...others } = party.invitation.field_values ?? {}
  const isEmpty = value === undefined || value === null
  // Today is the date by the database's clock, such as '2024-06-10', and the only value that a
  // CurrentDate field takes.
  const schema = valueSchema(field.type, agency.database.now().slice(0, 10))
  // A value that doesn't fit throws here, before the write starts, so the earlier value stays.
  const field_values = isEmpty ? others : { ...others, [key]: parseBody(schema, value) }
  journalOf(platform, agency).write(party.user, () =>
    agency.database.update('contractInvitations', party.invitation.id, { field_values }),
  )
  return done
}

const signatureData = link.extend({
  id: z.number().nullish(),
  type: z.enum(signatureTypeKeys),
  graphic_type: z.enum(['Drawing', 'Text']),
  image_base64: image.nullish(),
  trimmed_image_base64: image.nullish(),
  text: z.string().nullish(),
  text_image_base64: image.nullish(),
})

function storeSignature(context: AgencyContext): Answer {
  const { agency, body, platform } = context
  // The link and the id are split off, so that the secret doesn't end up in the signature's
  // record.
  const { contract_id, invitation_secret, id, ...fields } = parseBody(signatureData, body)
  const { user } = requireWriter(context, { contract_id, invitation_secret })
  const base64 = imageOf(fields)
  // Looks at the image that goes with the graphic type: a text signature with only a drawn image
  // is refused too.
  if (!base64) throw invalidFields({ graphic_type: 'Er is nog geen handtekening.' })
  const { database } = agency
  const own = database.find('signatures', id)
  // An id of someone else's signature, or of the other type, is not an error: a new record is made
  // and the one it names stays untouched.
  const isOwn = own?.created_by_user_id === user.id && own.type === fields.type
  const model = journalOf(platform, agency).write(user, () =>
    own && isOwn
      ? database.update('signatures', own.id, fields)
      : database.insert('signatures', { ...fields, created_by_user_id: user.id }),
  )
  return json({ model, base64 })
}

/** The contract with what the party has filled in. */
function stampFields(party: SigningParty): Uint8Array {
  // A field without a value leaves no stamp. Sizes fall back on the default of the type, for width
  // and height separately, and a date is written the Dutch way only here, since it is stored as
  // year-month-day.
  const stamps = listFields(party).flatMap(({ type, value, ...field }) => {
    const { defaultSize } = SigningTemplateFieldType.enum[type]
    const [width, height] = [field.width ?? defaultSize.width, field.height ?? defaultSize.height]
    if (!value) return []
    return { ...field, width, height, value: type === 'CurrentDate' ? formatDate(value, 'nl') : value }
  })
  // Goes on top of the newest text, which keeps the signatures of who went before.
  return stampPdf(party.pdf, stamps)
}

const listOpenInvitations = ({ database }: Agency, contract: Contract): Invitation[] =>
  database.all('contractInvitations').filter((one) => one.contract_id === contract.id && !one.signed_at)

/** Keeps the contract with the signature of a party under it. */
function putSignature(party: SigningParty, agency: Agency, userAgent = ''): Contract {
  const { contract, invitation, user } = party
  const { database } = agency
  // Must come before the open invitations are counted. Otherwise the last party would still find
  // itself open, and the contract would never become fully signed.
  database.update('contractInvitations', invitation.id, { signed_at: database.now() })
  // With a worker and a client invited, the first to sign leaves one open and gives
  // PartiallySigned; the second leaves none and gives FullySigned.
  const status = listOpenInvitations(agency, contract).length ? 'PartiallySigned' : 'FullySigned'
  const file = storeFile(
    { agency, user },
    { name: `contract-${contract.id}.pdf`, type: 'application/pdf', bytes: stampFields(party) },
  )
  // There is at least one, as requireParty refuses a contract without a text; the maximum of an
  // empty list would be -Infinity. An unsigned version with order 1 is thus followed by 2 and 3.
  const versions = database.all('contractVersions').filter((one) => one.contract_id === contract.id)
  database.insert('contractVersions', {
    contract_id: contract.id,
    type: status,
    file_id: file.id,
    order: Math.max(...versions.map(({ order }) => order)) + 1,
  })
  database.insert('contractActions', {
    contract_id: contract.id,
    party: invitation.party,
    action: 'Signed',
    description: 'Heeft het contract ondertekend',
    ip_address: '127.0.0.1',
    user_agent: userAgent,
  })
  return database.update('contracts', contract.id, { signing_status: status })
}

/** The agency with its stored signature, when all others have signed and no colleague is to do it. */
function findSelfSigner(context: AgencyContext, contract: Contract): SigningParty | undefined {
  const { database } = context.agency
  const [open, ...others] = listOpenInvitations(context.agency, contract)
  const settings = database.find('signingMethods', contract.signing_method_id)?.private_adapter_settings
  // The agency must be the only one left. With two invitations open, even if both are the
  // agency's, nobody signs by itself.
  if (open?.party !== 'Tenant' || others.length || !settings?.enable_tenant_self_sign) return undefined
  const readImage = (id: RecordId | null | undefined) => imageOf(database.find('signatures', id) ?? {})
  // TextInput has no entry, as there is nothing stored to fill it with.
  const values: { [type in SigningTemplateFieldType]?: string | null } = {
    Signature: readImage(settings.tenant_signature_id),
    Initials: readImage(settings.tenant_initials_signature_id),
    CurrentDate: database.now().slice(0, 10),
  }
  const filled = open.fields.map((field) => ({ ...field, value: values[field.type] }))
  // If a field still wants filling, or the invitation has no known user, nothing is written and
  // the invitation waits for a colleague.
  if (findNextField(filled) || !database.find('users', open.user_id)) return undefined
  const field_values = Object.fromEntries(filled.flatMap(({ key, value }) => (value ? [[key, value]] : [])))
  // Saved before the party is looked up again, because stamping reads the values from the
  // invitation. The new lookup also brings the PDF that the last signer just added; an older one
  // would lose that signature.
  database.update('contractInvitations', open.id, { field_values })
  return requireParty(context, contract.id, open.secret)
}

function sign(context: AgencyContext): Answer {
  const { agency, body, headers, platform } = context
  const data = parseBody(ofText, body)
  const answer = (contract: Contract) =>
    json({
      data: { type: 'contracts', id: contract.id, attributes: { signing_status: contract.signing_status } },
    })
  // the answer of the first time may have got lost
  const known = requireParty(context, data.contract_id, data.invitation_secret)
  // Repeats the answer instead of signing twice, and does so before the checks that would refuse a
  // party that has signed. Nothing in this method awaits, so of two requests at once the second
  // already sees the first one's signature.
  if (known.invitation.signed_at) return answer(known.contract)

  const party = requireWriter(context, data)
  if (findNextField(listFields(party))) {
    throw refuse(422, 'Nog niet alle velden zijn ingevuld.')
  }
  // Both signatures fall within one write. The answer therefore gives the status after the
  // agency's, which can be FullySigned straight after the last other party.
  const write = () => {
    const signed = putSignature(party, agency, headers['user-agent'])
    const selfSigner = findSelfSigner(context, signed)
    return selfSigner ? putSignature(selfSigner, agency) : signed
  }
  return answer(
    journalOf(platform, agency).write(party.user, write, {
      name: 'sign_contract',
      body: { contract_id: party.contract.id },
    }),
  )
}

export const signingRoutes: Route[] = [
  openRoute('GET /signing/verify', verify),
  openRoute('GET /signing/contract.pdf', (context) => {
    const { query } = context
    // No check whether the contract is open, so a party can still fetch the text after signing it.
    const { pdf } = requireParty(context, Number(query.get('c')), query.get('secret') ?? '')
    return { bytes: pdf, type: 'application/pdf', headers: { 'cache-control': 'no-store' } }
  }),
  openRoute('POST /signing/field', (context) => {
    // The value is split off from the link and the hash. Sending null or leaving it out clears the
    // field, just as unset_field does.
    const { value, ...data } = parseBody(ofField.extend({ value: z.string().nullish() }), context.body)
    return writeField(context, data.field_key, requireWriter(context, data), value)
  }),
  openRoute('POST /signing/unset_field', (context) => {
    const data = parseBody(ofField, context.body)
    return writeField(context, data.field_key, requireWriter(context, data))
  }),
  openRoute('POST /signing/signature', storeSignature),
  openRoute('POST /signing/sign', sign),
]
