// @vitest-environment jsdom
import { act, cleanup, renderHook, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { httpClient, RequestFailure } from '@/core/api/client'
import { DeviceContext } from '@/core/device/context'
import { setNumberLocale } from '@/core/numbers/format'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { usePressCount } from './BackendSettingsTrigger'
import { listBackends } from './backends'
import { ConnectionGuard } from './ConnectionGuard'
import { DovraniaNetworkError } from './networkError'
import { checkTimezoneDifference } from './TimezoneCheck'

// Stubs and fake timers are global to the worker, so a rejecting fetch or a frozen clock left in
// place would change the outcome of the tests after it.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
})

/**
 * A device outside the mobile app and without details; renderGuard replaces just its
 * networkStatus.
 */
const device = {
  isMobileApp: false,
  isActive: true,
  networkStatus: { connected: true },
  deviceInfo: null,
  deviceId: null,
  isMultiTenantApp: false,
}

/**
 * Sends through the real httpClient, so the guard sees the request as it would any other, while
 * each test decides by its stub of fetch what comes back. The address ends in a slash, which the
 * test with the 503 uses to tell this read from the one for the agency.
 */
const send = (isToldBySender?: boolean) =>
  httpClient.send({
    url: 'http://api.example/',
    method: 'GET',
    headers: new Headers(),
    responseType: 'json',
    isToldBySender,
  })

const renderGuard = (connected = true) =>
  renderInTheme(
    <DeviceContext value={{ ...device, networkStatus: { connected } }}>
      <ConnectionGuard>the app</ConnectionGuard>
    </DeviceContext>,
  )

// The promise may neither resolve nor reject here, which is why one mock serves as both handlers.
test('before the first answer a request without one is left open, and the page says why', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  renderGuard()
  const settled = vi.fn()
  await act(async () => {
    // Not awaited or returned: the promise stays open in this case, so waiting for it would hang
    // the test until its time ran out.
    send().then(settled, settled)
  })
  expect(settled).not.toHaveBeenCalled()
  expect(screen.getByText('Geen verbinding')).toBeTruthy()
  expect(screen.queryByText('the app')).toBeNull()
})

test('a sender that tells by itself hears of a failure at any time, and the page stays as it is', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  renderGuard()
  // The same rejecting fetch as above, but now the flag makes the failure reach the caller, even
  // though no answer came before it.
  await act(() => expect(send(true)).rejects.toMatchObject({ name: 'DovraniaNetworkError' }))
  expect(screen.getByText('the app')).toBeTruthy()
  expect(screen.queryByText('Geen verbinding')).toBeNull()
})

test.each([
  ['a file', { data: new FormData() }],
  ['a long question', { url: `http://api.example/?${'x'.repeat(9000)}` }],
])('without an answer, %s may have been too large', (_, sent) => {
  // A request without data and with an empty address, so by itself it gets the plain message about
  // the connection. Each case adds one reason to suspect the size: FormData counts whatever it
  // holds, and the long address has 20 + 9000 = 9020 characters, above the limit of 8000. The
  // words looked for are from the Dutch text, so the number locale has to be Dutch at this point.
  const request = { url: '', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  expect(new DovraniaNetworkError({ ...request, ...sent }).message).toContain('kleiner bestand')
  expect(new DovraniaNetworkError(request).message).not.toContain('kleiner bestand')
})

test('later on the caller hears of it, and the next answer takes the notice away', async () => {
  // One entry for each request, in order. The undefined one falls through to the rejection, and so
  // would a fourth request, as shift() on an empty array gives undefined too. The 404 comes first
  // because it still counts as an answer: from then on a lost request rejects instead of staying
  // open.
  const answers = [new Response('{}', { status: 404 }), undefined, new Response('{}')]
  vi.stubGlobal('fetch', async () => answers.shift() ?? Promise.reject(new TypeError('Failed to fetch')))
  renderGuard()
  await act(() => expect(send()).rejects.toBeInstanceOf(RequestFailure))
  // The message is chosen when the error is constructed, so the locale has to change before the
  // request is sent.
  setNumberLocale('en')
  const error = { name: 'DovraniaNetworkError', message: expect.stringContaining('couldn’t connect') }
  await act(() => expect(send()).rejects.toMatchObject(error))
  // The afterEach doesn't put the locale back, and other tests look for Dutch words.
  setNumberLocale('nl')
  expect(screen.getByText('the app')).toBeTruthy()
  expect(screen.getByRole('dialog')).toBeTruthy()
  await act(() => send())
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('a start that misses a part of the platform waits for that part', async () => {
  vi.useFakeTimers()
  // The agency's address has no slash at the end and would get a 200. A guard that asked for the
  // agency instead of the read that failed would therefore believe that the platform was back.
  const answer = vi.fn(async (url: string) => new Response('{}', { status: url.endsWith('/') ? 503 : 200 }))
  vi.stubGlobal('fetch', answer)
  renderGuard()
  await act(() => expect(send()).rejects.toBeInstanceOf(RequestFailure))
  expect(screen.getByRole('alert')).toBeTruthy()
  // With a question every 5 seconds, 10 seconds hold two, at 5000 and 10,000 ms. Together with the
  // first request that makes the three calls expected below, each to the address that was missed.
  await act(() => vi.advanceTimersByTimeAsync(10_000))
  expect(answer.mock.calls.map(([url]) => url)).toEqual(Array(3).fill('http://api.example/'))
})

test('a network that is gone for a moment interrupts nobody', () => {
  vi.useFakeTimers()
  renderGuard(false)
  // The two steps bracket the delay of the notice: nothing yet at 2900 ms, and a dialog by 3100
  // ms.
  act(() => void vi.advanceTimersByTime(2900))
  expect(screen.queryByRole('dialog')).toBeNull()
  act(() => void vi.advanceTimersByTime(200))
  // its text is the user's, not always the Dutch one
  expect(screen.getByRole('dialog', { name: '[title]' })).toBeTruthy()
})

test('ten presses open the choice of a back-end, unless there is a pause among them', () => {
  vi.useFakeTimers()
  const handleEnough = vi.fn()
  const { result } = renderHook(() => usePressCount(handleEnough))
  const press = (times: number) => {
    // Reads result.current again for each press, so that a handler renewed by a render would be
    // the one called.
    for (let count = 0; count < times; count++) result.current()
  }
  // Nine presses, a pause of 3001 ms, and nine more make 18, yet the handler stays silent because
  // the pause starts the count again. The next pause of 2900 ms is short enough to keep the second
  // nine, so a single press completes the ten.
  press(9)
  vi.advanceTimersByTime(3001)
  press(9)
  expect(handleEnough).not.toHaveBeenCalled()
  vi.advanceTimersByTime(2900)
  press(1)
  expect(handleEnough).toHaveBeenCalledOnce()
})

test.each([
  ['5001', ['Productie', 'Acceptatie', 'Lokaal']],
  ['', ['Productie', 'Acceptatie']],
])('a page on port "%s" offers %j', (port, titles) => {
  // Compares titles alone, as the address for acceptance may come from the environment.
  expect(listBackends({ hostname: 'localhost', port }).map(({ title }) => title)).toEqual(titles)
})

test.each([
  ['Europe/Amsterdam', 0],
  ['Europe/London', -1],
  ['Asia/Kolkata', 4.5],
])('in winter a clock in %s is %d hours ahead', (zone, hours) => {
  // The zone has to be set before the check reads the clock. On 15 January no summer time applies:
  // Amsterdam is at UTC+1, London at UTC+0 and Kolkata at UTC+5:30, so measured from Amsterdam
  // they give 0, -1 and 4.5.
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 15) })
  expect(checkTimezoneDifference()).toBe(hours)
})
