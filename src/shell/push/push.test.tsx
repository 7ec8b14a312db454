// @vitest-environment jsdom
import { act, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { TokenState } from '@/core/auth/tokenState'
import type { PushToken } from '@/core/auth/user'
import { browserShell } from '@/core/device/browserShell'
import { type Device, DeviceContext } from '@/core/device/context'
import { shell } from '@/core/device/shell'
import type { PushAction, PushNotification, PushPermission } from '@/core/device/shellServices'
import { toHref } from '@/core/router/location'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { useDrawerIsOpen } from '@/ui/layout/layoutFlags'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PushNotificationsProvider } from './PushNotificationsProvider'

/** What the phone, the server and the store were asked, in order. */
let log: string[]
/**
 * `void` drops the new length that `push` returns.
 */
const note = (entry: string) => void log.push(entry)

/** What a sync waits for. */
let answer: Promise<void> | undefined

/** Keeps a sync going until the function that it gives is called. */
function holdSync(): () => void {
  // A promise runs its executor at once, so `finish` is the real `resolve` by the time that the
  // function below is returned.
  let finish = () => {}
  // The store reads `answer` when a sync begins, so this has to be called before the step that
  // starts one.
  answer = new Promise((resolve) => {
    finish = resolve
  })
  return () => finish()
}

/** Tells the app of an event on the phone. */
let receive: (notification: PushNotification) => void
/**
 * Both are set when the app subscribes, so tests wait for `listen` in the log before they use
 * them.
 */
let perform: (action: PushAction) => void

beforeEach(() => {
  log = []
  // Awaiting undefined goes on at once: unless a test holds it, a sync is done directly.
  answer = undefined
  setTenantUrlPrefix(3)
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    // Logs the part of the address after `/actions/` with the body, such as `unregister_fcm_token
    // {"token":"old"}`.
    note(`${url.split('/actions/')[1]} ${body}`)
    return Response.json({})
  })
})
afterEach(() => {
  // `playPhone` writes into the one `shell` object that the app imports, so its members are put
  // back here.
  Object.assign(shell, browserShell)
  vi.unstubAllGlobals()
})

/**
 * `permission` is what the phone says before anyone asks, `answer` what the user then chooses.
 * This `answer` hides the one that syncs wait for.
 */
function playPhone(
  platform: 'android' | 'ios' | 'web',
  permission: PushPermission = 'denied',
  answer = permission,
) {
  Object.assign(shell, {
    platform,
    getPushPermission: async () => permission,
    requestPushPermission: async () => {
      note('ask')
      return answer
    },
    // A registration with the token `old` is therefore out of date, and one with `new` is not.
    getPushToken: async () => 'new',
    onPushNotification(listener: typeof receive) {
      receive = (notification) => act(() => listener(notification))
      // Noted after `receive` is set, so whoever sees it in the log can call `receive`. As the log
      // is compared whole, it also shows that the effects StrictMode runs twice lead to one
      // subscription.
      note('listen')
      return () => {}
    },
    onPushAction(listener: typeof perform) {
      perform = listener
      return () => {}
    },
  })
}

function drawApp(fcm_tokens: PushToken[], state: TokenState = 'Active') {
  // The two kinds of sync leave different entries, by which tests tell an opened window's `sync`
  // from a tapped message's `sync now`.
  const store = {
    async sync() {
      note('sync')
      await answer
    },
    async syncNow() {
      note('sync now')
      await answer
    },
  } as unknown as SyncContextValue
  return (
    <StrictMode>
      <DeviceContext value={{ deviceId: 'this' } as Device}>
        <AuthContext value={{ user: { id: 1, fcm_tokens }, state } as unknown as Authentication}>
          <SyncContext value={store}>
            <PushNotificationsProvider>page</PushNotificationsProvider>
          </SyncContext>
        </AuthContext>
      </DeviceContext>
    </StrictMode>
  )
}

const renderApp = (fcm_tokens: PushToken[] = []) => renderInTheme(drawApp(fcm_tokens))

/**
 * The uuid equals the `deviceId` in `drawApp`, which makes this the registration of the phone
 * itself.
 */
const registered = [{ device_uuid: 'this', token: 'old' }]
const registration = 'register_fcm_token {"device_uuid":"this","token":"new"}'

test.each<[string, Parameters<typeof playPhone>, PushToken[], string[]]>([
  ['a browser is left alone', ['web', 'prompt'], [], []],
  ['permission was given before', ['ios', 'granted'], [], ['listen', registration, 'sync']],
  [
    'the user gives permission',
    ['android', 'prompt', 'granted'],
    [],
    ['listen', 'ask', registration, 'sync'],
  ],
  ['the user refuses', ['android', 'prompt-with-rationale', 'denied'], [], ['listen', 'ask']],
  ['the user has refused before', ['ios', 'denied'], [], ['listen']],
  ['the phone is registered', ['ios', 'granted'], [{ device_uuid: 'this', token: 'new' }], ['listen']],
  ['its token has changed since', ['ios', 'granted'], registered, ['listen', registration, 'sync']],
  [
    'the user has withdrawn permission',
    ['ios', 'denied'],
    registered,
    ['listen', 'unregister_fcm_token {"token":"old"}'],
  ],
])('registration: %s', async (_, phone, tokens, steps) => {
  playPhone(...phone)
  renderApp(tokens)
  // A fixed wait, because `waitFor` would be content as soon as the expected steps are there and
  // miss one too many after them.
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)))
  expect(log).toEqual(steps)
})

test('who allows messages in the settings of the phone gets them once the app is unlocked', async () => {
  playPhone('ios', 'denied')
  const { rerender } = renderApp()
  await waitFor(() => expect(log).toEqual(['listen']))
  playPhone('ios', 'granted')
  // The new permission alone draws nothing again; going from locked to active is what makes the
  // app look once more. The log has no second `listen`.
  rerender(drawApp([], 'Locked'))
  rerender(drawApp([]))
  await waitFor(() => expect(log).toEqual(['listen', registration, 'sync']))
})

test('Android shows what comes in one after the other, and opens its page when the store is up to date', async () => {
  playPhone('android')
  const { history } = renderApp()
  await waitFor(() => expect(log).toEqual(['listen']))
  // All three arrive before any is closed, so they have to wait their turn. The first has no `uri`
  // and thus offers only `ok`.
  receive({ body: 'Eerste', data: {} })
  receive({ body: 'Tweede', data: { uri: '/diensten?a=1', message_id: '12', category: 'Invoice' } })
  receive({ body: 'Derde', data: { uri: '/uren' } })
  expect(screen.queryByText('Tweede')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: '[ok]' }))
  screen.getByText('Tweede')
  await userEvent.click(screen.getByRole('button', { name: '[view-details]' }))
  expect(log.at(-1)).toBe('sync')
  // The query that the address had stays, and `_msg` is added with the message's type and number
  // in base64. The third message has no `message_id`, so its address stays bare.
  expect(toHref(history.location)).toBe(`/diensten?a=1&_msg=${btoa('PushNotification:12')}`)
  screen.getByText('Derde')
  await userEvent.click(screen.getByRole('button', { name: '[view-details]' }))
  expect(toHref(history.location)).toBe('/uren')
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('who closes a message while its page is on its way stays where they are', async () => {
  playPhone('android')
  const { history } = renderApp()
  const before = toHref(history.location)
  await waitFor(() => expect(log).toEqual(['listen']))
  // Held before the click, so that Escape comes while the sync is still going; only then is it let
  // go.
  const finishSync = holdSync()
  receive({ body: 'Dienst', data: { uri: '/diensten' } })
  await userEvent.click(screen.getByRole('button', { name: '[view-details]' }))
  await userEvent.keyboard('{Escape}')
  await act(async () => finishSync())
  expect(toHref(history.location)).toBe(before)
})

// Undefined means that nothing opens: `12a` is no whole number, without a `uri` there is nowhere
// to go, and dismissing isn't tapping.
test.each([
  ['tap', { uri: '/diensten', message_id: '12' }, `/diensten?_msg=${btoa('PushNotification:12')}`],
  ['tap', { uri: '/diensten', message_id: '12a' }, undefined],
  ['tap', { message_id: '12' }, undefined],
  ['dismiss', { uri: '/diensten', message_id: '12' }, undefined],
])('an iPhone shows messages itself; the action "%s" on %o opens %s', async (actionId, data, href) => {
  playPhone('ios')
  const { history } = renderApp()
  const before = toHref(history.location)
  await waitFor(() => expect(log).toEqual(['listen']))
  receive({ body: 'Dienst', data })
  expect(screen.queryByText('Dienst')).toBeNull()

  perform({ actionId, notification: { data } })
  // Also gives an action that should open nothing the time to do so wrongly.
  await act(() => new Promise((resolve) => setTimeout(resolve, 30)))
  expect(toHref(history.location)).toBe(href ?? before)
  expect(log.includes('sync now')).toBe(href !== undefined)
})

test('on a slow connection the last message that was tapped opens, unless its reader has gone elsewhere', async () => {
  playPhone('ios')
  const { history } = renderApp()
  await waitFor(() => expect(log).toEqual(['listen']))
  const visited: string[] = []
  history.listen(({ pathname }) => visited.push(pathname))
  const tap = async (uri: string) => {
    // Waiting for the log to grow ensures that the sync of this tap has begun before the test goes
    // on to the next step.
    const syncs = log.length
    perform({ actionId: 'tap', notification: { data: { uri, message_id: '12' } } })
    await waitFor(() => expect(log.length).toBeGreaterThan(syncs))
  }

  let finishSync = holdSync()
  // Both taps wait for the same held promise. Once it resolves only `/tweede` may open, and the
  // `replace` in between doesn't count as the reader going elsewhere.
  await tap('/eerste')
  await tap('/tweede')
  // as the home page leads on
  history.replace('/dashboard')
  await act(async () => finishSync())
  expect(visited).toEqual(['/dashboard', '/tweede'])

  // The earlier promise has been resolved, so a new one is needed to keep the third tap waiting
  // while `push` takes the reader to another page.
  finishSync = holdSync()
  await tap('/derde')
  history.push('/uren')
  await act(async () => finishSync())
  expect(visited.at(-1)).toBe('/uren')
})

/**
 * Makes the drawer's state readable through `aria-expanded`, and opens it at a click.
 */
function Menu() {
  const [isOpen, setIsOpen] = useDrawerIsOpen()
  return (
    <button type="button" aria-expanded={isOpen} onClick={() => setIsOpen(true)}>
      Menu
    </button>
  )
}

test.each(['ios', 'android'] as const)(
  'on %s, the menu makes way for the page of a message',
  async (platform) => {
    playPhone(platform)
    const { history } = renderInTheme(
      <>
        <Menu />
        {drawApp([])}
      </>,
    )
    await waitFor(() => expect(log).toEqual(['listen']))
    await userEvent.click(screen.getByRole('button', { name: 'Menu' }))
    const notification = { body: 'Dienst', data: { uri: '/diensten', message_id: '12' } }
    // A tap on an iPhone opens the page directly, while on Android the way leads through the app's
    // own window; the drawer must close on both.
    if (platform === 'ios') perform({ actionId: 'tap', notification })
    else {
      receive(notification)
      await userEvent.click(screen.getByRole('button', { name: '[view-details]' }))
    }
    await waitFor(() => expect(history.location.pathname).toBe('/diensten'))
    expect(screen.getByRole('button', { name: 'Menu', expanded: false })).toBeTruthy()
  },
)
