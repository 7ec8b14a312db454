import type { Locale } from '../i18n/translationValue'
import { getNumberLocale } from '../numbers/format'

export interface HttpRequest {
  url: string
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  headers: Headers
  /** Form data goes as multipart, anything else as JSON. */
  data?: unknown
  /** A stream is handed on while it still comes in. */
  responseType: 'json' | 'bytes' | 'stream'
  /** Milliseconds after which there will be no answer any more. */
  timeLimit?: number
  /** Ends the request when nobody waits for it any more. */
  signal?: AbortSignal
  /** Who sends it tells by itself when no answer comes, or nobody needs to hear of it. */
  isToldBySender?: boolean
  /** The file that is asked for is a web page itself. */
  isForPage?: boolean
  /** Sent long after it was asked for, it would undo what others have changed since. */
  expires?: boolean
  /** Nothing can be done with an empty answer. */
  needsContent?: boolean
}

export interface HttpResponse {
  status: number
  headers: Headers
  /** The parsed JSON, the text when it is no JSON, the raw bytes of a download, or a `ReadableStream` of them. */
  data: unknown
}

/** A request without an answer, or with an answer of an error status. */
export class RequestFailure extends Error {
  override readonly name: string = 'RequestFailure'

  constructor(
    message: string,
    readonly request: HttpRequest,
    readonly response?: HttpResponse,
  ) {
    super(message)
  }
}

/** A request that its user came back to after it had expired: it wasn't sent again. */
export class ExpiredRequest extends RequestFailure {
  override readonly name = 'ExpiredRequest'
}

/** What came back for someone who has left the device to somebody else: nobody is to get it, nor to hear of it. */
export class AnswerForNobody extends Error {
  /** Nothing was done of what they asked. */
  readonly isRefusal: boolean

  constructor({ status = 0 }: Partial<HttpResponse> = {}) {
    super()
    this.isRefusal = status >= 400 && status < 500
  }
}

type RequestHandler = (request: HttpRequest) => void

interface ResponseHandler {
  answer?: (response: HttpResponse, request: HttpRequest) => void
  /**
   * Gives the failure that the caller gets, or has the request sent again; a promise that never settles holds
   * the request open.
   */
  failure?: (failure: RequestFailure) => RequestFailure | Promise<RequestFailure | 'again'>
  /** Whether who sent it has made way for another user. */
  isForNobody?: (request: HttpRequest) => boolean
}

function parseBody(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

async function readBody(answer: Response, type: HttpRequest['responseType']): Promise<unknown> {
  if (type === 'stream') return answer.body
  if (type === 'bytes') return new Uint8Array(await answer.arrayBuffer())
  const text = await answer.text()
  // when the platform breaks off, a gateway may hand on the half as if it were all: that is no answer
  return answer.ok && /^\s*[{[]/.test(text) ? JSON.parse(text) : parseBody(text)
}

/** What there is to say of an answer that tells nothing itself. */
const failureTexts: Record<Locale, { failed: string; strange: string; later: string; tooLarge: string }> = {
  nl: {
    failed: 'De server gaf een foutmelding',
    strange: 'Er kwam een antwoord dat niet van de server lijkt te zijn.',
    later: 'Probeer het straks opnieuw.',
    tooLarge: 'Dit is te groot om te versturen. Kies een kleiner bestand, of verstuur minder tegelijk.',
  },
  en: {
    failed: 'The server reported an error',
    strange: 'There was an answer that doesn’t seem to come from the server.',
    later: 'Please try again later.',
    tooLarge: 'This is too large to send. Choose a smaller file, or send less at once.',
  },
  de: {
    failed: 'Der Server hat einen Fehler gemeldet',
    strange: 'Es kam eine Antwort, die nicht vom Server zu stammen scheint.',
    later: 'Versuche es später noch einmal.',
    tooLarge: 'Das ist zu groß zum Senden. Wähle eine kleinere Datei oder sende weniger auf einmal.',
  },
  fr: {
    failed: 'Le serveur a signalé une erreur',
    strange: 'Une réponse est arrivée, mais elle ne semble pas venir du serveur.',
    later: 'Réessayez plus tard.',
    tooLarge:
      'C’est trop volumineux pour être envoyé. Choisissez un fichier plus petit ou envoyez-en moins à la fois.',
  },
}

function describeFailure({ ok, status }: Response): string {
  const { failed, strange, later, tooLarge } = failureTexts[getNumberLocale()]
  if (status === 413 || status === 414) return tooLarge
  return `${ok ? strange : `${failed} (${status}).`} ${later}`
}

/** Something between the device and the platform may answer in its place, such as the login of a network. */
function isStrangePage({ data, headers }: HttpResponse, { responseType, isForPage }: HttpRequest): boolean {
  if (responseType === 'json') return typeof data === 'string' && /^\s*</.test(data)
  // servers send any file under the type of a page when nobody told them another one, also those for a bank
  const isPage = (file: Uint8Array) => /^\s*<(?!\?xml)/.test(new TextDecoder().decode(file.subarray(0, 100)))
  if (data instanceof Uint8Array && !isPage(data)) return false
  // the platform names the files that it keeps
  const isWanted = isForPage || headers.has('Content-Disposition')
  return !isWanted && /^text\/html\b/i.test(headers.get('Content-Type') ?? '')
}

const getLastPart = (url: string) => /([^/?]*)\/?(\?.*)?$/.exec(url)?.[1]

/** Most servers lead a `POST` to another address in a way that makes a read of it; browsers don't tell which way. */
function isOfRead({ redirected, url }: Response, request: HttpRequest): boolean {
  // other writes arrive as they are, and a file may be what one made
  if (!redirected || request.method !== 'POST' || request.responseType !== 'json') return false
  // an action takes no reads: when it is led to the same one, with a slash or on another host, it was done
  return request.url.includes('/resources/') || getLastPart(url) !== getLastPart(request.url)
}

function buildBody({ data, headers }: HttpRequest): BodyInit | undefined {
  if (data === undefined) return undefined
  if (data instanceof FormData) {
    // only the browser knows the boundary between the parts
    headers.delete('Content-Type')
    return data
  }
  headers.set('Content-Type', headers.get('Content-Type') ?? 'application/json')
  return JSON.stringify(data)
}

/** The one way to the platform: every request passes the handlers that other services install. */
class HttpClient {
  private readonly requestHandlers = new Set<RequestHandler>()
  private readonly responseHandlers = new Set<ResponseHandler>()

  /** Returns the function that takes the handler away again. */
  addRequestHandler(handler: RequestHandler): () => void {
    this.requestHandlers.add(handler)
    return () => void this.requestHandlers.delete(handler)
  }

  addResponseHandler(handler: ResponseHandler): () => void {
    this.responseHandlers.add(handler)
    return () => void this.responseHandlers.delete(handler)
  }

  async send(request: HttpRequest): Promise<HttpResponse> {
    for (const handler of this.requestHandlers) handler(request)
    try {
      const response = await this.exchange(request)
      for (const { answer } of this.responseHandlers) answer?.(response, request)
      this.checkReceiver(request, response)
      return response
    } catch (error) {
      if (!(error instanceof RequestFailure)) throw error
      const result = await this.passFailure(error)
      this.checkReceiver(request, error.response)
      if (result === 'again') return this.send(request)
      throw result
    }
  }

  private checkReceiver(request: HttpRequest, response?: HttpResponse): void {
    for (const { isForNobody } of this.responseHandlers)
      if (isForNobody?.(request)) throw new AnswerForNobody(response)
  }

  /** Every handler sees the failure itself, so that their order has no effect. */
  private async passFailure(failure: RequestFailure): Promise<RequestFailure | 'again'> {
    const results = await Promise.all(
      [...this.responseHandlers].map((handler) => handler.failure?.(failure) ?? failure),
    )
    return results.find((result) => result !== failure) ?? failure
  }

  private async exchange(request: HttpRequest): Promise<HttpResponse> {
    const { url, method, headers, responseType, timeLimit } = request
    const body = buildBody(request)
    // without it a server may refuse with a web page, or lead to one, which tells no reason that can be read
    headers.set('Accept', 'application/json, */*')
    const signal = timeLimit === undefined ? request.signal : AbortSignal.timeout(timeLimit)
    let answer: Response
    let data: unknown
    try {
      // browsers and caches on the way may keep an answer that says nothing of it, and a 410 or 308 for good; writes
      // they never keep, and would ask each time anew whether another address may be used
      const cache = method === 'GET' ? 'no-cache' : 'default'
      answer = await fetch(url, { method, headers, body, signal, cache, credentials: 'include' })
      data = await readBody(answer, answer.ok ? responseType : 'json')
    } catch (error) {
      // the app itself cancelled the request: the connection may be fine
      if (request.signal?.aborted) throw error
      throw new RequestFailure('Network Error', request)
    }
    const response: HttpResponse = { status: answer.status, headers: answer.headers, data }
    const isEmpty = request.needsContent && (data instanceof Uint8Array ? !data.length : data === '')
    if (!answer.ok) throw new RequestFailure(describeFailure(answer), request, response)
    if (!isOfRead(answer, request) && !isEmpty && !isStrangePage(response, request)) return response
    throw new RequestFailure(describeFailure(answer), request, { ...response, data: undefined })
  }
}

export const httpClient = new HttpClient()
