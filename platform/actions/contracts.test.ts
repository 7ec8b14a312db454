/*
 * Follows contracts from the request that makes them to the PDF, the invitation and the list of
 * missing ones. Every test starts with two contract types: the first is signed by the worker and
 * has a template and a signing method, the second is for a client and has neither, so it needs a
 * file that was signed elsewhere. Staff requests share the token of sanne, while a worker's
 * requests sign in separately. The dates that are expected rest on the test platform's fixed day,
 * 10 June 2024.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { linesOnPage } from '../data/files'
import { wordType, writeWordFile } from '../data/wordFile'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let token: string
beforeEach(async () => {
  platform = await startTestPlatform()
  database = platform.databases[0]!
  token = await platform.signIn('sanne')
  const settings = { auto_create_at_booking_or_placement: false, requires_valid_through_date: false }
  const signing_method_id = database.insert('signingMethods', { title: 'Digitaal', adapter: 'Dovrania' }).id
  // The upload needs the token, and the contract type below needs the file's id, so this sits
  // between the two. `upload` is declared further down, which works because the hook runs only
  // after the whole module has been read.
  const template_file_id = await upload(
    'sjabloon.docx',
    wordType,
    writeWordFile([
      // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields
      '${worker.full_name} (${contract.custom_kenmerk}) ${contract.valid_from} ${client.name}',
      ...Array<string>(linesOnPage).fill('Artikel'),
    ]),
  )
  // Only the worker has a place to sign, which is enough for the first type; a test further on
  // empties this list to see the refusal.
  const template_fields: SigningTemplateField[] = [
    { key: 'name', page: 1, type: 'Signature', party: 'Worker', x: 10, y: 10 },
  ]
  const attribute = { name: 'custom_kenmerk', type: 'text', label: { nl: 'Kenmerk' } } as const
  const shared = { title: 'Overeenkomst', model_attributes: [attribute], template_fields, settings }
  // Inserted first, so it gets id 1, and the client's type below gets id 2. The tests refer to
  // them by these numbers.
  database.insert('contractTypes', { ...shared, parties: ['Worker'], signing_method_id, template_file_id })
  database.insert('contractTypes', { ...shared, parties: ['Client'] })
})
afterEach(() => platform.close())

const act = (action: string, body: object) => platform.send(`POST /actions/${action}`, { token, body })

const upload = async (name: string, type: string, content: string | Uint8Array = '%PDF-1.4') => {
  const body = new FormData()
  body.append('file', new File([Buffer.from(content)], name, { type }))
  return Number((await platform.send('POST /actions/upload_file', { token, body })).body.data.id)
}

/**
 * `signing_status` among the attributes is there on purpose: it has no `custom_` name and mustn't
 * reach the record. A new contract made from this has to start as Unsigned all the same.
 */
const employment = {
  contract_type_id: 1,
  worker_id: 1,
  valid_from: '2024-06-11',
  role_ids: [],
  contract_attributes: { custom_kenmerk: 'A1', signing_status: 'FullySigned' },
}

test('a missing contract is drawn up, offered for signing, and missing no longer', async () => {
  const required_contracts = { q: [{ key: 'contractType:1', type: 'Contract' as const }] }
  database.insert('placementTypes', {
    ...{ title: 'Uitzenden', labor_relation: 'Salaried', shift_filter: { q: [] }, sort_order: 1 },
    ...{ allow_automatic_placement: true, allow_manual_placement: true, default_placement_settings: {} },
    required_contracts,
  })
  // Shift 2 now has a placement type that asks for contract type 1, so it is the one shift to be
  // listed as missing a contract until the contract below covers it.
  database.update('shifts', 2, { placement_type_id: 1 })
  const listMissing = async () => {
    const { body } = await platform.send('GET /compositions/shifts/shifts_with_missing_contracts', { token })
    return body.data.map(({ id }: { id: number }) => id)
  }
  expect(await listMissing()).toEqual([2])

  const { body } = await act('create_contract', employment)
  expect(body.data.attributes).toMatchObject({ signing_status: 'Unsigned', custom_kenmerk: 'A1' })
  expect(database.all('contractInvitations')).toMatchObject([{ party: 'Worker', email: 'wim@vlot.example' }])
  // The raw text of the PDF is compared, where round brackets are written with a backslash before
  // them. The valid-from date 2024-06-11 appears as 11/06/2024, and two pages are expected because
  // the lines of filler alone take up one.
  const pdf = await platform.send(`GET /resources/contracts/${body.data.id}.pdf`, { token })
  // biome-ignore lint/suspicious/noTemplateCurlyInString: this type knows no client
  expect(pdf.body).toContain('Wim Jansen \\(A1\\) 11/06/2024 ${client.name}')
  expect(pdf.body).toContain('/Count 2')
  expect(await listMissing()).toEqual([])

  const change = { ...employment, contract_id: body.data.id, valid_through: '2024-06-01' }
  // An end on 1 June lies before the start on 11 June. The same change with 1 July goes through,
  // so the end date is what was refused.
  expect((await act('edit_contract', change)).status).toBe(422)
  expect((await act('edit_contract', { ...change, valid_through: '2024-07-01' })).status).toBe(200)
  expect(database.all('contracts')).toMatchObject([
    { valid_through: '2024-07-01', signing_status: 'Unsigned' },
  ])

  const worker = await platform.signIn('wilma')
  // Another worker gets 404, the answer for a contract that isn't there, and so doesn't learn that
  // it exists.
  const refused = await platform.send(`GET /resources/contracts/${body.data.id}.pdf`, { token: worker })
  expect(refused.status).toBe(404)
})

test('who comes to the end of a signup form is sent its contract, once', async () => {
  // P6M is a length of six months: a contract that starts on 10 June has to run through 10
  // December.
  const settings = { default_valid_through_date_type: 'DefaultDuration', default_contract_duration: 'P6M' }
  database.update('contractTypes', 1, { settings } as never)
  const flow = database.insert('signupFlows', { title: 'Zorg', contract_type_id: 1 } as never)
  const worker = await platform.signIn('wim')
  database.update('users', 4, { signup_flow_id: flow.id, signup_state: 'PendingWelcomeConfirmation' })
  const complete = () => platform.send('POST /signup/complete_signup', { token: worker })
  // Both requests are under way at the same time, as with a double click, and still one contract
  // and one invitation may come of it.
  await Promise.all([complete(), complete()])
  expect(database.all('contracts')).toMatchObject([
    { worker_id: 1, valid_from: '2024-06-10', valid_through: '2024-12-10', signing_status: 'Unsigned' },
  ])
  expect(database.all('contractInvitations')).toMatchObject([{ email: 'wim@vlot.example' }])
})

test('two colleagues who make the same contract at once make it once', async () => {
  const answers = await Promise.all([act('create_contract', employment), act('create_contract', employment)])
  // Which of the two comes first isn't fixed, so the statuses are sorted before they are compared.
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 409])
  expect((await act('create_contract', { ...employment, valid_from: '2024-07-01' })).status).toBe(200)
  expect(database.all('contracts')).toHaveLength(2)
})

test('a contract keeps the fields that it was sent with, and none goes to a party that has no place to sign', async () => {
  await act('create_contract', employment)
  // Emptying the type's fields after the invitation went out shows that the invitation has a copy:
  // signing still offers the field on page 1.
  database.update('contractTypes', 1, { template_fields: [] })
  const { secret = '' } = database.all('contractInvitations')[0] ?? {}
  const { body } = await platform.send('GET /signing/verify', { query: { c: '1', secret } })
  expect(body.fields).toMatchObject([{ key: 'name', page: 1 }])

  // Another start date keeps this from being refused as a double of the first contract, so the
  // missing place to sign is what answers. Its text starts with `@` and is passed on as it is.
  const refused = await act('create_contract', { ...employment, valid_from: '2024-07-01' })
  expect(refused.body.errors).toEqual({ contract_type_id: ['@missing_signature_field'] })
})

test('a contract that expired can be made again', async () => {
  await act('create_contract', employment)
  // The expired contract stays in the table with the same subject and dates, yet it no longer
  // counts against a new one.
  database.update('contracts', 1, { signing_status: 'Expired' })
  expect((await act('create_contract', employment)).status).toBe(200)
})

test('a contract that was signed elsewhere comes with its PDF', async () => {
  const cooperation = { contract_type_id: 2, client_id: 1, valid_from: '2024-06-11', contract_attributes: {} }
  // In order: no file for a type without a signing method, a file that isn't a PDF, a location
  // that comes with an unsuitable file, and a worker's contract without a worker.
  const refusals = [
    cooperation,
    { ...cooperation, signed_file_id: await upload('contract.html', 'text/html') },
    { ...cooperation, signed_file_id: 1, location_ids: [2] },
    { ...employment, worker_id: null },
  ]
  for (const contract of refusals) expect((await act('create_contract', contract)).status).toBe(422)
  // The HTML file is noticed only after the contract was inserted, so the empty table also shows
  // that a refused action is undone as a whole.
  expect(database.all('contracts')).toEqual([])

  const signed_file_id = await upload('contract.pdf', 'application/pdf')
  expect((await act('create_contract', { ...cooperation, signed_file_id })).status).toBe(200)
  expect(database.all('contracts')).toMatchObject([{ signing_status: 'FullySigned' }])
  expect(database.all('contractVersions')).toMatchObject([{ type: 'FullySigned', file_id: signed_file_id }])

  const contract_id = database.all('contracts')[0]?.id
  // None of these ids exists. Sending them is refused at first, but once the contract itself holds
  // them the same edit passes, so a contract whose job or location is gone can still be given an
  // end date.
  const gone = { location_ids: [99], job_id: 99, placement_id: 99 }
  const ending = { ...cooperation, ...gone, contract_id, valid_through: '2024-06-30' }
  expect((await act('edit_contract', ending)).status).toBe(404)
  database.update('contracts', contract_id!, gone)
  expect((await act('edit_contract', ending)).status).toBe(200)
})
