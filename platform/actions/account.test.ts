/*
 * Calls the account actions as different users of a test platform and checks both the status and
 * what the database holds afterwards. The point is who may change what: a refusal must leave the
 * record alone, and a field that the user has no say in is passed over without one.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const { act } = platform

const userIdOf = (name: string) =>
  platform.database.all('users').find(({ first_name }) => first_name === name)!.id

test('people change their own password and PIN, and staff those of others', async () => {
  const password = { password: 'geheim99', password_confirm: 'geheim99' }
  expect((await act('wim', 'change_password', { user_id: userIdOf('Wilma'), ...password })).status).toBe(403)
  expect((await act('sanne', 'change_password', { user_id: userIdOf('Wilma'), ...password })).status).toBe(
    200,
  )
  // Signing in with the new password proves that it was really stored.
  expect(await platform.signIn('wilma', 'geheim99')).toEqual(expect.any(String))

  const pin = { user_id: userIdOf('Wim'), pin_code: '24680', pin_code_confirm: '24680' }
  // The password asked for is that of the person who makes the request.
  const wrong = await act('wim', 'change_pin_code', { ...pin, password: 'fout' })
  expect(wrong.body.errors).toHaveProperty('password')
  expect((await act('wim', 'change_pin_code', { ...pin, password: 'welkom1' })).status).toBe(200)
  expect(platform.database.find('users', userIdOf('Wim'))?.pin_code_set_at).toBeTruthy()
})

test('workers change their company, but only staff what the agency keeps to itself', async () => {
  const details = {
    ...{ worker_id: 1, is_self_employed: true, iban: 'NL02ABNA0123456789', company_name: 'Wim & Co' },
    ...{ self_billing_is_enabled: true, invoice_number_prefix: 'W', role_ids: [99] },
  }
  // Another worker gets 404 rather than 403, which doesn't tell whether worker 1 exists.
  expect((await act('wilma', 'update_worker_company_details', details)).status).toBe(404)
  expect((await act('wim', 'update_worker_company_details', details)).status).toBe(200)
  // The same body succeeds for the worker, but self-billing stays false and the roles stay [1], as
  // if they hadn't been sent. Staff who send it do switch self-billing on.
  expect(platform.database.find('workers', 1)).toMatchObject({
    ...{ company_name: 'Wim & Co', self_billing_is_enabled: false, role_ids: [1] },
    labor_relations: ['SelfEmployed'],
  })
  await act('sanne', 'update_worker_company_details', details)
  expect(platform.database.find('workers', 1)?.self_billing_is_enabled).toBe(true)
})

test('a logo opens no file of somebody else', async () => {
  const { database } = platform
  const file = { name: 'paspoort.pdf', size: 1, mime_type: 'application/pdf', path: 'a1.pdf' }
  // The file is somebody else's, so naming it as a logo is refused before anything is written.
  const logo_file_id = database.insert('files', { ...file, created_by_user_id: userIdOf('Sanne') }).id
  const company = { is_self_employed: true, iban: 'NL02ABNA0123456789', invoice_number_prefix: 'W' }
  const details = { ...company, worker_id: 1, self_billing_is_enabled: false, logo_file_id }
  expect((await act('wim', 'update_worker_company_details', details)).status).toBe(404)
  expect(database.find('workers', 1)?.logo_file_id).toBeUndefined()
})

test('where the agency always draws up the invoices, saving the company says so', async () => {
  // A self-billing method without settings offers no way out. The worker has no choice here, so
  // the true at the end comes from that rule and not from the body.
  platform.database.insert('payoutMethods', {
    ...{ title: 'Zzp', adapter: 'SelfBilling', payout_fees: [] },
    ...{ labor_relation: 'SelfEmployed', tenant_is_cashier: true },
  })
  const company = { is_self_employed: true, iban: 'NL02ABNA0123456789', invoice_number_prefix: 'W' }
  const details = { ...company, worker_id: 1, self_billing_is_enabled: true }
  await act('wim', 'update_worker_company_details', details)
  expect(platform.database.find('workers', 1)?.self_billing_is_enabled).toBe(true)
})
