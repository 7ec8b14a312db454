// @vitest-environment jsdom
import streams from 'node:stream/web'
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useSetAtom } from 'jotai'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type createSyncResourceAtom, keyRecords } from '@/core/store/resource'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AiChatButton } from './AiChatButton'
import { AiChatProvider } from './AiChatProvider'

type StoredAtom = ReturnType<typeof createSyncResourceAtom>

const user = { id: 1, type: 'Staff', first_name: 'Sanne', last_name: 'Vries' } as const

/**
 * Puts two instructions before the given texts, as useConversation hides the first two messages.
 * Roles alternate from the user, and ids follow the order: chat 3 with two texts gets 300 to 303.
 */
const buildMessages = (ai_chat_id: number, ...texts: string[]) =>
  ['Instructions', 'Understood', ...texts].map((content, index) => ({
    id: ai_chat_id * 100 + index,
    ...{ ai_chat_id, content, role: index % 2 ? 'assistant' : 'user', updated_at: '2026-03-01 10:00:00' },
  }))

/**
 * Chats 2 and 3 share a time, so the one listed last, 3, must come first.
 */
const chats = [
  { id: 1, conversation_title: 'Oldest', updated_at: '2026-03-01 10:00:00' },
  { id: 2, conversation_title: 'First of two', updated_at: '2026-03-02 10:00:00' },
  { id: 3, conversation_title: null, updated_at: '2026-03-02 10:00:00' },
]

let requests: URL[]
/**
 * The stream of the latest request, which lets a test decide when text arrives, ends or fails. It
 * is set once a response is built.
 */
let reply: ReadableStreamDefaultController<Uint8Array>
/**
 * Read at each request, so a test can replace it halfway.
 */
let answer: () => Response | Promise<Response>
const send = (text: string) => act(async () => reply.enqueue(new TextEncoder().encode(text)))

beforeEach(() => {
  requests = []
  // This is the 3 in the expected paths; the chat_id of 3 is separate from it.
  setTenantUrlPrefix(3)
  answer = () =>
    new Response(
      new ReadableStream({
        start(controller) {
          reply = controller
        },
      }),
    )
  // the test browser has none
  vi.stubGlobal('ReadableStream', streams.ReadableStream)
  vi.stubGlobal('fetch', async (url: string, { signal }: RequestInit) => {
    requests.push(new URL(url))
    signal?.addEventListener('abort', () => reply.error(signal.reason))
    return answer()
  })
  // useConversation logs failed answers, which some tests cause on purpose.
  vi.spyOn(console, 'error').mockReturnValue()
  // jsdom doesn't implement it, and sending a question calls it.
  Element.prototype.scrollTo = () => {}
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

interface Store {
  change: (messages: ReturnType<typeof buildMessages>) => void
}

/**
 * Renders nothing. It sits inside the test store to get a setter there, and hands it out through
 * the store object, so that a test can change the stored messages as a sync would.
 */
function Writer({ store, messagesAtom }: { store: Store; messagesAtom: StoredAtom }) {
  const setMessages = useSetAtom(messagesAtom)
  store.change = (messages) => act(() => setMessages(keyRecords(messages)))
  return null
}

function renderChat({ isStaff = true, enable_chatbot = true, records = chats } = {}) {
  const { atoms, wrapper: TestStore } = createTestStore({
    aiChats: records,
    aiChatMessages: [...buildMessages(2), ...buildMessages(3, 'Who is free?', 'Nobody')],
    tenantSettings: [{ id: 1, type: 'Ai', settings: { enable_chatbot } }],
  })
  // Empty until Writer fills it during the render below.
  const store = {} as Store
  renderInTheme(
    <TestStore>
      <AuthContext value={{ user, isStaff } as Authentication}>
        <Writer store={store} messagesAtom={atoms.aiChatMessages!} />
        <AiChatProvider>
          <AiChatButton />
        </AiChatProvider>
      </AuthContext>
    </TestStore>,
  )
  return store
}

/**
 * Texts appear as their key in brackets here.
 */
const toggleChat = () => userEvent.click(screen.getByRole('button', { name: '[button]' }))
const findInput = () => screen.findByRole('textbox') as Promise<HTMLTextAreaElement>
/**
 * Reads paragraphs inside bubbles only, so a question quoted in an error message doesn't count.
 */
const listTexts = () =>
  [...screen.getByRole('log').querySelectorAll('[data-role] p')].map((paragraph) => paragraph.textContent)

test.each([{ isStaff: false }, { enable_chatbot: false }])('nobody sees a button with %j', (options) => {
  renderChat(options)
  expect(screen.queryByRole('button')).toBeNull()
})

test('the chat that was used last opens, without its first two messages', async () => {
  renderChat()
  await toggleChat()
  const input = await findInput()
  expect(document.activeElement).toBe(input)
  expect(listTexts()).toEqual(['Who is free?', 'Nobody'])
  // Oldest matches exactly, as it has no messages and therefore no time on its card.
  expect(screen.getAllByRole('listitem').map((item) => item.textContent)).toEqual([
    expect.stringContaining('[untitled-chat]'),
    expect.stringContaining('First of two'),
    'Oldest',
  ])
  await userEvent.click(screen.getByRole('button', { name: 'First of two' }))
  // Chat 2 holds just the two hidden messages.
  expect(listTexts()).toEqual([])
})

test('an answer grows while it comes, and the stored messages take its place unseen', async () => {
  const store = renderChat()
  await toggleChat()
  const input = await findInput()
  // An empty draft sends nothing.
  await userEvent.type(input, '{Enter}')
  expect(requests).toEqual([])
  // Characters with a meaning in a query string must arrive intact, and Shift with Enter adds a
  // line instead of sending.
  await userEvent.type(input, 'a&b=#1{Shift>}{Enter}{/Shift}c{Enter}')
  expect(requests[0]?.pathname).toContain('/tenant/3/ai/stream_reply')
  expect(Object.fromEntries(requests[0]!.searchParams)).toEqual({ chat_id: '3', content: 'a&b=#1\nc' })
  expect(input.value).toBe('')

  // The event is cut in the middle of a word, so it counts only when the second chunk completes
  // it. The break tag then makes two paragraphs, and the ping is skipped because of its name.
  await send('data: One.<br/>T')
  await send('wo\n\nevent: ping\ndata: no\n\n')
  // While the answer is streaming, Enter doesn't send a second question.
  await userEvent.type(input, 'next{Enter}')
  expect(requests).toHaveLength(1)
  const texts = ['Who is free?', 'Nobody', 'a&b=#1\nc', 'One.', 'Two']
  await vi.waitFor(() => expect(listTexts()).toEqual(texts))
  const bubbles = [...document.querySelectorAll('[data-role]')]

  await send('data: [DONE]\n\n')
  // Two visible messages were stored, so the local question and answer had positions 2 and 3. With
  // four stored, both fall below the count and the stored ones replace them.
  store.change(buildMessages(3, 'Who is free?', 'Nobody', 'a&b=#1\nc', 'One.\n\nTwo'))
  expect(listTexts()).toEqual(texts)
  expect([...document.querySelectorAll('[data-role]')]).toEqual(bubbles)
  expect(screen.queryByRole('alert')).toBeNull()
})

// The break is a function because the stream's controller doesn't exist until the question is
// sent.
test.each<[why: string, breakOff: () => void, typed: string, message: string]>([
  ['ends early', () => reply.close(), '', '[connection-lost]'],
  ['breaks', () => reply.error(new TypeError('network error')), 'More', '[connection-lost]'],
])('a question whose answer %s is not lost', async (_, breakOff, typed, message) => {
  renderChat()
  await toggleChat()
  const input = await findInput()
  await userEvent.type(input, 'Why?{Enter}')
  await send('data: Because\n\n')
  if (typed) await userEvent.type(input, typed)
  await act(async () => breakOff())
  // The question and the partial answer both leave the log.
  expect(listTexts()).toEqual(['Who is free?', 'Nobody'])
  const alert = await screen.findByRole('alert')
  expect(alert.textContent).toContain(message)
  // An untouched input gets the question back. If something was typed meanwhile, that stays and
  // the error quotes the question instead.
  expect(input.value).toBe(typed || 'Why?')
  expect(alert.textContent?.includes('Why?')).toBe(Boolean(typed))
})

test('a refused question shows the reason; one of a closed window waits in the input', async () => {
  renderChat()
  await toggleChat()
  await userEvent.type(await findInput(), 'Why?{Enter}')
  // Closing unmounts the conversation, which aborts the request. The question returns to the
  // draft, kept by the provider, and no error is shown.
  await toggleChat()
  await toggleChat()
  const input = await findInput()
  expect(input.value).toBe('Why?')
  expect(screen.queryByRole('alert')).toBeNull()

  answer = () => Response.json({ message: 'Switched off' }, { status: 403 })
  await userEvent.type(input, '{Enter}')
  expect((await screen.findByRole('alert')).textContent).toContain('Switched off')
})

test('without any chat a new one starts once, and can be tried again', async () => {
  // Holds the response back until the test calls refuse, which is replaced as soon as a request is
  // made.
  let refuse = (_: Response) => {}
  answer = () => new Promise((resolve) => (refuse = resolve))
  renderChat({ records: [] })
  // Open, close and open again: the second opening waits for the start already under way, hence
  // one request.
  for (let times = 3; times > 0; times--) await toggleChat()
  refuse(Response.json({ message: 'Busy' }, { status: 500 }))
  const button = await screen.findByRole('button', { name: '[start-new-chat]' })
  expect(requests).toHaveLength(1)
  await userEvent.click(button)
  // The failed start was cleared, so the click could send a second request.
  expect(requests.map(({ pathname }) => pathname)).toEqual(Array(2).fill('/v1/tenant/3/ai/start_chat'))
})
