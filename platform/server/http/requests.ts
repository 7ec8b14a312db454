/*
 * Turns a raw Node request into the plain object that the routes work with. readRequest splits the
 * address and copies the headers, then readBody collects the bytes and parses them as a form or as
 * JSON. Reading uses up the stream, so it works once per request. Failures are thrown as refusals:
 * 413 for too many bytes, 400 for a body that cannot be parsed.
 */
import type { IncomingMessage } from 'node:http'
import { refuse } from './refusal'

export interface UploadedFile {
  name: string
  type: string
  bytes: Uint8Array
}

export interface PlatformRequest {
  method: string
  path: string
  query: URLSearchParams
  headers: Readonly<Record<string, string | undefined>>
  /** The parsed JSON or form; files in a form are `UploadedFile`s. */
  body: unknown
}

const mostBytes = 60_000_000

async function readBytes(incoming: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of incoming) {
    size += chunk.length
    if (size > mostBytes) throw refuse(413, 'Dit is te groot om te versturen.')
    chunks.push(chunk)
  }
  return Buffer.concat(chunks)
}

async function readForm(bytes: Buffer, type: string): Promise<Record<string, unknown>> {
  const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } }).formData()
  const fields = [...form].map(async ([name, value]) => [
    name,
    typeof value === 'string'
      ? value
      : { name: value.name, type: value.type, bytes: new Uint8Array(await value.arrayBuffer()) },
  ])
  // When a name occurs more than once, the last value wins.
  return Object.fromEntries(await Promise.all(fields))
}

async function readBody(incoming: IncomingMessage): Promise<unknown> {
  // Stays outside the try, so that the 413 for size is not turned into a 400.
  const bytes = await readBytes(incoming)
  if (!bytes.length) return undefined
  const type = incoming.headers['content-type'] ?? ''
  try {
    return /^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(type)
      ? await readForm(bytes, type)
      : JSON.parse(bytes.toString('utf8'))
  } catch {
    throw refuse(400, 'The body of the request cannot be read.')
  }
}

export async function readRequest(incoming: IncomingMessage): Promise<PlatformRequest> {
  // URL needs a base to parse a bare path; the host given here is not used.
  const url = new URL(incoming.url ?? '/', 'http://platform')
  return {
    method: incoming.method ?? 'GET',
    path: url.pathname,
    query: url.searchParams,
    headers: Object.fromEntries(
      Object.entries(incoming.headers).map(([name, value]) => [name, value?.toString()]),
    ),
    body: await readBody(incoming),
  }
}
