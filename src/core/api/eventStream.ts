export interface ServerEvent {
  /** "message" when the server gives no other. */
  name: string
  data: string
}

/** The complete lines of a stream, however it was cut into pieces. */
async function* readLines(stream: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const reader = stream.getReader()
  const decoder = new TextDecoder()
  let rest = ''
  try {
    for (;;) {
      const { done, value } = await reader.read()
      rest += decoder.decode(value, { stream: !done })
      // a "\r" at the very end may be the first half of a line's end
      const lines = rest.split(done ? /\r\n?|\n/ : /\r\n|\n|\r(?!$)/)
      rest = lines.pop() ?? ''
      yield* lines
      if (done) return
    }
  } finally {
    // also when the reader's side has had enough; a stream that broke off can't be closed any more
    await reader.cancel().catch(() => {})
  }
}

/**
 * The events that a server sends over one request. The browser's own reader would put the sign-in into the
 * address. An event that the server didn't finish is left out.
 */
export async function* readServerEvents(stream: ReadableStream<Uint8Array>): AsyncGenerator<ServerEvent> {
  let name = ''
  let data: string[] = []
  for await (const line of readLines(stream)) {
    if (line === '') {
      if (data.length) yield { name: name || 'message', data: data.join('\n') }
      name = ''
      data = []
      continue
    }
    const [, field, value = ''] = /^([^:]*)(?:: ?(.*))?$/s.exec(line) ?? []
    if (field === 'data') data.push(value)
    if (field === 'event') name = value
  }
}
