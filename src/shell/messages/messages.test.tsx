// @vitest-environment jsdom
import { act, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useSetAtom } from 'jotai'
import { type ReactNode, StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { toHref } from '@/core/router/location'
import { SyncContext, useSyncContext } from '@/core/store/context'
import { type createSyncResourceAtom, keyRecords } from '@/core/store/resource'
import { type MessagesContextValue, useMessages } from '@/domain/messages/context'
import type { Message } from '@/domain/records/messages'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { MessageList } from './MessageList'
import { MessagesButton } from './MessagesButton'
import { MessagesProvider } from './MessagesProvider'

/**
 * Both are set afresh before each test; a test puts its own function in answer to delay a response
 * or make it fail.
 */
let requests: [path: string, body: unknown][]
let answer: () => Promise<Response>

beforeEach(() => {
  requests = []
  setTenantUrlPrefix(3)
  answer = async () => Response.json({})
  // Keeps the part after '/actions/' as the name of the action, or the whole address if that part
  // is missing. A request without a body is noted with undefined.
  vi.stubGlobal('fetch', (url: string, { body }: RequestInit) => {
    requests.push([url.split('/actions/')[1] ?? url, body && JSON.parse(String(body))])
    return answer()
  })
})
afterEach(() => vi.unstubAllGlobals())

/**
 * Replaces sync by one that does nothing, so actions finish without fetching records and the
 * stored messages change only when a test writes them.
 */
const WithSync = ({ children }: { children: ReactNode }) => {
  const store = useSyncContext()
  return <SyncContext value={store && { ...store, sync: async () => {} }}>{children}</SyncContext>
}

type StoredAtom = ReturnType<typeof createSyncResourceAtom>

interface Current {
  inbox: MessagesContextValue
  /** Writes other messages to the store. */
  change: (messages: Partial<Message>[]) => void
}

/**
 * Ids follow the place in the list, from 1, unless a message brings its own. An empty object is
 * therefore enough for an unread message.
 */
const numbered = (messages: Partial<Message>[]) =>
  messages.map((message, index) => ({ id: index + 1, ...message }))

/**
 * Hands the inbox of the latest render to the test. Tests have to read current.inbox again after
 * each change, as an inbox they kept would be that of an earlier render.
 */
function Reader({ current, messagesAtom }: { current: Current; messagesAtom: StoredAtom }) {
  const inbox = useMessages()
  const setStored = useSetAtom(messagesAtom)
  if (inbox) current.inbox = inbox
  // Wrapped in act, so the inbox is already up to date on the next line of a test.
  current.change = (messages) => act(() => setStored(keyRecords(numbered(messages))))
  return null
}

function renderInbox(messages: Partial<Message>[], records: TestRecords = {}, element?: ReactNode) {
  const all = { messages: numbered(messages), workers: [], ...records }
  const { atoms, wrapper: Store } = createTestStore(all, { id: 1, type: 'Worker' })
  // Empty only until the render below, in which Reader fills both members.
  const current = {} as Current
  // StrictMode runs effects twice on mounting, which would show up as an extra request if a
  // message code were registered more than once.
  const result = renderInTheme(
    <StrictMode>
      <Store>
        <WithSync>
          <MessagesProvider>
            <Reader current={current} messagesAtom={atoms.messages!} />
            {element}
          </MessagesProvider>
        </WithSync>
      </Store>
    </StrictMode>,
  )
  return { ...result, current }
}

const ids = (messages: Message[]) => messages.map(({ id }) => id)

test('the inbox holds what is shown, current and unread, newest first', () => {
  const { current } = renderInbox([
    { created_at: '2026-01-02 10:00:00' },
    { created_at: '2026-01-02 10:00:00', read_at: '2026-01-02 11:00:00' },
    { created_at: '2026-01-03 10:00:00', expires_at: '2026-01-04 10:00:00' },
    { created_at: '2026-01-01 10:00:00', archived_at: '2026-01-04 10:00:00' },
    { created_at: '2026-01-09 10:00:00', hide_from_inbox: true },
  ])
  const { allMessages, unarchivedMessages, unreadMessages, archivedMessages } = current.inbox
  // Messages 1 and 2 share their time, so the later one in the store comes first. Message 3 has
  // expired and 4 is archived, which puts both among the archived ones; the hidden message 5 is in
  // none of the lists.
  expect([allMessages, unarchivedMessages, unreadMessages, archivedMessages].map(ids)).toEqual([
    [3, 2, 1, 4],
    [2, 1],
    [1],
    [3, 4],
  ])
})

test('a message that expires leaves the unread ones by itself', () => {
  vi.useFakeTimers({ now: new Date('2026-01-05T09:59:30+01:00') })
  const { current } = renderInbox([{ created_at: '2026-01-03 10:00:00', expires_at: '2026-01-05 10:00:00' }])
  expect(ids(current.inbox.unreadMessages)).toEqual([1])
  // Two minutes from 09:59:30 lead to 10:01:30, past the expiry at 10:00. Nothing is written to
  // the store, so only the turning of the minute can sort the inbox again.
  act(() => vi.advanceTimersByTime(120_000))
  expect(ids(current.inbox.unreadMessages)).toEqual([])
  vi.useRealTimers()
})

test('a message shows as read while that is saved, after which the store decides', async () => {
  const { current } = renderInbox([{}, {}])
  let finish = () => {}
  // The response stays pending until the test calls finish, which leaves time to look at the inbox
  // during the save.
  answer = () => new Promise((resolve) => (finish = () => resolve(new Response('{}'))))
  let marking: Promise<void> | undefined
  // The braces keep the promise from being returned: act would otherwise wait for a save that
  // cannot end yet.
  act(() => {
    marking = current.inbox.markAsRead([1])
  })
  expect(ids(current.inbox.unreadMessages)).toEqual([2])
  // A new list during the save does not undo the mark, as 'saving' is tied to no list: message 1
  // stays read while message 3 joins the unread ones.
  current.change([{}, {}, {}])
  expect(ids(current.inbox.unreadMessages)).toEqual([3, 2])

  await act(async () => {
    finish()
    await marking
  })
  // The mark has passed from 'saving' to the list of three, which is still the stored one.
  expect(ids(current.inbox.unreadMessages)).toEqual([3, 2])
  // Another list ends the mark, and message 1 has no read_at in it, so it is unread again.
  current.change([{}, {}])
  expect(ids(current.inbox.unreadMessages)).toEqual([2, 1])
})

test('messages that could not be marked as read are unread again, to be tried once more', async () => {
  const { current } = renderInbox([{}, {}])
  answer = async () => new Response('{}', { status: 500 })
  // The caller gets the error as well: markWhile takes its marks back and then throws it on.
  await act(() => expect(current.inbox.markAllAsRead()).rejects.toThrow())
  expect(ids(current.inbox.unreadMessages)).toEqual([2, 1])
})

test('actions name their messages', async () => {
  const { current } = renderInbox([{}, {}])
  await act(() => current.inbox.archive([2]))
  await act(() => current.inbox.markAllAsRead())
  expect(requests).toEqual([
    ['archive_messages', { message_ids: [2] }],
    ['mark_all_messages_as_read', undefined],
  ])
  // The store never learned of the change here; the marks alone keep both messages read, as the
  // list they are tied to is still the stored one.
  expect(current.inbox.unreadMessages).toEqual([])
})

// The tracking code joins an existing query and stays ahead of the hash, and a full address is
// opened by its path within the app. A message without an address leads to its own page, without a
// code.
test.each([
  ['/diensten', `/diensten?_msg=${btoa('SiteNotification:1')}`],
  ['/diensten?a=1#nu', `/diensten?a=1&_msg=${btoa('SiteNotification:1')}#nu`],
  ['https://elders.example/diensten', `/diensten?_msg=${btoa('SiteNotification:1')}`],
  [null, '/meldingen/1'],
])('the message with address %s opens %s in the app and is read', async (call_to_action_uri, href) => {
  const { history, current } = renderInbox(
    [{ call_to_action_uri, short_message: 'Kijk' }],
    {},
    <MessagesButton />,
  )
  // The button's name holds its title and the count, here 1.
  await userEvent.click(screen.getByRole('button', { name: /title.*1/ }))
  await userEvent.click(screen.getByRole('button', { name: /Kijk/ }))
  expect(toHref(history.location)).toBe(href)
  // The change of location has closed the panel, so the text of the message is gone with it.
  expect(screen.queryByText('Kijk')).toBeNull()
  expect(current.inbox.unreadMessages).toEqual([])
  // An exact name this time: with nothing unread, the count has left it.
  screen.getByRole('button', { name: '[title]' })

  // the page that opened tells once that it was found through the message
  await waitFor(() => expect(requests).toHaveLength(call_to_action_uri ? 2 : 1))
  // Looks for each request by content, so the order in which the two are sent is left open.
  expect(requests).toContainEqual(['mark_messages_as_read', { message_ids: [1] }])
  if (call_to_action_uri) {
    const code = btoa('SiteNotification:1')
    expect(requests).toContainEqual(['register_message_call_to_action', { code }])
  }
})

// The cases show in turn that blocks are parted by a space and entities decoded, that images and
// scripts leave no words, that markup without words gives way to the subject, and that the id is
// the last resort.
test.each<[Partial<Message>, string]>([
  [{ short_message: '<p>Hoi <b>Jan</b></p><p>tot &eacute;&eacute;n uur</p>' }, 'Hoi Jan tot één uur'],
  [{ short_message: '<img src=x onerror="alert(1)"><script>alert(2)</script>Let op' }, 'Let op'],
  [{ short_message: '<p></p>', subject: 'Factuur' }, 'Factuur'],
  [{}, 'Message 1'],
])('the title of %o is plain text', (message, title) => {
  const { container } = renderInbox([message], {}, <Everything />)
  expect(container.querySelector('.row-title')?.textContent).toBe(title)
  expect(container.querySelector('.row-title img, .row-title script')).toBeNull()
})

/**
 * Reads the context itself, so it has to be rendered within the provider, and takes expired
 * messages along.
 */
const Everything = () => <MessageList messages={useMessages()?.allMessages ?? []} />

test('a worker sees how far the shifts of an alert are', () => {
  // At latitude 52 a degree of longitude is about 68.5 kilometres, so from 5 to 5.2 is some 13.7,
  // shown as 14km.
  const at = (longitude: number) => ({ type: 'Point', coordinates: [longitude, 52] })
  const related = { related_model_type: 'App\\Models\\ShiftAlertRecipient', related_model_id: 5 }
  // The second message refers to recipient 6, which is not in the store, so just one of the two
  // rows gets a distance. The worker's user_id of 1 is the id of the signed-in user.
  renderInbox(
    [related, { ...related, related_model_id: 6 }],
    {
      workers: [{ id: 3, user_id: 1, geo_location: at(5) }],
      shiftAlertRecipients: [{ id: 5, $model: 'ShiftAlertRecipient', shift_alert_id: 7 }],
      shiftAlerts: [{ id: 7, shift_ids: [9] }],
      shifts: [{ id: 9, location_city: 'Houten', location_geo_location: at(5.2) }],
    },
    <Everything />,
  )
  expect(screen.getAllByText(/km/).map(({ textContent }) => textContent)).toEqual(['Houten (14km)'])
})
