import { readServerEvents } from '@/core/api/eventStream'
import { apiGetStream } from '@/core/api/request'
import type { RecordId } from '@/domain/records/values'

const lastData = '[DONE]'

const toParagraphs = (text: string) => text.replace(/<br\s?\/>/gi, '\n\n')

/** Asks the assistant something, and gives the answer as far as it has come; one that breaks off is an error. */
export async function* streamReply(
  chatId: RecordId,
  question: string,
  signal: AbortSignal,
): AsyncGenerator<string> {
  const params = { chat_id: chatId, content: question }
  const stream = await apiGetStream('/ai/stream_reply', { params, signal, isToldBySender: true })
  let reply = ''
  for await (const { name, data } of readServerEvents(stream)) {
    if (name !== 'message') continue
    if (data === lastData) return
    reply += data
    yield toParagraphs(reply)
  }
  throw new Error('The reply ended too early')
}
