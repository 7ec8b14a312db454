/*
 * Tests how people and agencies come in: the set-up of a new agency, social sign-on, and signup
 * forms that are still in use. Each test gets a freshly started platform, so the set-up states and
 * users it changes do not reach the next one. The helpers read the shared platform variable when
 * they are called, so they work after beforeEach has run.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { startTestPlatform } from '../../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
beforeEach(async () => {
  platform = await startTestPlatform()
})
afterEach(() => platform.close())

test('an agency is set up step by step with the key of its link', async () => {
  // The body is spread last, so a test can replace the default key with a wrong one.
  const step = (name: string, body: object = {}) =>
    platform.send(`POST /v1/tenant/13/setup/${name}`, { body: { installKey: 'sleutel', ...body } })
  const owner = { email: 'eva@vrij.example', first_name: 'Eva', last_name: 'Bos', password: 'welkom12' }

  // A wrong key is refused with 403 before the state matters; the right key at the wrong step
  // gives 409, as on the next line.
  expect((await step('start', { installKey: 'geraden' })).status).toBe(403)
  expect((await step('create-user', owner)).status).toBe(409)
  expect((await step('start')).body.data.attributes.initialization_state).toBe('1-DatabaseCreated')
  // The refused attempts leave the state alone: after a foreign e-mail address and a password of 4
  // characters, the same step still succeeds.
  expect((await step('create-user', { ...owner, email: 'x@y.nl' })).status).toBe(403)
  expect((await step('create-user', { ...owner, password: 'kort' })).body.errors).toHaveProperty('password')
  expect((await step('create-user', owner)).body.data.attributes.initialization_state).toBe('2-UserCreated')
  expect((await step('basic-settings')).body.data.attributes.initialization_state).toBe('SetupComplete')
  // The password given during set-up works at once, without a second verification.
  const { body } = await platform.send('POST /v1/tenant/13/auth/create_token', { body: owner })
  expect(body).toMatchObject({ requires_verification: false, user: { type: 'Staff' } })
})

/** What the provider's page posts to the window that opened it, and to which origin. */
async function signOn(query: Record<string, string>, profile: Record<string, string>) {
  // The query is spread after the tenant and the profile after the form defaults, so a test can
  // override either, such as the app's address.
  const address = `${platform.url}/v1/auth/google/redirect?${new URLSearchParams({ tenant: '12', ...query })}`
  const form = { app: 'http://localhost:5001', password: 'welkom1', ...profile }
  const response = await fetch(address, { method: 'POST', body: new URLSearchParams(form) })
  // The page holds the message as a JSON string inside a script, hence two parses: the first gives
  // the text, the second the object. Without a match, 'null' parses to null and '{}' takes over,
  // so the result has just a status and an undefined origin.
  const [, message = 'null', origin] = /postMessage\((".*"), "(.*?)"\)/.exec(await response.text()) ?? []
  return { status: response.status, origin, ...JSON.parse(JSON.parse(message) ?? '{}') }
}

test('a social sign-on tells only the app, and makes nobody staff', async () => {
  const login = await signOn({ action: 'login' }, { email: 'wim@vlot.example' })
  expect(login).toMatchObject({ result: 'Login:Success', origin: 'http://localhost:5001', user: { id: 4 } })
  // The token from the message is a full sign-in, not merely a sign of success.
  expect((await platform.send('GET /me', { token: login.token })).status).toBe(200)

  // The same user with another app address is refused, so that page gets no token.
  const elsewhere = await signOn(
    { action: 'login' },
    { email: 'wim@vlot.example', app: 'https://evil.example' },
  )
  expect(elsewhere.status).toBe(403)
  const unknown = await signOn({ action: 'login' }, { email: 'x@y.nl' })
  expect(unknown).toMatchObject({ result: 'Login:UserNotFound' })
  expect(unknown.token).toBeUndefined()

  // A name that would end the script element if written raw. It has to come back unchanged and the
  // message must still parse.
  const profile = { email: 'nora@post.example', first_name: '</script>', last_name: 'Bos' }
  // Asks for Staff on purpose; the answer below has to say Worker.
  const signup = await signOn({ action: 'signup', type: 'Staff' }, profile)
  expect(signup).toMatchObject({
    result: 'Signup:Success',
    user: { type: 'Worker', first_name: '</script>', signup_state: 'PendingBasicInformation' },
  })
  const again = await signOn({ action: 'signup', type: 'Worker' }, profile)
  expect(again.result).toBe('Signup:EmailAddressTaken')
})

test('a signup form stays for as long as someone is half-way through it', async () => {
  const [database] = platform.databases
  const flow = database!.insert('signupFlows', { title: 'Zorg', slug: 'zorg', user_type: 'Worker' } as never)
  const token = await platform.signIn('sanne')
  const remove = async () =>
    (await platform.send(`DELETE /resources/signup_flows/${flow.id}`, { token })).status
  // The signup flow can be removed depending on the user's state, not on the link to it:
  // signup_flow_id stays set throughout, yet removal goes from 409 to 200 once the user waits for
  // staff.
  database!.update('users', 4, { signup_flow_id: flow.id, signup_state: 'PendingDocuments' })
  expect(await remove()).toBe(409)
  database!.update('users', 4, { signup_state: 'PendingStaffValidation' })
  expect(await remove()).toBe(200)
})
