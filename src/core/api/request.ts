import { sumBy } from 'es-toolkit'
import { type FilterQuery, isEmptyFilter, serializeFilter } from '../filter/query'
import { toArray } from '../util/lists'
import { type HttpRequest, type HttpResponse, httpClient, RequestFailure } from './client'
import { toApiError } from './errors'
import type { ModelRecord } from './jsonApi'
import { type ApiResponse, handleApiResponse } from './response'
import { saveFile } from './saveFile'
import { buildApiUrl } from './url'

export type SortEntry = string | { attribute: string; direction: 'asc' | 'desc' }

interface SharedOptions
  extends Pick<HttpRequest, 'timeLimit' | 'isToldBySender' | 'needsContent' | 'expires'> {
  params?: Record<string, string | number | boolean | null | undefined>
  headers?: Record<string, string>
  /** Saves the answer's bytes as a file of this name. */
  downloadAs?: string
  /** False keeps only the raw body. */
  deserialize?: boolean
  withoutTenantUriPrefix?: boolean
}

export interface ApiGetOptions extends SharedOptions {
  filter?: FilterQuery | null
  sort?: SortEntry | SortEntry[]
  fields?: Record<string, string[]>
  search?: string
  include?: string[]
  page?: number
  pageSize?: number
}

export interface ApiPostOptions extends SharedOptions {
  method?: 'POST' | 'PATCH' | 'PUT'
  data?: unknown
}

/**
 * Milliseconds after which nobody counts on the answer to a write any more. The platform may need long for a batch
 * or a report.
 */
export const writeTimeLimits = { usual: 120_000, batch: 900_000 }

/** Uploads get the time that a slow phone needs, in bytes each millisecond. */
const slowestUpload = 20

function findWriteTimeLimit(data: unknown): number {
  const parts = data instanceof FormData ? [...data.values()] : []
  const bytes = sumBy(parts, (part) => (typeof part === 'string' ? part.length : part.size))
  return writeTimeLimits.usual + Math.ceil(bytes / slowestUpload)
}

const sortText = (entry: SortEntry) =>
  typeof entry === 'string' ? entry : (entry.direction === 'desc' ? '-' : '') + entry.attribute

function listParams(options: ApiGetOptions): SharedOptions['params'] {
  const { filter, sort, fields = {}, search, include, page, pageSize } = options
  return {
    ...(filter && !isEmptyFilter(filter) && { filter: serializeFilter(filter) }),
    ...(sort && { sort: toArray(sort).map(sortText).join(',') }),
    ...Object.fromEntries(
      Object.entries(fields).map(([type, names]) => [`fields[${type}]`, names.join(',')]),
    ),
    ...(search && { search }),
    ...(include && { include: include.join(',') }),
    ...(page && { 'page[number]': page }),
    ...(pageSize && { 'page[size]': pageSize }),
  }
}

function withParams(url: string, params: SharedOptions['params'] = {}): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (value !== null && value !== undefined) query.append(name, String(value))
  }
  // its size is unknown to older iPhones
  if (!query.toString()) return url
  return `${url}${url.includes('?') ? '&' : '?'}${query}`
}

async function exchange(request: HttpRequest): Promise<HttpResponse> {
  try {
    return await httpClient.send(request)
  } catch (error) {
    throw error instanceof RequestFailure ? toApiError(error) : error
  }
}

let isUnasked = false

/**
 * Runs a read that the app repeats by itself, behind what shows already: when it gets no answer, nobody is taken from
 * their work.
 */
export function readUnasked<Answer>(read: () => Answer): Answer {
  isUnasked = true
  try {
    return read()
  } finally {
    isUnasked = false
  }
}

async function request<Raw>(
  path: string,
  method: HttpRequest['method'],
  params: SharedOptions['params'],
  options: SharedOptions & { data?: unknown },
): Promise<ApiResponse<Raw>> {
  const url = withParams(buildApiUrl(path, options.withoutTenantUriPrefix), params)
  const headers = new Headers(options.headers)
  const { data, isToldBySender = isUnasked, downloadAs, expires } = options
  const responseType = downloadAs ? 'bytes' : 'json'
  const timeLimit = options.timeLimit ?? (method === 'GET' ? undefined : findWriteTimeLimit(data))
  const isForPage = downloadAs?.endsWith('.html')
  const needsContent = options.needsContent ?? (method === 'GET' || options.deserialize !== false)
  const response = await exchange({
    ...{ url, method, headers, data, responseType },
    ...{ timeLimit, isToldBySender, isForPage, needsContent, expires },
  })
  if (downloadAs) {
    const type = response.headers.get('Content-Type')
    await saveFile(response.data as Uint8Array<ArrayBuffer>, downloadAs, type)
  }
  return handleApiResponse(response, options)
}

export function apiGet<Raw = unknown>(path: string, options: ApiGetOptions = {}): Promise<ApiResponse<Raw>> {
  return request(path, 'GET', { ...options.params, ...listParams(options) }, options)
}

/** Opens an answer that comes in bit by bit; what keeps it from starting fails as any other request does. */
export async function apiGetStream(
  path: string,
  { params, ...options }: Pick<SharedOptions, 'params' | 'isToldBySender'> & Pick<HttpRequest, 'signal'> = {},
): Promise<ReadableStream<Uint8Array>> {
  const url = withParams(buildApiUrl(path), params)
  const { data } = await exchange({
    url,
    method: 'GET',
    headers: new Headers(),
    responseType: 'stream',
    ...options,
  })
  return data as ReadableStream<Uint8Array>
}

export function apiPost<Raw = unknown>(
  path: string,
  options: ApiPostOptions = {},
): Promise<ApiResponse<Raw>> {
  const method = options.method === 'PATCH' || options.method === 'PUT' ? options.method : 'POST'
  return request(path, method, options.params, options)
}

export function apiPut<Raw = unknown>(path: string, options: ApiPostOptions = {}): Promise<ApiResponse<Raw>> {
  return apiPost(path, { ...options, method: options.method ?? 'PUT' })
}

export const apiDelete = (
  path: string,
  options: Pick<SharedOptions, 'headers' | 'isToldBySender' | 'expires'> = {},
): Promise<ApiResponse> => request(path, 'DELETE', undefined, { ...options, deserialize: false })

/** The answer's first record, or its raw body when it is not read as records. */
export async function fetchFirstRecord(
  path: string,
  options: ApiGetOptions = {},
): Promise<ModelRecord | undefined> {
  const { records, raw } = await apiGet(path, options)
  return options.deserialize === false ? (raw as ModelRecord) : records[0]
}
