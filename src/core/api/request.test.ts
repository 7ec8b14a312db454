/*
 * Runs the request functions against an HTTP server on the local machine, so the tests see what
 * was really sent. The server notes each request in `received` and replies as `answer` and
 * `detour` say at that moment. `beforeEach` resets these and the tenant prefix, after which a test
 * sets what it needs before it sends. As this state is shared, the tests have to run one after
 * another.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { setNumberLocale } from '../numbers/format'
import { httpClient, type RequestFailure } from './client'
import { appConfig } from './config'
import { ApiError } from './errors'
import {
  type ApiGetOptions,
  apiDelete,
  apiGet,
  apiGetStream,
  apiPost,
  apiPut,
  fetchFirstRecord,
} from './request'
import { saveFile } from './saveFile'
import { setTenantUrlPrefix } from './url'

vi.mock('./saveFile', () => ({ saveFile: vi.fn() }))

interface Received {
  method?: string
  url?: string
  accept?: string
  contentType?: string
  authorization?: string
  body: string
}

/**
 * Read as a record, this gives `{ id: 4, status: 'Booked' }`.
 */
const booking = { data: { type: 'shifts', id: 4, attributes: { status: 'Booked' } } }
let received: Received[] = []
/**
 * With status 0 the server takes the request and leaves it open.
 */
let answer: { status: number; body: string; type?: string }
/** Where requests are led that are for another address, and how. */
let detour: string | undefined
let detourStatus = 302

const server = createServer(async (request, response) => {
  const { accept, 'content-type': contentType, authorization } = request.headers
  // The address is noted decoded, which keeps the expectations readable, but an `&` inside a value
  // then looks like a separator. The entry is added only once the whole body has come in.
  received.push({
    method: request.method,
    url: decodeURIComponent(request.url ?? ''),
    accept,
    contentType,
    authorization,
    body: await text(request),
  })
  // The request that follows the redirect asks for `detour` itself and must get the real answer,
  // or it would be sent round in circles.
  if (detour && request.url !== detour) {
    response.writeHead(detourStatus, { Location: detour }).end()
    return
  }
  // some never get one
  if (answer.status)
    response.writeHead(answer.status, { 'Content-Type': answer.type ?? 'application/json' }).end(answer.body)
})

beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  appConfig.apiUrl = `http://127.0.0.1:${(server.address() as AddressInfo).port}/v1/`
})

afterAll(() => server.close())

beforeEach(() => {
  received = []
  detour = undefined
  detourStatus = 302
  answer = { status: 200, body: JSON.stringify(booking) }
  setTenantUrlPrefix(12)
})

const cleanups: (() => void)[] = []
afterEach(() => {
  // `splice(0)` empties the list while handing it over, so no cleanup runs again after the next
  // test.
  for (const cleanUp of cleanups.splice(0)) cleanUp()
})

// Empty lists for `sort`, `include` and `fields` go along as empty values, while an empty `q`, an
// empty search, page 0 and a null parameter add nothing; `false` is kept. In the last row the
// `search` option wins over the one in `params`.
test.each<[options: ApiGetOptions, query: string]>([
  [{}, ''],
  [{ sort: ['name', { attribute: 'starts_at', direction: 'desc' }] }, '?sort=name,-starts_at'],
  [
    { sort: { attribute: 'id', direction: 'asc' }, include: ['location', 'role'] },
    '?sort=id&include=location,role',
  ],
  [
    { sort: [], include: [], fields: { shifts: [], roles: ['id', 'title'] } },
    '?sort=&fields[shifts]=&fields[roles]=id,title&include=',
  ],
  [{ filter: { q: [] }, search: '', page: 0 }, ''],
  [{ filter: { logic: 'Or', q: [{ q: [] }] } }, '?filter={"logic":"Or","q":[{"q":[]}]}'],
  [
    { page: 2, pageSize: 50, search: 'a&b', params: { search: 'x', since: null, all: false } },
    '?search=a&b&all=false&page[number]=2&page[size]=50',
  ],
])('a read with %j asks for "%s"', async (options, query) => {
  const { records } = await apiGet('/resources/shifts', options)
  expect(received).toMatchObject([{ method: 'GET', url: `/v1/tenant/12/resources/shifts${query}`, body: '' }])
  expect(records).toEqual([{ id: 4, status: 'Booked' }])
})

test('writes send JSON with the method that was asked for', async () => {
  await apiPost('/actions/book', { data: { id: 4 }, params: { dry: 1 } })
  await apiPost('/me', { method: 'PATCH', data: null, withoutTenantUriPrefix: true })
  // What `JSON.parse` returns isn't checked against the options' type, so this gets as far as the
  // request, which still goes out as a POST.
  await apiPost('/me', JSON.parse('{"method": "DELETE"}'))
  // A `method` that is present but undefined must not push PUT aside.
  await apiPut('/me', { method: undefined, data: [1] })
  await apiDelete('/shifts/4', { headers: { Authorization: 'Bearer other' } })
  const contentType = 'application/json'
  expect(received).toMatchObject([
    { method: 'POST', url: '/v1/tenant/12/actions/book?dry=1', contentType, body: '{"id":4}' },
    { method: 'PATCH', url: '/v1/me', contentType, body: 'null' },
    { method: 'POST', body: '' },
    { method: 'PUT', contentType, body: '[1]' },
    { method: 'DELETE', url: '/v1/tenant/12/shifts/4', authorization: 'Bearer other' },
  ])
  // what a server refuses without this may come as a web page
  for (const { accept } of received) expect(accept).toMatch(/^application\/json\b/)
})

test('a query also goes along from browsers that don’t know its size', async () => {
  // A check of `size` alone would take the query for empty here and drop it.
  vi.spyOn(URLSearchParams.prototype, 'size', 'get').mockReturnValue(undefined as never)
  await apiGet('/shifts', { include: ['declarations'] })
  vi.restoreAllMocks()
  expect(received[0]?.url).toBe('/v1/tenant/12/shifts?include=declarations')
})

test('only paths outside a tenant can be asked for before there is one', async () => {
  setTenantUrlPrefix(null)
  const refused = apiGet('/me')
  await expect(refused).rejects.toThrow('Tenant ID should be set before making Tenant API request')
  await expect(refused).rejects.not.toBeInstanceOf(ApiError)
  await apiGet('/tenants/find_by_user_email')
  // The refused read never reached the server, and the path that did has no prefix although the
  // caller didn't ask for that.
  expect(received.map(({ url }) => url)).toEqual(['/v1/tenants/find_by_user_email'])
})

test('a form goes as multipart with a boundary, whatever type the caller wrote', async () => {
  const data = new FormData()
  data.append('file', new Blob(['content']), 'note.txt')
  await apiPost('/actions/upload_file', { data, headers: { 'Content-Type': 'multipart/form-data' } })
  const [request] = received
  // The caller's header names no boundary, without which a server can't tell the parts from each
  // other. The one in the header has to be the one used in the body.
  const boundary = /^multipart\/form-data; boundary=(.+)$/.exec(request?.contentType ?? '')?.[1]
  expect(boundary).toBeTruthy()
  expect(request?.body).toContain(`--${boundary}\r\n`)
  expect(request?.body).toContain('content')
})

test('a download is saved as it came; one that fails gives its reason and saves nothing', async () => {
  // The answer is labelled as JSON but isn't valid JSON, so parsing it would fail; the bytes have
  // to reach `saveFile` untouched.
  answer.body = 'é,1'
  const { records } = await apiGet('/export', { downloadAs: 'export.csv' })
  expect(records).toEqual([])
  expect(saveFile).toHaveBeenCalledExactlyOnceWith(
    new TextEncoder().encode('é,1'),
    'export.csv',
    'application/json',
  )

  // A failed download is still read as an error body, for its message and type.
  answer = { status: 404, body: '{"message": "Geen uren", "error": {"type": "Export:Empty"}}' }
  await expect(apiGet('/export', { downloadAs: 'export.csv' })).rejects.toMatchObject({
    message: 'Geen uren',
    error: { type: 'Export:Empty' },
    requestFailure: { response: { status: 404 } },
  })
  expect(saveFile).toHaveBeenCalledTimes(1)
})

test('the first record, or the raw body', async () => {
  expect(await fetchFirstRecord('/me')).toEqual({ id: 4, status: 'Booked' })
  expect(await fetchFirstRecord('/me', { deserialize: false })).toEqual(booking)
})

test('no answer at all is a failure without a response', async () => {
  const { apiUrl } = appConfig
  // `fetch` refuses port 1 by itself. `beforeEach` doesn't reset the address, hence the cleanup.
  appConfig.apiUrl = 'http://127.0.0.1:1'
  cleanups.push(() => {
    appConfig.apiUrl = apiUrl
  })
  // This turns the rejection into a value to look at. If the read succeeded, the first handler
  // would make the chain reject and the test fail.
  const error: ApiError = await apiGet('/me').then(Promise.reject, (reason) => reason)
  expect(error).toBeInstanceOf(ApiError)
  expect(error.message).toBe('Network Error')
  expect(error.requestFailure.response).toBeUndefined()
})

test('an error that the server says nothing of is told in the language of the user', async () => {
  setNumberLocale('de')
  cleanups.push(() => setNumberLocale('nl'))
  answer = { status: 500, body: '' }
  await expect(apiGet('/me')).rejects.toThrow('Der Server hat einen Fehler gemeldet (500).')
  // another try would end the same
  for (const status of [413, 414]) {
    // The page isn't shown to the user: the text follows from the status.
    answer = { status, body: '<html>Too Large</html>' }
    await expect(apiGet('/me')).rejects.toThrow('Das ist zu groß zum Senden.')
  }
})

test('half an answer is none: what it answers may have been done', async () => {
  answer = { status: 200, body: '{"data": {"id": 4, "ty' }
  const error: ApiError = await apiPost('/actions/create_job').then(Promise.reject, (reason) => reason)
  expect(error).toBeInstanceOf(ApiError)
  // The 200 did arrive, but code that looks at `response?.status` must not take it for an outcome.
  expect(error.requestFailure.response).toBeUndefined()
})

test('a page in place of an answer is a failure, whatever its status', async () => {
  // The type still says JSON here, so only the text gives the page away, even after a leading line
  // break.
  answer = { status: 200, body: '\n<!doctype html><title>Log in to this network</title>' }
  await expect(apiPost('/actions/edit_job', { deserialize: false })).rejects.toThrow('niet van de server')

  answer.type = 'text/html; charset=utf-8'
  // The mock is shared by the tests of this file, so earlier calls must not count.
  vi.mocked(saveFile).mockClear()
  await expect(apiPost('/report', { downloadAs: 'uren.xlsx' })).rejects.toThrow('niet van de server')
  // The same page is welcome when the file name asks for HTML.
  await apiPost('/report', { downloadAs: 'uren.html' })
  // a server may not know what it sends
  for (const body of ['Naam;Uren', '<?xml version="1.0"?><Document/>']) {
    // Both go out as `text/html`, yet neither text is a web page, so they are saved.
    answer.body = body
    await apiPost('/report', { downloadAs: 'uren' })
  }
  expect(saveFile).toHaveBeenCalledTimes(3)
})

test('a write that was led elsewhere, where it came as a read, is no success', async () => {
  // After a 302 `fetch` repeats a POST as a GET without its body, so the 200 at the end says
  // nothing about the write.
  detour = '/status'
  answer.body = '{"message": "ok"}'
  await expect(apiPost('/actions/edit_job', { deserialize: false })).rejects.toThrow('niet van de server')
  expect(received.map(({ method }) => method)).toEqual(['POST', 'GET'])
  // For a read the same detour does no harm.
  expect((await apiGet('/me', { deserialize: false })).raw).toEqual({ message: 'ok' })
})

test.each([
  ['POST', 307, '/actions/edit_job/', () => apiPost('/actions/edit_job', { params: { a: '/' } })],
  ['PUT', 301, '/notes/4', () => apiPut('/resources/notes/4')],
  ['DELETE', 302, '/notes/4', () => apiDelete('/resources/notes/4')],
])('a %s that a %d leads on as it was is a success', async (method, status, address, write) => {
  // A 307 keeps any method, and a 301 or 302 changes only a POST into a GET. In these three cases
  // the write itself therefore arrives at the new address, as the two equal methods show.
  detour = address
  detourStatus = status
  await write()
  expect(received.map((request) => request.method)).toEqual([method, method])
})

test('a POST that a server leads to its list of records made none', async () => {
  // The new address ends just like the old one and answers with a readable record, but the 301
  // made the POST a GET. A similar address is therefore no proof that the write arrived.
  detour = '/v2/resources/notes'
  detourStatus = 301
  await expect(apiPost('/resources/notes')).rejects.toThrow('niet van de server')
})

test('an empty answer will do for a write of which nothing is read, and for nothing else', async () => {
  answer.body = ''
  vi.mocked(saveFile).mockClear()
  await apiPost('/actions/edit_job', { deserialize: false })
  await apiDelete('/resources/notes/4')
  // These are functions so that each request starts only when its turn comes; started together,
  // the later ones could reject before anything waits for them. In each case something is read
  // from the answer: a body, records, required content or a file.
  for (const request of [
    () => apiGet('/sync', { deserialize: false }),
    () => apiPost('/actions/create_job'),
    () => apiPost('/auth/create_token', { deserialize: false, needsContent: true }),
    () => apiPost('/report', { downloadAs: 'uren.xlsx' }),
  ]) {
    await expect(request()).rejects.toThrow('niet van de server')
  }
  expect(saveFile).not.toHaveBeenCalled()
})

test('handlers work until they are removed', async () => {
  const statuses: number[] = []
  const removeToken = httpClient.addRequestHandler(({ headers }) =>
    headers.set('Authorization', 'Bearer mine'),
  )
  const removeWatch = httpClient.addResponseHandler({ answer: ({ status }) => void statuses.push(status) })
  const headers = { Authorization: 'Bearer other' }
  await apiGet('/me', { headers })
  removeToken()
  removeWatch()
  await apiGet('/me', { headers })
  // A request handler has the last word over the caller's own headers.
  expect(received.map(({ authorization }) => authorization)).toEqual(['Bearer mine', 'Bearer other'])
  // The handler's `set` must not reach the object that the caller passed in.
  expect(headers).toEqual({ Authorization: 'Bearer other' })
  expect(statuses).toEqual([200])
})

test('every handler sees a failure, and one may replace it or hold the request open', async () => {
  answer = { status: 503, body: '' }
  const seen: string[] = []
  const pass = (failure: RequestFailure) => {
    seen.push(failure.message)
    return failure
  }
  // The new object has the failure as its prototype, so it keeps the response and still passes
  // `instanceof`, while the original message stays unchanged for other handlers.
  const replace = (failure: RequestFailure) =>
    Object.assign(Object.create(failure) as RequestFailure, { message: 'Onderhoud' })
  cleanups.push(
    httpClient.addResponseHandler({ failure: replace }),
    httpClient.addResponseHandler({ failure: pass }),
  )
  await expect(apiGet('/me')).rejects.toThrow('Onderhoud')

  // A promise that never settles keeps the caller waiting, as neither a result nor an error comes
  // through.
  const release = httpClient.addResponseHandler({ failure: () => new Promise(() => {}) })
  const settled = vi.fn()
  apiGet('/me').then(settled, settled)
  // The second entry shows that this request has reached the handlers; the pause after it gives a
  // wrong outcome time to appear.
  await vi.waitFor(() => expect(seen).toHaveLength(2))
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(settled).not.toHaveBeenCalled()
  // `pass` notes the original text both times, although `replace` was added before it.
  expect(seen).toEqual(Array(2).fill(expect.stringContaining('(503)')))

  release()
  await expect(apiGet('/me')).rejects.toThrow('Onderhoud')
})

test('a request with a time limit ends without an answer', async () => {
  // The server never replies, so only the limit of 50 milliseconds can end this.
  answer.status = 0
  const failure = await apiGet('/sync', { timeLimit: 50 }).catch((error: unknown) => error)
  expect(failure).toBeInstanceOf(ApiError)
  expect((failure as ApiError).requestFailure.response).toBeUndefined()
})

test('a write has a time limit, with more time for an upload', async () => {
  const limits = vi.spyOn(AbortSignal, 'timeout')
  cleanups.push(() => limits.mockRestore())
  const data = new FormData()
  data.append('file', new Blob(['x'.repeat(2_000_000)]), 'scan.pdf')
  await apiGet('/me')
  await apiPost('/actions/edit_job', { data: {} })
  await apiDelete('/resources/notes/4')
  await apiPost('/actions/import', { timeLimit: 900_000 })
  await apiPost('/actions/upload_file', { data })
  // Five requests give four limits, as the read sets none. The caller's 900,000 replaces the usual
  // 120,000, and the upload of 2,000,000 bytes gets 100,000 milliseconds on top of it.
  expect(limits.mock.calls).toEqual([[120_000], [120_000], [900_000], [220_000]])
})

test('a stream is handed on, or fails with the reason; one that nobody waits for is no lost connection', async () => {
  const stream = await apiGetStream('/ai', { params: { content: 'a&b=#' } })
  // Left unencoded, the `#` would start a fragment and never reach the server.
  expect(received[0]?.url).toBe('/v1/tenant/12/ai?content=a&b=#')
  expect(await new Response(stream).text()).toBe(JSON.stringify(booking))

  answer = { status: 403, body: '{"message": "Staat uit"}' }
  await expect(apiGetStream('/ai')).rejects.toThrow('Staat uit')

  // With no reply coming, the request is still open when it is aborted.
  answer.status = 0
  const failure = vi.fn((one: RequestFailure) => one)
  cleanups.push(httpClient.addResponseHandler({ failure }))
  const controller = new AbortController()
  const ended = apiGetStream('/ai', { signal: controller.signal })
  controller.abort()
  await expect(ended).rejects.toThrow('abort')
  // The caller gets the rejection, but handlers that watch for failures must not hear of a request
  // that was given up on purpose.
  expect(failure).not.toHaveBeenCalled()
})
