/*
 * Tests signing in from start to end: passwords, a second factor, idle locks, password resets, and
 * the routes that need no sign-in. Time is a plain variable that a test can push forward, and
 * mails are read back through the control routes. Most outcomes are checked by asking for /me with
 * the token and looking at the type of error.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { startTestPlatform, testNow } from '../../testPlatform'

/**
 * The platform reads this through a function at each look at the clock, so raising it takes effect
 * at once. beforeEach sets it back.
 */
let now = testNow
let platform: Awaited<ReturnType<typeof startTestPlatform>>
beforeEach(async () => {
  now = testNow
  platform = await startTestPlatform({ controls: true, now: () => now })
})
afterEach(() => platform.close())

/**
 * The newest mail is the last in the list.
 */
const lastMail = async () => (await platform.send('POST /_control/mails')).body.mails.at(-1)
/**
 * Undefined means that /me answered without an error, so the token is fully usable.
 */
const errorType = async (token?: string) => (await platform.send('GET /me', { token })).body.error?.type

test('a password gives a token that works for its own agency until it is revoked', async () => {
  const wrong = await platform.send('POST /auth/create_token', {
    body: { email: 'sanne@vlot.example', password: 'geraden' },
  })
  expect([wrong.status, wrong.body.error.type]).toEqual([401, 'Authentication:InvalidCredentials'])
  expect(await errorType()).toBe('Authentication:MissingTokenInRequest')

  const token = await platform.signIn('sanne')
  const me = await platform.send('GET /me', { token })
  expect(me.body.data.attributes).toMatchObject({ $model: 'User', email: 'sanne@vlot.example' })
  // In seconds; the test of the idle lock waits one second longer than this.
  expect(me.headers.get('x-token-auto-lock-after')).toBe('3600')
  // The same token is unknown to another agency, although it is still valid in its own.
  expect((await platform.send('GET /v1/tenant/13/me', { token })).body.error.type).toBe(
    'Authentication:InvalidToken',
  )

  await platform.send('POST /auth/revoke_token', { token, body: { reason: 'Logout' } })
  expect(await errorType(token)).toBe('Authentication:InvalidToken')
})

test('a user with a second factor gives the code that was sent', async () => {
  const token = await platform.signIn('sofie')
  // The password alone does give a token, but one that is refused until the mailed code is given.
  expect(await errorType(token)).toBe('Authentication:TokenRequiresVerification')
  const { code } = await lastMail()
  const verify = (text: string) =>
    platform.send('POST /auth/verify_token', { token, body: { token, method: 'Email', code: text } })
  // One wrong code is refused without ending the sign-in, so the right one still works after it.
  expect((await verify('geen-code')).status).toBe(422)
  expect((await verify(code)).status).toBe(200)
  expect(await errorType(token)).toBeUndefined()
})

test('guessing a code ends the sign-in', async () => {
  const token = await platform.signIn('sofie')
  const guess = () =>
    platform.send('POST /auth/verify_token', { token, body: { method: 'Email', code: 'xxxxxx' } })
  // After five wrong guesses the token itself is invalid, not just waiting for verification, so
  // the user has to start again.
  for (let attempt = 0; attempt < 5; attempt++) await guess()
  expect(await errorType(token)).toBe('Authentication:InvalidToken')
})

test('an idle token is locked, and opens again with a password or PIN code', async () => {
  const token = await platform.signIn('sanne')
  // 3601 seconds is just past the limit of 3600.
  now += 3601 * 1000
  expect(await errorType(token)).toBe('Authentication:TokenIsLocked')
  expect((await platform.send('GET /auth/unlock_methods', { token })).body).toEqual({
    unlock_methods: ['Password', 'PinCode'],
    previous_unlock_method: null,
  })
  await platform.send('POST /auth/unlock_token/pin_code', { token, body: { pin_code: '13579' } })
  expect(await errorType(token)).toBeUndefined()
  // Locks the token on request, so the second way to unlock it can be tried without moving the
  // clock again.
  await platform.send('POST /auth/lock_token', { token })
  await platform.send('POST /auth/unlock_token/password', { token, body: { password: 'welkom1' } })
  expect(await errorType(token)).toBeUndefined()
  const { body } = await platform.send('GET /auth/unlock_methods', { token })
  expect(body.previous_unlock_method).toBe('Password')
})

test('a mailed link sets a new password once, and ends the open sign-ins', async () => {
  const token = await platform.signIn('wim')
  const email = 'wim@vlot.example'
  const unknown = await platform.send('POST /actions/request_password_reset', { body: { email: 'x@y.nl' } })
  const known = await platform.send('POST /actions/request_password_reset', { body: { email } })
  // Just the equality matters: the status must not tell whether the address has an account.
  expect(known.status).toBe(unknown.status)

  // The secret is the last part of the link, after the encoded address.
  const secret = (await lastMail()).link.split('/').at(-1)
  const reset = (password_confirm: string) =>
    platform.send('POST /actions/reset_password', {
      body: { email, token: secret, password: 'zomer24', password_confirm },
    })
  // The order matters: the mismatch must leave the link usable, the second try uses it up, and the
  // third, identical one is then refused.
  expect((await reset('zomer25')).body.errors).toHaveProperty('password_confirm')
  expect((await reset('zomer24')).status).toBe(200)
  expect((await reset('zomer24')).status).toBe(403)
  // This token dates from before the reset.
  expect(await errorType(token)).toBe('Authentication:InvalidToken')
  expect(await platform.signIn('wim', 'zomer24')).toBeTypeOf('string')
})

test('what needs no sign-in ignores a dead token; the switches work', async () => {
  // No such token was ever given out. Routes that need no sign-in have to answer as if it were not
  // sent.
  const token = 'dood'
  expect((await platform.send('GET /version', { token })).body).toBe(4)
  expect((await platform.send('GET /v1/tenants/vlot.example', { token })).body.id).toBe(12)
  const matches = await platform.send('POST /v1/tenants/find_by_user_email', {
    token,
    body: { email: 'Sanne@vlot.example' },
  })
  // The address was sent with a capital S, so the lookup has to ignore case.
  expect(matches.body.tenants).toMatchObject([{ tenant_id: 12, user_first_name: 'Sanne' }])

  // The failure waits for the given path: a request elsewhere passes and does not use it up, after
  // which /version gets the 418.
  await platform.send('POST /_control/fail_next', { body: { status: 418, path: '/version' } })
  expect((await platform.send('GET /v1/tenants/vlot.example')).status).toBe(200)
  expect((await platform.send('GET /version')).status).toBe(418)
  // Maintenance holds for ordinary routes until it is switched off, unlike the single failure
  // above.
  await platform.send('POST /_control/maintenance', { body: { isInMaintenance: true } })
  expect((await platform.send('GET /version')).status).toBe(503)
})

test('texts are read from disk, with those that staff saved on top', async () => {
  const token = await platform.signIn('sanne')
  const body = { bundle: 'test-only', path: 'a.b', locale: 'nl', translation: 'Hoi' }
  await platform.send('POST /actions/i18n/save_translation', { token, body })
  const texts = await platform.send('GET /locales/nl/test-only+nothing.json')
  // The path 'a.b' comes back as nested objects, and a bundle without texts gives an empty object
  // rather than an error.
  expect(texts.body).toEqual({ nl: { 'test-only': { a: { b: 'Hoi' } }, nothing: {} } })
  // The encoded slashes reach the server as part of the bundle name; a name that leads out of the
  // folder of texts has to give a 404.
  const outside = await platform.send('GET /locales/nl/..%2F..%2Fpackage.json')
  expect(outside.status).toBe(404)
})
