/*
 * Tests signing over the routes of a running test platform, from opening a link to the last
 * signature. Before each test two contracts are laid down, each with a PDF and an invitation for a
 * client and a worker, whose secrets the tests use as their links. Most steps go through a helper
 * that first verifies a link and then sends its hash along with each post. Results are read from
 * the answers and straight from the database.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { ContractParty } from '@/domain/records/enumKeys'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { drawSignature, writePdf } from '../data/files'
import { startTestPlatform } from '../testPlatform'

/**
 * The worker has two fields and the client one, so a test can tell whether a party sees just its
 * own.
 */
const fields: SigningTemplateField[] = [
  { key: 'client', page: 0, type: 'Signature', party: 'Client', x: 10, y: 10 },
  { key: 'worker', page: 0, type: 'Signature', party: 'Worker', x: 200, y: 10 },
  { key: 'day', page: 0, type: 'CurrentDate', party: 'Worker', x: 200, y: 90 },
]

let platform: Awaited<ReturnType<typeof startTestPlatform>>
// A new platform for each test, as signing changes the records. The tests call the contracts 1 and
// 2, in the order in which they are inserted here.
beforeEach(async () => {
  platform = await startTestPlatform()
  const { contents, database } = platform.agencies[0]!
  for (const secret of ['eerste', 'tweede']) {
    const contract_id = database.insert('contracts', {
      contract_type_id: 1,
      valid_from: '2024-06-01',
      signing_status: 'Unsigned',
    }).id
    const file = database.insert('files', {
      name: 'a.pdf',
      size: 1,
      mime_type: 'application/pdf',
      path: secret,
    })
    // The text differs per contract, and its bytes must be there under the file's id: without them
    // the link gives a 404.
    contents.set(file.id, writePdf('Opdracht', [secret]))
    database.insert('contractVersions', { contract_id, type: 'Unsigned', file_id: file.id, order: 1 })
    // Secrets come out as 'eerste-Worker' or 'tweede-Client'. The user is looked up by address
    // once, here; from then on the invitation holds on to the id.
    const invite = (party: ContractParty, email: string) =>
      database.insert('contractInvitations', {
        ...{ contract_id, party, email, secret: `${secret}-${party}` },
        user_id: database.all('users').find((user) => user.email === email)?.id,
        fields: fields.filter((field) => field.party === party),
      })
    invite('Client', 'zorgplein@vlot.example')
    invite('Worker', 'wim@vlot.example')
  }
})
afterEach(() => platform.close())

const drawing = drawSignature(3)

const verify = (secret: string, c = '1') => platform.send('GET /signing/verify', { query: { c, secret } })

/** What a party sends, with the hash of the text that it sees. */
async function openLink(secret: string) {
  // The hash is asked for once, so the link must be opened before its party signs: afterwards
  // verifying is refused and gives no hash. The extra fields are spread last, which lets a case
  // send another hash on purpose.
  const { pdf_hash } = (await verify(secret)).body
  return (path: string, fields: object = {}) =>
    platform.send(`POST /signing/${path}`, {
      body: { contract_id: 1, invitation_secret: secret, pdf_hash, ...fields },
    })
}

test('a link opens its own contract, with the fields of its party, also when its address has changed', async () => {
  const { database } = platform.agencies[0]!
  // Every user gets another address than the one on the invitations, so the link can only work
  // through the user's id.
  for (const { id } of database.all('users')) database.update('users', id, { email: `${id}@post.example` })
  expect((await verify('eerste-Worker')).body.fields).toMatchObject([{ key: 'worker' }, { key: 'day' }])
  // The secret is real but belongs to contract 1; contract 2 must not open with it, nor give its
  // PDF below.
  expect((await verify('eerste-Worker', '2')).status).toBe(404)
  expect((await verify('')).status).toBe(404)
  const query = { c: '2', secret: 'eerste-Worker' }
  expect((await platform.send('GET /signing/contract.pdf', { query })).status).toBe(404)
})

// All cases act as the worker of contract 1. A field outside the invitation is not found (404), a
// value that doesn't suit the type of its field is invalid (422), and a hash other than that of
// the first text conflicts (409) before the value is even looked at. The platform's clock stands
// at 2024-06-10, which makes that day the only valid date.
test.each([
  ['the field of another party', 'field', { field_key: 'client', value: drawing }, 404],
  ['a text for a signature', 'field', { field_key: 'worker', value: 'Wim' }, 422],
  ['another day than today', 'field', { field_key: 'day', value: '2024-06-09' }, 422],
  ['today', 'field', { field_key: 'day', value: '2024-06-10' }, 200],
  ['another text of the contract', 'field', { field_key: 'worker', value: drawing, pdf_hash: 'oud' }, 409],
  ['a signing without a signature', 'sign', {}, 422],
])('%s: %s %j gives %d', async (_, path, fields, status) => {
  expect((await (await openLink('eerste-Worker'))(path, fields)).status).toBe(status)
})

test('a contract is signed once by each party, and then by all', async () => {
  const { database } = platform.agencies[0]!
  const worker = await openLink('eerste-Worker')
  const client = await openLink('eerste-Client')
  await worker('field', { field_key: 'worker', value: drawing })
  // Stands for a double click or a repeated request: the second finds the contract signed by this
  // party and gets the same answer, without adding a version.
  const answers = await Promise.all([worker('sign'), worker('sign')])
  expect(answers.map(({ status }) => status)).toEqual([200, 200])
  expect(database.find('contracts', 1)?.signing_status).toBe('PartiallySigned')
  expect((await verify('eerste-Worker')).body.message).toBe('Je hebt dit contract al ondertekend.')
  expect((await worker('unset_field', { field_key: 'worker' })).status).toBe(409)

  // the other party has the page open already
  await client('field', { field_key: 'client', value: drawing })
  // The client's hash dates from before the worker signed. It still holds, because the hash is of
  // the first version and not of the newest.
  expect((await client('sign')).body.data.attributes.signing_status).toBe('FullySigned')
  // Contract 2 has an unsigned version of its own, so the list is narrowed down to contract 1: the
  // first text plus one version for each signature.
  const versions = database.all('contractVersions').filter(({ contract_id }) => contract_id === 1)
  expect(versions.map(({ type }) => type)).toEqual(['Unsigned', 'PartiallySigned', 'FullySigned'])
})

test('a signature is kept for the next contract of the same person', async () => {
  const worker = await openLink('eerste-Worker')
  const signature = { type: 'Signature', graphic_type: 'Drawing' }
  // A drawing without its trimmed image has nothing to show, so it is refused.
  expect((await worker('signature', signature)).status).toBe(422)
  const { body } = await worker('signature', { ...signature, trimmed_image_base64: drawing })
  expect(body.base64).toBe(drawing)
  // The worker of both contracts is the same user, and signatures hang on the user. The client is
  // someone else and gets none.
  expect((await verify('tweede-Worker', '2')).body.signer_signature_base64).toBe(drawing)
  expect((await verify('tweede-Client', '2')).body.signer_signature).toBeUndefined()
})

// The agency needs both the setting and a stored signature. If either is missing, its invitation
// stays open and the contract remains partially signed.
test.each([
  [{ enable_tenant_self_sign: true, tenant_signature_id: 1 }, 'FullySigned'],
  [{ enable_tenant_self_sign: true }, 'PartiallySigned'],
  [{ enable_tenant_self_sign: false, tenant_signature_id: 1 }, 'PartiallySigned'],
])('after the others the agency signs by itself with %j: %s', async (private_adapter_settings, status) => {
  const { database } = platform.agencies[0]!
  const image = { type: 'Signature', graphic_type: 'Drawing', trimmed_image_base64: drawing } as const
  // The first record in this table, to which tenant_signature_id 1 in the cases refers.
  database.insert('signatures', image)
  const method = database.insert('signingMethods', {
    ...{ title: 'Digitaal', adapter: 'Dovrania', private_adapter_settings },
  })
  database.update('contracts', 1, { signing_method_id: method.id })
  database.insert('contractInvitations', {
    ...{ contract_id: 1, party: 'Tenant', email: 'sanne@vlot.example', user_id: 1, secret: 'bureau' },
    fields: [{ key: 'agency', page: 0, type: 'Signature', party: 'Tenant', x: 10, y: 200 }],
  })
  // After the worker the client is still open, so the first status is the same in each case; only
  // the last signature of the others can bring in the agency.
  const signed = []
  for (const [secret, field_key] of [
    ['eerste-Worker', 'worker'] as const,
    ['eerste-Client', 'client'] as const,
  ]) {
    const party = await openLink(secret)
    await party('field', { field_key, value: drawing })
    signed.push((await party('sign')).body.data.attributes.signing_status)
  }
  expect(signed).toEqual(['PartiallySigned', status])
})
