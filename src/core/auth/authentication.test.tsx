// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AnswerForNobody, ExpiredRequest } from '../api/client'
import { apiGet, apiPost } from '../api/request'
import { shell } from '../device/shell'
import { getDraftKey, writeDraft } from '../store/formDraft'
import { readDraft } from '../store/keptDraft'
import { useAuth } from './context'
import {
  type Answer,
  buildUser,
  fakeServer,
  playPhone,
  refusal,
  Surroundings,
  surroundings,
} from './testSurroundings'
import type { UserType } from './user'

vi.mock('idb-keyval', () => ({ keys: async () => [], createStore: () => async () => {} }))

let server: ReturnType<typeof fakeServer>

// `surroundings` is one object that tests change in place, so it is put back before each of them.
// The server starts without answers; a path that a test gives none for fails, which the logout
// test counts on.
beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  Object.assign(surroundings, { tenantId: 7, isActive: true, deviceId: 'device-1' })
  playPhone('web')
  server = fakeServer()
})

// Unmounting comes first, while the fake clock is still in place, so that cleanups reach the
// timers that were set on that clock.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/**
 * Advancing by nothing still runs what is due now and lets pending promises go on, inside `act`,
 * so the hook's result is up to date afterwards.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(0))

async function start() {
  // StrictMode makes React run the effects at mounting, clean them up and run them again, so every
  // start also tries whether the session can be disconnected and connected anew.
  const app = renderHook(useAuth, {
    wrapper: ({ children }) => (
      <StrictMode>
        <Surroundings>{children}</Surroundings>
      </StrictMode>
    ),
  })
  await settle()
  return app
}

/**
 * Writes the three keys that make up a stored sign-in, each as JSON under its tenant. Called
 * before `start` it is what the app finds at opening; called later it plays another window whose
 * change this one has not heard of.
 */
function storeSignIn({ tenantId = 7, token = 'token-1', state = 'Active', user = buildUser(1) } = {}) {
  localStorage.setItem(`T${tenantId}.v1:bearerToken`, JSON.stringify(token))
  localStorage.setItem(`T${tenantId}.v1:tokenState`, JSON.stringify(state))
  localStorage.setItem(`T${tenantId}.v1:authenticatedUser`, JSON.stringify(user))
}

/** An answer that comes when the test says so. */
function lateAnswer() {
  // The promise runs its function at once, so `give` is the real resolve before this function
  // returns. Only the first call counts.
  let give: (answer: Answer) => void = () => {}
  const answer = new Promise<Answer>((resolve) => {
    give = resolve
  })
  return { answer, give: (value: Answer = {}) => act(async () => give(value)) }
}

/**
 * No verification is required here, so a login with this answer becomes active in one step.
 */
const issuedToken = (token: string, userId: number): Answer => ({
  body: { token, user: buildUser(userId), requires_verification: false, verification_methods: [] },
})

test('a sign-in with a second factor becomes active and survives a reload', async () => {
  const methods = [{ method: 'Sms', address: '06******12' }]
  Object.assign(server.answers, {
    '/tenant/7/auth/create_token': {
      body: {
        token: 'token-1',
        user: buildUser(1),
        requires_verification: true,
        verification_methods: methods,
      },
    },
    '/tenant/7/auth/start_verification': {},
    '/tenant/7/auth/verify_token': {},
  })
  const app = await start()

  // The device holds a token now, but it opens nothing until the code has been taken;
  // `wasLoggedIn` stays false until then.
  await act(() => app.result.current.createToken(7, 'user1@example.nl', 'secret'))
  expect(app.result.current).toMatchObject({
    state: 'PendingVerification',
    verificationMethods: methods,
    wasLoggedIn: false,
  })
  await act(() => app.result.current.startVerification('Sms'))
  await act(() => app.result.current.verifyToken('123456'))

  expect(app.result.current).toMatchObject({ state: 'Active', wasLoggedIn: true, isExecutingAction: false })
  // The login has no token to send yet. The next two requests name it in their bodies, and
  // `verifyToken` adds the method itself: the session still knows what `startVerification` chose.
  expect(server.requests).toMatchObject([
    { authorization: null, body: { type: 'Web', device_uuid: 'device-1', tenant_id: 7, password: 'secret' } },
    { authorization: 'Bearer token-1', body: { token: 'token-1', method: 'Sms' } },
    { body: { token: 'token-1', method: 'Sms', code: '123456' } },
  ])

  // Unmounting and starting anew plays a reload: only what the storage holds comes along.
  app.unmount()
  const reloaded = await start()
  expect(reloaded.result.current).toMatchObject({
    state: 'Active',
    user: { id: 1 },
    bearerToken: 'token-1',
    wasLoggedIn: true,
  })
})

test('a stored sign-in that this version can not read is none', async () => {
  // Neither value has a form that the app knows: `Open` is no state, and a user is an object and
  // not text. The cast only gets the wrong type past the compiler.
  storeSignIn({ state: 'Open', user: 'user 1' as never })
  const app = await start()
  expect(app.result.current).toMatchObject({ state: 'NoToken', user: null })
})

test('a login that fails tells why and leaves nobody signed in', async () => {
  // An earlier sign-in is there on purpose: the failing login has to give that one up as well.
  storeSignIn()
  server.answers['/tenant/7/auth/create_token'] = refusal('Authentication:InvalidCredentials')
  const app = await start()

  // The promise resolves to true although the login failed, so callers can't read success from it;
  // they have to look at `error` or `state`.
  expect(await act(() => app.result.current.createToken(7, 'user1@example.nl', 'wrong'))).toBe(true)

  expect(app.result.current).toMatchObject({ state: 'NoToken', bearerToken: null, isExecutingAction: false })
  expect(app.result.current.error?.message).toBe('Authentication:InvalidCredentials')
})

test('a device without an identifier sends no login', async () => {
  surroundings.deviceId = null
  const app = await start()
  await act(() => app.result.current.createToken(7, 'user1@example.nl', 'secret'))
  expect(app.result.current.error?.message).toBe(
    'Could not retrieve device information necessary to authenticate',
  )
  // No request at all: the identifier is looked for before anything is sent, and the password
  // stays on the device.
  expect(server.requests).toEqual([])
})

// The type and the status decide together: a locked token counts as locked only with a fitting
// status, so with 500 the state stays Active and the caller hears of it. A missing or invalid
// token removes the token but keeps the user, because the waiting requests belong to that user.
test.each([
  ['Authentication:MissingTokenInRequest', 401, 'NoToken', null],
  ['Authentication:InvalidToken', 403, 'NoToken', null],
  ['Authentication:TokenRequiresVerification', 401, 'PendingVerification', 'token-1'],
  ['Authentication:Other', 401, 'Active', 'token-1'],
  ['Authentication:TokenIsLocked', 500, 'Active', 'token-1'],
])(
  'a request refused with %s and status %i leaves the state %s',
  async (type, status, state, bearerToken) => {
    storeSignIn()
    server.answers['/tenant/7/shifts'] = refusal(type, status)
    const app = await start()
    const handleFailure = vi.fn()
    apiGet('/shifts').catch(handleFailure)
    await settle()
    expect(app.result.current).toMatchObject({ state, bearerToken, user: { id: 1 }, wasLoggedIn: true })
    // the others wait for the user
    expect(handleFailure).toHaveBeenCalledTimes(state === 'Active' ? 1 : 0)
  },
)

// Both reads were made for user 1. If user 1 returns they are sent again and answered; if user 2
// comes they are refused, so nobody gets data that was asked for by someone else.
test.each([
  [1, 'answered'],
  [2, 'refused'],
])('when the server has ended a sign-in and user %i comes, what it refused is %s', async (userId, end) => {
  storeSignIn()
  server.answers['/tenant/7/shifts'] = refusal('Authentication:InvalidToken')
  const app = await start()
  const settled = vi.fn()
  // the second one is refused when the token is gone already
  for (let count = 0; count < 2; count++) {
    apiGet('/shifts').then(
      () => settled('answered'),
      () => settled('refused'),
    )
  }
  await settle()
  server.answers['/tenant/7/auth/create_token'] = refusal('Authentication:InvalidCredentials')
  await act(() => app.result.current.createToken(7, 'user@example.nl', 'wrong'))
  // A login that fails decides nothing about who comes back, so the reads have to go on waiting
  // after it.
  expect(settled).not.toHaveBeenCalled()

  // This has to be in place before the login succeeds, because the waiting reads are sent again as
  // soon as there is a token.
  server.answers['/tenant/7/shifts'] = { body: { data: [] } }
  server.answers['/tenant/7/auth/create_token'] = issuedToken('token-2', userId)
  await act(() => app.result.current.createToken(7, 'user@example.nl', 'secret'))
  await settle()
  expect(settled.mock.calls).toEqual([[end], [end]])
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: userId } })
})

test.each(['unlocked', 'signed out'])(
  'a request that meets the lock waits until the app is %s',
  async (end) => {
    storeSignIn()
    server.answers['/tenant/7/shifts'] = refusal('Authentication:TokenIsLocked')
    server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['Password'] } }
    server.answers['/tenant/7/auth/unlock_token/password'] = {}
    server.answers['/tenant/7/auth/revoke_token'] = {}
    const app = await start()
    const settled = vi.fn()
    apiGet('/shifts').then(
      () => settled('answered'),
      () => settled('refused'),
    )
    await settle()
    expect(app.result.current.state).toBe('Locked')
    expect(settled).not.toHaveBeenCalled()

    // The path answers from here on, so a request that is repeated after the unlock succeeds.
    // After a logout nobody is left to repeat it for, and it has to be refused although the server
    // would answer.
    server.answers['/tenant/7/shifts'] = { body: { data: [] } }
    const { unlockTokenWithPassword, logout } = app.result.current
    await act(
      async () => void (end === 'unlocked' ? await unlockTokenWithPassword('secret') : await logout()),
    )
    await settle()
    expect(settled).toHaveBeenCalledExactlyOnceWith(end === 'unlocked' ? 'answered' : 'refused')
  },
)

// After 30 seconds a write with `expires` may still be sent, after 3600 it may not. Signing out
// gives a plain refusal however long it took, and leaving for another tenant gives the write up at
// once.
test.each([
  ['answered', 'is back', 30],
  ['expired', 'is back', 3600],
  ['refused', 'signs out', 3600],
  ['given up', 'goes to another agency', 30],
])(
  'what was to be saved when the sign-in had ended is %s for who %s after %i seconds',
  async (end, deed, seconds) => {
    storeSignIn()
    const path = '/tenant/7/actions/edit_shifts'
    server.answers[path] = refusal('Authentication:InvalidToken')
    server.answers['/tenant/7/auth/create_token'] = issuedToken('token-2', 1)
    server.answers['/tenant/7/auth/revoke_token'] = {}
    const app = await start()
    const saved = apiPost('/actions/edit_shifts', { expires: true, deserialize: false }).then(
      () => 'answered',
      (error) => {
        // `exchange` turns a RequestFailure into an API error that carries it as `requestFailure`,
        // but lets other errors pass as they are. That is why AnswerForNobody is looked for on the
        // error itself and ExpiredRequest one level deeper.
        if (error instanceof AnswerForNobody) return 'given up'
        return error.requestFailure instanceof ExpiredRequest ? 'expired' : 'refused'
      },
    )
    await pass(seconds)
    server.answers[path] = {}
    const { createToken, logout } = app.result.current
    await act(async () => {
      if (deed === 'is back') await createToken(7, 'user@example.nl', 'secret')
      if (deed === 'signs out') await logout()
    })
    // The provider is keyed by tenant, so the rerender below unmounts the session that the write
    // is waiting for.
    if (deed === 'goes to another agency') surroundings.tenantId = 8
    app.rerender()
    expect(await saved).toBe(end)
  },
)

test('what is saved behind the lock, when nobody sees what others have changed, is not sent once it opens', async () => {
  // The lock is there before the write is made, and `settle` lets no time pass. So it is not the
  // waiting that makes this write expire but the fact that it was made behind the lock.
  storeSignIn({ state: 'Locked' })
  const path = '/tenant/7/actions/edit_shifts'
  server.answers[path] = refusal('Authentication:TokenIsLocked')
  server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['Password'] } }
  server.answers['/tenant/7/auth/unlock_token/password'] = {}
  const app = await start()
  const saved = apiPost('/actions/edit_shifts', { expires: true, deserialize: false }).catch(
    ({ requestFailure }) => requestFailure,
  )
  await settle()
  server.answers[path] = {}
  await act(() => app.result.current.unlockTokenWithPassword('secret'))
  expect(await saved).toBeInstanceOf(ExpiredRequest)
})

test('a lock that was met before the app was opened again locks nothing any more', async () => {
  storeSignIn()
  const late = lateAnswer()
  server.answers['/tenant/7/shifts'] = refusal('Authentication:TokenIsLocked')
  // This read is sent before the unlock, but its refusal comes only after it. The refusal tells of
  // a lock that has been opened since, so it must not close the app again.
  server.answers['/tenant/7/jobs'] = late.answer
  server.answers['/tenant/7/auth/unlock_token/password'] = {}
  const app = await start()
  const reads = [apiGet('/shifts'), apiGet('/jobs')]
  await settle()
  server.answers['/tenant/7/shifts'] = { body: { data: [] } }
  await act(() => app.result.current.unlockTokenWithPassword('secret'))
  // The late refusal makes the app send the read again, and that second request finds this answer.
  // Without it the last line would never see both reads settle.
  server.answers['/tenant/7/jobs'] = { body: { data: [] } }
  await late.give(refusal('Authentication:TokenIsLocked'))
  expect(app.result.current.state).toBe('Active')
  await act(() => Promise.all(reads))
})

/** Reads something, which tells how many seconds the server allows without a request. */
async function readWithin(seconds?: number) {
  server.answers['/tenant/7/shifts'] = {
    body: { data: [] },
    headers: seconds ? { 'X-Token-Auto-Lock-After': `${seconds}` } : undefined,
  }
  await act(() => apiGet('/shifts'))
}

/**
 * The minute passes before the deed, so a run ends right at a deed with no quiet time after it:
 * nine rounds end at 540 seconds with a key press at 540.
 */
const everyMinute = async (minutes: number, act: () => unknown) => {
  for (let minute = 0; minute < minutes; minute++) {
    await pass(60)
    await act()
  }
}
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
const type = () => act(async () => void window.dispatchEvent(new KeyboardEvent('keydown')))

test('who types is there, also to the server; requests of the app itself tell nothing', async () => {
  storeSignIn()
  const app = await start()
  // The app fetches these by itself once it has locked. The header makes that answer name a limit
  // too.
  server.answers['/tenant/7/auth/unlock_methods'] = { headers: { 'X-Token-Auto-Lock-After': '300' } }
  await readWithin(300)
  // Emptied so that the count below holds only what the typing itself has caused.
  server.requests.length = 0
  await everyMinute(9, type)
  expect(app.result.current.state).toBe('Active')
  // the server never waits longer than it allows
  expect(server.requests).toHaveLength(1)

  // The last key was pressed at 540 seconds. Four reads bring the clock to 780, which is 240
  // seconds of quiet; one more minute makes it 300 and the app locks, although the last read was
  // only a minute ago.
  await everyMinute(4, () => readWithin(300))
  expect(app.result.current.state).toBe('Active')
  await pass(60)
  expect(app.result.current.state).toBe('Locked')
})

test('without a limit nothing locks, and an answer that has none for once gives no more time', async () => {
  storeSignIn()
  const app = await start()
  await readWithin(300)
  // This answer names no limit, so 600 quiet seconds lock nothing. They are counted all the same:
  // as soon as the next answer names 300 again, the quiet time is past it and the lock falls at
  // once.
  await readWithin()
  await pass(600)
  expect(app.result.current.state).toBe('Active')
  await readWithin(300)
  expect(app.result.current.state).toBe('Locked')
})

test('what isn’t the agency’s own answer, such as a file with texts, leaves the limit as it is', async () => {
  storeSignIn()
  const app = await start()
  await readWithin(300)
  // `buildApiUrl` puts no tenant prefix before a path under `/tenants/`. A missing header on such
  // an answer must not lift the limit, as it does for a tenant's own answer in the test before
  // this one, so the lock still falls after 300 seconds.
  server.answers['/tenants/vlot'] = {}
  await act(() => apiGet('/tenants/vlot', { deserialize: false }))
  await pass(300)
  expect(app.result.current.state).toBe('Locked')
})

test('a computer that slept too long wakes up locked, whatever key woke it', async () => {
  storeSignIn()
  const app = await start()
  await readWithin(300)
  // Setting the clock runs no timers, just as none run while a computer sleeps. The key press is
  // then the first thing the app notices, and the 400 seconds have to be weighed against the limit
  // of 300 before that key counts as a sign of presence.
  vi.setSystemTime(Date.now() + 400_000)
  await type()
  expect(app.result.current.state).toBe('Locked')
})

test('who types stays in on a device without space left', async () => {
  storeSignIn()
  const app = await start()
  await readWithin(300)
  // Every write fails, so the moment of the last key can't be kept in the storage. The app has to
  // remember it in memory too, or the lock would fall at 300 of these 540 seconds.
  const write = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await everyMinute(9, type)
  write.mockRestore()
  expect(app.result.current.state).toBe('Active')
})

test('who signs in on a device without space for it is not taken for the one before, after a reload', async () => {
  storeSignIn()
  const app = await start()
  server.answers['/tenant/7/auth/create_token'] = issuedToken('token-2', 2)
  const store = Storage.prototype.setItem
  // Only the user's record finds no space; the other keys go on to the real `setItem`. It has to
  // be a `function` and not an arrow, because the real method needs the storage as its `this`.
  const write = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (
    this: Storage,
    key,
    value,
  ) {
    if (key.endsWith('authenticatedUser')) throw new DOMException('full', 'QuotaExceededError')
    store.call(this, key, value)
  })
  await act(() => app.result.current.createToken(7, 'user2@example.nl', 'secret'))
  write.mockRestore()
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 2 } })
  app.unmount()
  // The new token must not end up beside the old record in the storage: after the reload there is
  // no user, rather than user 1 with the token of user 2.
  expect((await start()).result.current.user).toBeNull()
})

test('a clock that is set back puts off no lock', async () => {
  storeSignIn()
  const app = await start()
  await readWithin(300)
  // The last sign of presence now lies an hour ahead of the clock. Counted by that clock alone the
  // limit would be reached only after 3900 seconds, yet the app has to be locked within the 600
  // that follow.
  vi.setSystemTime(Date.now() - 3_600_000)
  await pass(600)
  expect(app.result.current.state).toBe('Locked')
})

/** What another window of the same browser does to the stored sign-in. */
function actElsewhere(change: () => void) {
  change()
  act(() => void window.dispatchEvent(new StorageEvent('storage', { key: 'T7.v1:tokenState' })))
}

test('a window locks, opens and signs out with the others, and rests while someone is at another', async () => {
  storeSignIn()
  const app = await start()
  server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['Password'] } }
  await readWithin(300)
  // Six minutes make 360 seconds without a key in this window, past the limit of 300. It stays
  // open because the time that another window stores keeps moving on.
  await everyMinute(6, () => localStorage.setItem('T7.v1:presentAt', `${Date.now()}`))
  expect(app.result.current.state).toBe('Active')

  actElsewhere(() => storeSignIn({ state: 'Locked' }))
  expect(app.result.current.state).toBe('Locked')
  actElsewhere(() => storeSignIn())
  expect(app.result.current.state).toBe('Active')
  actElsewhere(() => storeSignIn({ token: 'token-2', user: buildUser(2) }))
  // An active window doesn't change user under someone's hands: it stays with user 1 although the
  // storage holds user 2.
  expect(app.result.current.user?.id).toBe(1)
  // With everything gone from the storage, the window takes it as a sign-out and lets its user go
  // too.
  actElsewhere(() => localStorage.clear())
  expect(app.result.current).toMatchObject({ state: 'NoToken', user: null, bearerToken: null })
})

test('a sign-in that the device has no space for stays when another window opens without it', async () => {
  const app = await start()
  server.answers['/tenant/7/auth/create_token'] = issuedToken('token-1', 1)
  const write = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await act(() => app.result.current.createToken(7, 'user1@example.nl', 'secret'))
  write.mockRestore()
  // Nothing of this sign-in was ever stored, so a key that is missing is no sign that it has ended
  // somewhere else.
  actElsewhere(() => localStorage.removeItem('T7.v1:tokenState'))
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 1 }, bearerToken: 'token-1' })
  // a later one that is stored ends with the others again
  server.answers['/tenant/7/auth/create_token'] = issuedToken('token-2', 1)
  // This time the writes succeed, and from then on an empty storage does mean the end.
  await act(() => app.result.current.createToken(7, 'user1@example.nl', 'secret'))
  actElsewhere(() => localStorage.clear())
  expect(app.result.current).toMatchObject({ state: 'NoToken', user: null })
})

test('a window that hears late that its sign-in has ended follows who signed in after it', async () => {
  storeSignIn({ token: 'token-1' })
  const app = await start()
  // The storage holds the later sign-in already, while this window still works with token-1
  // because no event has told it.
  storeSignIn({ token: 'token-2', user: buildUser(2) })
  const key = 'T7.v1:bearerToken'
  const tell = (change: StorageEventInit) =>
    act(() => void window.dispatchEvent(new StorageEvent('storage', { key, ...change })))
  // Stored values are JSON, hence the quotes inside the text. The token that went away is not the
  // one this window holds, so the event says nothing about its sign-in.
  tell({ oldValue: '"token-0"', newValue: null })
  expect(app.result.current.user?.id).toBe(1)
  // This one is its own token. The window gives it up, finds token-2 in the storage and goes on as
  // user 2 instead of staying signed out.
  tell({ oldValue: '"token-1"', newValue: null })
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 2 }, bearerToken: 'token-2' })
})

test('a page that the back button shows again as it was has been locked or signed out meanwhile', async () => {
  storeSignIn()
  const app = await start()
  // `persisted` tells that the browser kept the page as it was. Such a page stood still and heard
  // no `storage` events, so it has to read the storage when it is shown again; that is why the
  // changes below come without an event.
  const goBack = () =>
    act(() => void window.dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
  storeSignIn({ state: 'Locked' })
  goBack()
  expect(app.result.current.state).toBe('Locked')
  localStorage.clear()
  goBack()
  expect(app.result.current).toMatchObject({ state: 'NoToken', user: null, bearerToken: null })
})

// While the app runs, the lock falls at exactly 60 seconds. A suspended app runs no timers, so it
// has to compare the times when it returns, and an app that was ended has to find the moment of
// leaving in its storage. With -1 the clock stands before that moment, which tells nothing of the
// time away, so it locks.
test.each([
  { seconds: 59, meanwhile: 'runs', state: 'Active' },
  { seconds: 60, meanwhile: 'runs', state: 'Locked' },
  { seconds: 59, meanwhile: 'is suspended', state: 'Active' },
  { seconds: 61, meanwhile: 'is suspended', state: 'Locked' },
  { seconds: 59, meanwhile: 'is ended', state: 'Active' },
  { seconds: 61, meanwhile: 'is ended', state: 'Locked' },
  { seconds: -1, meanwhile: 'is ended', state: 'Locked' },
])('a phone app that $meanwhile for $seconds seconds is $state', async ({ seconds, meanwhile, state }) => {
  playPhone('ios')
  storeSignIn()
  let app = await start()

  surroundings.isActive = false
  // The app has to notice that it was left before it is unmounted, or there would be no moment of
  // leaving to find at the next start.
  app.rerender()
  if (meanwhile === 'is ended') app.unmount()
  if (meanwhile === 'runs') await pass(seconds)
  else vi.setSystemTime(Date.now() + seconds * 1000)
  surroundings.isActive = true
  if (meanwhile === 'is ended') app = await start()
  else app.rerender()

  expect(app.result.current.state).toBe(state)
})

test('a logout needs the server: without it all stays, with it nothing does', async () => {
  const passwordKey = 'T7.v1:.storedPassword'
  const secureValues = playPhone('android', { [passwordKey]: 'secret' })
  const removeSharedFiles = vi.spyOn(shell, 'removeSharedFiles')
  storeSignIn()
  const app = await start()

  // The server has no answer for the logout yet, so it rejects. The token may still be valid
  // there, which is why the files, the password and the user all have to stay.
  await act(() => expect(app.result.current.logout()).rejects.toThrow())
  expect(removeSharedFiles).not.toHaveBeenCalled()
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 1 }, hasStoredPassword: true })

  server.answers['/tenant/7/auth/revoke_token'] = {}
  await act(() => app.result.current.logout())
  expect(app.result.current).toMatchObject({
    state: 'NoToken',
    user: null,
    bearerToken: null,
    hasStoredPassword: false,
  })
  expect(removeSharedFiles).toHaveBeenCalledOnce()
  // `playPhone` gave out the object that the app writes to, so this shows that the password has
  // left the phone and not just the screen.
  expect(secureValues).toEqual({})
  expect(localStorage.getItem('T7.v1:authenticatedUser')).toBeNull()
})

// Either answer means that there is no token left to revoke, so the logout counts as done instead
// of failing. The user goes as well, whereas another request that is refused for an invalid token
// keeps the user for what is waiting.
test.each([
  ['token that has ended', refusal('Authentication:InvalidToken')],
  ['agency that is no more', { status: 404 }],
])('a %s takes all of the user with it, and a logout after that is none to fail', async (_, answer) => {
  const secureValues = playPhone('android', { 'T7.v1:.storedPassword': 'secret' })
  storeSignIn()
  server.answers['/tenant/7/auth/revoke_token'] = answer
  const app = await start()
  expect(await act(() => app.result.current.logout())).toBe(true)
  expect(app.result.current).toMatchObject({ state: 'NoToken', user: null })
  expect([secureValues, localStorage.getItem('T7.v1:authenticatedUser')]).toEqual([{}, null])
})

test('what was filled in waits for its user, also while others use the device, until they sign out', async () => {
  const draftKey = getDraftKey({ tenantId: 7, userId: 1, storageKey: 'declare' })
  const recordsKey = 'app:sync:7:1:1:at'
  writeDraft(draftKey, { comments: 'Late bus' })
  localStorage.setItem(recordsKey, '"2026"')
  const reloaded = await start()
  // Nobody is signed in at this start, so the synchronised records are removed. The draft stays,
  // because nobody has signed out and there is no leaver to pass on.
  expect([readDraft(draftKey), localStorage.getItem(recordsKey)]).toEqual([{ comments: 'Late bus' }, null])
  reloaded.unmount()

  storeSignIn()
  Object.assign(server.answers, {
    '/tenant/7/auth/revoke_token': {},
    '/tenant/7/auth/create_token': issuedToken('token-2', 2),
  })
  const app = await start()
  const signIn = () => act(() => app.result.current.createToken(7, 'user@example.nl', 'secret'))
  const logout = async (options?: { isOther: boolean }) => {
    await act(() => app.result.current.logout(options))
    // Forgetting the copies follows in an effect that `logout` doesn't wait for, so it gets a
    // second to finish.
    await pass(1)
  }
  // Somebody else ends the sign-in of user 1 here, which must not cost user 1 the draft. Then user
  // 2 signs in and out, and that may take only drafts of user 2.
  await logout({ isOther: true })
  await signIn()
  await logout()
  expect(readDraft(draftKey)).toBeDefined()

  // Now user 1 comes back and signs out in person, the one case in which the draft goes.
  server.answers['/tenant/7/auth/create_token'] = issuedToken('token-3', 1)
  await signIn()
  await logout()
  expect(readDraft(draftKey)).toBeUndefined()
})

test('what the server has ended in one window waits for its user in the others, whoever looks in', async () => {
  storeSignIn()
  const app = await start()
  // Only the token goes, not the stored user. To this window that means the sign-in has ended
  // without a sign-out, so it keeps user 1 for whatever is still waiting.
  actElsewhere(() => localStorage.removeItem('T7.v1:bearerToken'))
  expect(app.result.current).toMatchObject({ state: 'NoToken', bearerToken: null, user: { id: 1 } })
  // a new window clears away what the last sign-in has left
  actElsewhere(() => localStorage.clear())
  expect(app.result.current.user?.id).toBe(1)
  // A window without a token has nobody at work in it, so it follows the new sign-in, where an
  // active one would have stayed with its own user.
  actElsewhere(() => storeSignIn({ token: 'token-2', user: buildUser(2) }))
  expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 2 } })
})

test('no window waits for who signs out, also when it heard that the token had ended before they did', async () => {
  storeSignIn()
  const revoked = lateAnswer()
  server.answers['/tenant/7/auth/revoke_token'] = revoked.answer
  // Both apps run in one jsdom window, so they share the storage and both hear every event that
  // the tests send.
  const [waiting, leaving] = [await start(), await start()]
  const leave = leaving.result.current.logout()
  // The token disappears while the logout is still waiting for its answer. Up to here it looks
  // like an end by the server, so the other window holds on to user 1.
  actElsewhere(() => localStorage.removeItem('T7.v1:bearerToken'))
  expect(waiting.result.current.user?.id).toBe(1)

  // what one window stores the others hear
  const store = Storage.prototype.setItem
  const storing = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (
    this: Storage,
    key,
    newValue,
  ) {
    // The value is stored before the event goes out, so whoever reads the storage on hearing it
    // finds the new value.
    store.call(this, key, newValue)
    window.dispatchEvent(new StorageEvent('storage', { key, newValue }))
  })
  await revoked.give()
  await act(() => leave)
  storing.mockRestore()
  // Once the logout is through, the other window has to hear that the user has left, although
  // there was no token any more whose removal could tell it.
  expect(waiting.result.current).toMatchObject({ state: 'NoToken', user: null })
})

test.each<[UserType, boolean]>([
  ['Worker', true],
  ['Client', true],
  ['Staff', false],
])('on a phone that holds the password, a locked %s unlocks silently: %s', async (type, isSilent) => {
  playPhone('ios', { 'T7.v1:.storedPassword': 'secret' })
  storeSignIn({ state: 'Locked', user: buildUser(1, type) })
  server.answers['/tenant/7/auth/unlock_methods'] = {
    body: { unlock_methods: ['Password'], previous_unlock_method: '' },
  }
  server.answers['/tenant/7/auth/unlock_token/password'] = {}
  const app = await start()

  // With a silent unlock ahead, asking for the methods would be a wasted request. Staff get them
  // at once because they have to choose.
  expect(server.requests.map(({ path }) => path)).toEqual(isSilent ? [] : ['/tenant/7/auth/unlock_methods'])
  expect(app.result.current.selectedUnlockMethod).toBe(isSilent ? null : 'Password')
  // For staff the function is undefined, so the optional call does nothing and the app stays
  // locked in spite of the stored password.
  await act(async () => app.result.current.unlockTokenWithStoredPassword?.())
  expect(app.result.current.state).toBe(isSilent ? 'Active' : 'Locked')
})

// With 422 the server has judged the password and found it wrong, so the phone drops it and asks
// for the password, although a PIN code is offered too. A 503 says nothing about the password: it
// is kept, and the error is shown.
test.each<[Answer, kept: string | undefined]>([
  [{ status: 422, body: { message: 'Onjuist' } }, undefined],
  [{ status: 503 }, 'old'],
])('a stored password that the server answers with %j is %s afterwards', async (answer, kept) => {
  const key = 'T7.v1:.storedPassword'
  const secureValues = playPhone('ios', { [key]: 'old' })
  storeSignIn({ state: 'Locked' })
  server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['PinCode', 'Password'] } }
  server.answers['/tenant/7/auth/unlock_token/password'] = answer
  const app = await start()
  await act(async () => app.result.current.unlockTokenWithStoredPassword?.())
  // Once the password is gone the app can no longer unlock silently, and only then does the
  // provider's effect fetch the unlock methods. This waits for them.
  await settle()
  expect(secureValues[key]).toBe(kept)
  // what the phone tried is no mistake of the user, who is asked for the new one
  expect(app.result.current.error === null).toBe(!kept)
  expect(app.result.current.selectedUnlockMethod).toBe(kept ? null : 'Password')
})

test('failures of the PIN code go to the caller, those of the password to the screen', async () => {
  storeSignIn({ state: 'Locked' })
  server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['Password', 'PinCode'] } }
  server.answers['/tenant/7/auth/unlock_token/pin_code'] = refusal('Authentication:InvalidPinCode')
  server.answers['/tenant/7/auth/unlock_token/password'] = refusal('Authentication:InvalidPassword')
  const app = await start()
  // The PIN code is preferred although the server names the password first.
  expect(app.result.current.selectedUnlockMethod).toBe('PinCode')

  // The caller has to catch this one itself; nothing of it reaches `error`. The password below
  // works the other way round: its promise resolves and the failure is found in `error`.
  await act(() =>
    expect(app.result.current.unlockTokenWithPinCode('12345')).rejects.toThrow('InvalidPinCode'),
  )
  expect(app.result.current.error).toBeNull()
  await act(() => app.result.current.unlockTokenWithPassword('wrong'))
  expect(app.result.current).toMatchObject({ state: 'Locked', isExecutingAction: false })
  expect(app.result.current.error?.message).toBe('Authentication:InvalidPassword')

  // The server doesn't offer this method, so the choice is ignored and the PIN code stays
  // selected.
  act(() => app.result.current.selectUnlockMethod('WebAuthn'))
  expect(app.result.current.selectedUnlockMethod).toBe('PinCode')
  act(() => app.result.current.selectUnlockMethod(null))
  expect(app.result.current.error).toBeNull()
})

test('a lock that never hears how it opens stops waiting, and tells so', async () => {
  const limit = new AbortController()
  // Gives the next time limit a signal that the test can end itself, instead of one that runs on a
  // clock.
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(limit.signal)
  // This server never answers; the promise settles only when the signal is aborted, as a real
  // `fetch` does.
  vi.stubGlobal(
    'fetch',
    (_: string, { signal }: RequestInit) =>
      new Promise((__, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  storeSignIn({ state: 'Locked' })
  const app = await start()
  expect(app.result.current.isExecutingAction).toBe('fetchUnlockMethods')
  await act(async () => limit.abort())
  expect(app.result.current).toMatchObject({ isExecutingAction: false, error: expect.any(Error) })
})

test('a lock asks for a PIN from when there is one until it is gone', async () => {
  storeSignIn({ state: 'Locked' })
  const offer = (...unlock_methods: string[]) => {
    server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods } }
  }
  offer('Password')
  server.answers['/tenant/7/auth/unlock_token/password'] = {}
  server.answers['/tenant/7/auth/lock_token'] = {}
  const app = await start()
  // Unlocks, lets a synchronised record tell whether there is a PIN, and locks again. The returned
  // method shows whether the app has asked for the methods anew or still goes by the list of the
  // lock before.
  const lockAgain = async (pin_code_set_at: string | null) => {
    await act(() => app.result.current.unlockTokenWithPassword('secret'))
    act(() => app.result.current.updateUserFromSync({ ...buildUser(1), pin_code_set_at }))
    await act(() => app.result.current.lockToken())
    return app.result.current.selectedUnlockMethod
  }
  expect(app.result.current.selectedUnlockMethod).toBe('Password')
  // The server's offer changes before the record does, so the app finds the PIN code only if it
  // fetches the methods again.
  offer('Password', 'PinCode')
  expect(await lockAgain('2026-05-01 10:00:00')).toBe('PinCode')
  offer('Password')
  expect(await lockAgain(null)).toBe('Password')
  // what was read before the lock may come after it
  offer('Password', 'PinCode')
  await act(async () =>
    app.result.current.updateUserFromSync({ ...buildUser(1), pin_code_set_at: '2026-05-02 10:00:00' }),
  )
  expect(app.result.current.selectedUnlockMethod).toBe('PinCode')
})

test('a code that was refused is no failure of the next one', async () => {
  storeSignIn({ state: 'PendingVerification' })
  server.answers['/tenant/7/auth/start_verification'] = {}
  server.answers['/tenant/7/auth/verify_token'] = refusal('Authentication:InvalidCode')
  const app = await start()
  await act(() => app.result.current.startVerification('Sms'))
  await act(() => app.result.current.verifyToken('000000'))
  expect(app.result.current.error?.message).toBe('Authentication:InvalidCode')
  // Going back to the choice of method has to clear the refusal too, or it would show beside a
  // code that hasn't been tried yet.
  act(() => app.result.current.cancelVerificationMethod())
  expect(app.result.current).toMatchObject({ error: null, selectedVerificationMethod: null })
})

// In both cases a failed `verifyToken` leaves open whether the code was taken. The app finds out
// by reading `/me`: a refusal there means that verification is still needed, an answer means that
// the user is in.
test.each([
  ['no answer comes to it', undefined],
  ['the server has no use for it any more', refusal('Authentication:TokenRequiresVerification')],
])('a code that the server has taken lets its user in, also when %s', async (_, answer) => {
  storeSignIn({ state: 'PendingVerification' })
  // Spreading undefined adds nothing, so in the first case the path has no answer and the request
  // fails.
  Object.assign(server.answers, {
    '/tenant/7/auth/start_verification': {},
    ...(answer && { '/tenant/7/auth/verify_token': answer }),
  })
  const app = await start()
  await act(() => app.result.current.startVerification('Sms'))
  const verify = async () => {
    // Not awaited at once: it may wait on the fake clock, which moves only with the next line.
    // Awaiting it first would leave the test hanging.
    const verified = app.result.current.verifyToken('123456')
    await vi.advanceTimersByTimeAsync(5000)
    await verified
  }
  server.answers['/tenant/7/me'] = refusal('Authentication:TokenRequiresVerification')
  await act(verify)
  expect(app.result.current).toMatchObject({ state: 'PendingVerification', error: expect.any(Error) })

  server.answers['/tenant/7/me'] = { body: { data: { type: 'users', id: '1' } } }
  await act(verify)
  expect(app.result.current).toMatchObject({ state: 'Active', error: null })
})

test('an unlock that is answered after the logout, or while somebody else logs out, opens nothing', async () => {
  storeSignIn({ state: 'Locked' })
  // Two unlocks and a logout are under way together. The first unlock is answered while the logout
  // still waits for the server, the second after it is through; neither may open the app.
  const [unlock, earlier, revoked] = [lateAnswer(), lateAnswer(), lateAnswer()]
  server.answers['/tenant/7/auth/unlock_token/password'] = earlier.answer
  server.answers['/tenant/7/auth/revoke_token'] = revoked.answer
  const app = await start()

  act(() => void app.result.current.unlockTokenWithPassword('secret'))
  // The answer is looked up when a request is sent, so the path changes between the two unlocks to
  // give each an answer of its own.
  server.answers['/tenant/7/auth/unlock_token/password'] = unlock.answer
  act(() => void app.result.current.unlockTokenWithPassword('secret'))
  act(() => void app.result.current.logout({ isOther: true }))
  await earlier.give()
  expect(app.result.current.state).toBe('Locked')
  await revoked.give()
  await unlock.give()
  expect(app.result.current).toMatchObject({ state: 'NoToken', bearerToken: null, user: null })
})

test.each([
  ['an answer', { body: { data: [] } }, false],
  ['a refusal', refusal('Authentication:InvalidToken'), true],
])(
  '%s for who was signed in before is for nobody, and leaves the new sign-in alone',
  async (...[, answer, isRefusal]) => {
    storeSignIn()
    const shifts = [lateAnswer(), lateAnswer()]
    server.answers['/tenant/7/auth/create_token'] = issuedToken('token-2', 2)
    const app = await start()
    const readings = shifts.map((each, index) => {
      server.answers[`/tenant/7/shifts/${index}`] = each.answer
      // Errors become plain values, so that a read which fails early is no unhandled rejection
      // before the test looks at it.
      return apiGet(`/shifts/${index}`).catch((error) => error)
    })

    await act(() => app.result.current.createToken(7, 'user2@example.nl', 'secret'))
    await shifts[0]?.give(answer)
    expect(await readings[0]).toBeInstanceOf(AnswerForNobody)
    // The error keeps whether the server had refused, so a caller can tell that from an answer
    // which merely came too late.
    expect(await readings[0]).toMatchObject({ isRefusal })
    // The refusal was about token-1. Taken for one about the present token, it would sign user 2
    // out.
    expect(app.result.current).toMatchObject({ state: 'Active', bearerToken: 'token-2', user: { id: 2 } })

    // the same number at another agency is somebody else too
    surroundings.tenantId = 8
    storeSignIn({ tenantId: 8, token: 'token-8', user: buildUser(1) })
    app.rerender()
    await shifts[1]?.give(answer)
    expect(await readings[1]).toBeInstanceOf(AnswerForNobody)
    expect(app.result.current).toMatchObject({ state: 'Active', user: { id: 1 } })
  },
)

test('another tenant has a sign-in of its own, which a late login elsewhere leaves alone', async () => {
  storeSignIn({ tenantId: 8, token: 'token-8', user: buildUser(8) })
  const login = lateAnswer()
  server.answers['/tenant/7/auth/create_token'] = login.answer
  const app = await start()
  const usersSeen: unknown[] = []

  act(() => void app.result.current.createToken(7, 'user1@example.nl', 'secret'))
  surroundings.tenantId = 8
  app.rerender()
  // Read right after the change, without settling: the new provider has to begin with the stored
  // user of tenant 8 and not pass through a moment without one.
  usersSeen.push(app.result.current.user?.id)
  await login.give(issuedToken('token-7', 7))
  usersSeen.push(app.result.current.user?.id)

  expect(usersSeen).toEqual([8, 8])
  expect(app.result.current.bearerToken).toBe('token-8')
  // The late token is dropped altogether; it isn't kept for tenant 7 to be found there later.
  expect(localStorage.getItem('T7.v1:bearerToken')).toBeNull()
})

test('a person who signs in after another gets neither their password nor their unlock methods', async () => {
  const secureValues = playPhone('ios', { 'T7.v1:.storedPassword': 'of-user-1' })
  storeSignIn({ state: 'Locked', user: buildUser(1, 'Staff') })
  server.answers['/tenant/7/auth/unlock_methods'] = { body: { unlock_methods: ['PinCode'] } }
  const app = await start()
  expect(app.result.current.unlockMethods).toEqual(['PinCode'])

  // This way in skips `createToken`, so it has to clear what belonged to the previous user just as
  // a login does.
  act(() => app.result.current.setUserAndTokenFromSSO(buildUser(2, 'Staff'), 'token-2'))

  expect(app.result.current).toMatchObject({ state: 'Active', unlockMethods: null, hasStoredPassword: false })
  expect(secureValues).toEqual({})
  // Only the earlier user counts as replaced; the one who is signed in now does not.
  expect([1, 2].map((id) => app.result.current.isReplaced(buildUser(id)))).toEqual([true, false])
})

test('a window leaves alone what another one has stored of a later sign-in', async () => {
  storeSignIn()
  const app = await start()
  // No event follows, so this window still takes itself for the one with user 1 and token-1 while
  // the storage belongs to user 2.
  storeSignIn({ token: 'token-2', user: buildUser(2) })

  // The record of user 1 may change what this window holds but must not be written over the stored
  // user 2. The same goes for the refusal below: it ends the sign-in here and leaves token-2 in
  // the storage.
  act(() => app.result.current.updateUserFromSync({ ...buildUser(1), first_name: 'Eva' }))
  server.answers['/tenant/7/shifts'] = refusal('Authentication:InvalidToken')
  apiGet('/shifts').catch(() => {})
  await settle()
  expect(app.result.current.state).toBe('NoToken')

  app.unmount()
  const reloaded = await start()
  expect(reloaded.result.current).toMatchObject({ state: 'Active', bearerToken: 'token-2', user: { id: 2 } })
})

test('the synchronised record of the same user replaces the held one', async () => {
  storeSignIn()
  const app = await start()
  const held = app.result.current.user

  act(() => app.result.current.updateUserFromSync({ ...buildUser(2), first_name: 'Eva' }))
  act(() => app.result.current.updateUserFromSync(buildUser(1)))
  // `toBe` compares identity. A record of another user is ignored, and one with the same content
  // doesn't replace the held object, so whatever depends on `user` isn't run again for nothing.
  expect(app.result.current.user).toBe(held)
  act(() => app.result.current.updateUserFromSync({ ...buildUser(1), first_name: 'Eva' }))
  expect(app.result.current.user?.first_name).toBe('Eva')
})
