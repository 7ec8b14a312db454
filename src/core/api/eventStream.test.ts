/*
 * Sends texts as byte streams through `readServerEvents` and compares the events that come out.
 * `streamOf` cuts a text at fixed byte counts, without regard for characters or line ends, and
 * `listEvents` reads such a stream to its end.
 */
import { expect, test } from 'vitest'
import { readServerEvents, type ServerEvent } from './eventStream'

/** Sends the text in pieces of so many bytes. */
function streamOf(text: string, size: number, onCancel?: () => void) {
  const bytes = new TextEncoder().encode(text)
  let sent = 0
  return new ReadableStream<Uint8Array>({
    pull(controller) {
      if (sent >= bytes.length) return controller.close()
      controller.enqueue(bytes.slice(sent, sent + size))
      sent += size
    },
    cancel: onCancel,
  })
}

async function listEvents(text: string, size: number) {
  const events: ServerEvent[] = []
  for await (const event of readServerEvents(streamOf(text, size))) events.push(event)
  return events
}

const message = (data: string) => ({ name: 'message', data })

test.each<[text: string, events: ServerEvent[]]>([
  ['data: één\n\ndata:  € 2\n\n', [message('één'), message(' € 2')]],
  ['data: a\r\ndata:b\r\n\r\ndata\r\n\r\n', [message('a\nb'), message('')]],
  ['data: a\r\rdata: b\r\r', [message('a'), message('b')]],
  [
    ': still there\n\nevent: ping\nid: 4\ndata: x:y\n\ndata: z\n\n',
    [{ name: 'ping', data: 'x:y' }, message('z')],
  ],
  ['data: whole\n\ndata: half', [message('whole')]],
  ['data: whole\n\ndata: half\n', [message('whole')]],
])('%j gives the same events in pieces of any size', async (text, events) => {
  // Size 1 cuts through the two bytes of "é", the three of "€" and each "\r\n"; 1000 sends each of
  // these texts whole.
  for (const size of [1, 2, 3, 7, 1000]) expect(await listEvents(text, size)).toEqual(events)
})

test('who stops reading ends the stream', async () => {
  let isEnded = false
  // The first event is exactly nine bytes, so the second is still to come when the loop breaks. A
  // stream that had already closed would not call `onCancel`.
  const stream = streamOf('data: a\n\ndata: b\n\n', 9, () => {
    isEnded = true
  })
  for await (const { data } of readServerEvents(stream)) {
    expect(data).toBe('a')
    break
  }
  expect(isEnded).toBe(true)
})
