import type { ServerResponse } from 'node:http'

interface AnswerHead {
  status?: number
  headers?: Record<string, string>
}

/** What a handler gives back: JSON, the bytes of a file, or a stream of texts. */
export type Answer<Json = unknown> = AnswerHead &
  (
    | { json: Json }
    | { bytes: Uint8Array | string | Promise<Uint8Array>; type: string }
    | { stream: AsyncIterable<string> }
  )

export const json = <Json>(value: Json, status = 200): Answer<Json> => ({ status, json: value })

/** For requests of which only the success counts. */
export const done: Answer = { json: {} }

export async function writeAnswer(
  response: ServerResponse,
  answer: Answer,
  headers: Record<string, string>,
): Promise<void> {
  const head = (type: string) =>
    response.writeHead(answer.status ?? 200, { 'content-type': type, ...headers, ...answer.headers })
  if ('json' in answer) {
    head('application/json; charset=utf-8').end(JSON.stringify(answer.json))
  } else if ('bytes' in answer) {
    const bytes = await answer.bytes
    head(answer.type).end(bytes)
  } else {
    head('text/event-stream')
    for await (const text of answer.stream) {
      if (response.destroyed) return
      response.write(text)
    }
    response.end()
  }
}
