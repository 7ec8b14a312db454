// @vitest-environment jsdom
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { apiGet } from '../api/request'
import { shell } from '../device/shell'
import type { BiometryType, DeviceInfo } from '../device/shellServices'
import { BiometricsProvider } from './BiometricsProvider'
import { useBiometrics } from './biometrics'
import { useAuth } from './context'
import { buildUser, fakeServer, playPhone, refusal, Surroundings } from './testSurroundings'
import type { UserType } from './user'

/**
 * Matches tenant 7 and `buildUser(1)` used below. Unlike the session's keys, this one has no
 * `T7.v1:` prefix.
 */
const switchKey = '7/U1/biometricsEnabled'

let server: ReturnType<typeof fakeServer>

// The tests share one `localStorage`, and some replace server answers; without a fresh start these
// would leak into the next test.
beforeEach(() => {
  localStorage.clear()
  server = fakeServer()
})
afterEach(cleanup)

/**
 * Storage is filled before rendering, so the app starts with an active token. Without arguments: a
 * staff user on iOS with Face and a stored password.
 */
async function start({
  platform = 'ios' as DeviceInfo['platform'],
  type = 'faceId' as BiometryType,
  userType = 'Staff' as UserType,
  password = 'secret' as string | null,
} = {}) {
  playPhone(platform, password ? { 'T7.v1:.storedPassword': password } : {})
  // Available on every platform, so the null method expected for android and web comes from the
  // platform alone.
  shell.checkBiometry = async () => ({ isAvailable: true, type })
  // Stored values are JSON, hence the quotes inside the strings.
  localStorage.setItem('T7.v1:bearerToken', '"token-1"')
  localStorage.setItem('T7.v1:tokenState', '"Active"')
  localStorage.setItem('T7.v1:authenticatedUser', JSON.stringify(buildUser(1, userType)))
  const { result } = renderHook(() => ({ ...useBiometrics(), auth: useAuth() }), {
    wrapper: ({ children }) => (
      <Surroundings>
        <BiometricsProvider>{children}</BiometricsProvider>
      </Surroundings>
    ),
  })
  // `current` stays null until the wrapper renders its children. The whole `result` is returned
  // because `current` is replaced on each render.
  await waitFor(() => expect(result.current).not.toBeNull())
  return result
}

// Each row changes one default. `irisAuthentication` has no entry in `methodsByType` and so falls
// back to Other; a worker or a missing password leaves the method but drops the question.
test.each([
  [{ type: 'faceId' }, 'Face', true],
  [{ type: 'fingerprintAuthentication' }, 'Touch', true],
  [{ type: 'irisAuthentication' }, 'Other', true],
  [{ userType: 'Worker' }, 'Face', false],
  [{ password: null }, 'Face', false],
  [{ platform: 'android' }, null, false],
  [{ platform: 'web' }, null, false],
] as const)('with %j the method is %s and the question is due: %s', async (setting, method, isPromptDue) => {
  const biometrics = await start(setting)
  expect(biometrics.current).toMatchObject({
    availableMethod: method,
    isAvailable: method !== null,
    isPromptDue,
    isEnabled: false,
  })
})

test('the switch turns itself off on a phone without a password', async () => {
  localStorage.setItem(switchKey, 'true')
  const biometrics = await start({ password: null })
  expect(biometrics.current.isEnabled).toBe(false)
  // The stored switch has to change too, not just the value the hook shows.
  expect(localStorage.getItem(switchKey)).toBe('false')
})

test('an answer switches biometrics on and keeps the question away', async () => {
  const biometrics = await start()
  act(() => biometrics.current.answerPrompt(true))
  expect(biometrics.current).toMatchObject({ isEnabled: true, isPromptDue: false })
  act(() => biometrics.current.disable())
  expect(biometrics.current).toMatchObject({ isEnabled: false, isPromptDue: false })
})

// No question is answered here, so disabling by itself has to keep it away.
test('who switches biometrics off, on since an earlier start, isn’t asked to switch them on', async () => {
  localStorage.setItem(switchKey, 'true')
  const biometrics = await start()
  expect(biometrics.current.isEnabled).toBe(true)
  act(() => biometrics.current.disable())
  expect(biometrics.current).toMatchObject({ isEnabled: false, isPromptDue: false })
})

test('whose session the server has ended unlocks with biometrics again after signing in', async () => {
  localStorage.setItem(switchKey, 'true')
  const app = await start()
  server.answers['/tenant/7/shifts'] = refusal('Authentication:InvalidToken')
  server.answers['/tenant/7/auth/create_token'] = { body: { token: 'token-2', user: buildUser(1, 'Staff') } }
  // Not awaited: the refused token shows in the state, which the next line waits for.
  void apiGet('/shifts')
  await waitFor(() => expect(app.current.auth.state).toBe('NoToken'))
  // Replaces the refusal, so that a request for shifts after signing in can't end the new session
  // as well.
  server.answers['/tenant/7/shifts'] = { body: { data: [] } }
  // The same user signs in again, so the switch stored under `switchKey` still applies.
  await act(() => app.current.auth.createToken(7, 'user1@example.nl', 'secret'))
  expect(app.current).toMatchObject({ auth: { state: 'Active' }, isEnabled: true, isPromptDue: false })
})
