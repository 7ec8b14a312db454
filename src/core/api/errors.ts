import { uniq } from 'es-toolkit'
import { escapeMarks, notePlainValues } from '../i18n/plainValues'
import { labelled } from '../text/labelled'
import { isObject } from '../util/isObject'
import type { HttpResponse, RequestFailure } from './client'

/** The `error` of an error body; its `type` reads "Area:Name". */
export interface ApiErrorDetails {
  type?: string
  meta?: Record<string, unknown>
  tags?: string[]
  [context: string]: unknown
}

interface ApiErrorBody {
  message?: string | null
  error?: ApiErrorDetails
  /** Messages by dotted field path, on answers with status 422. */
  errors?: Record<string, string[]>
}

/** A failed request, with a message for the user and the server's own description. */
export class ApiError extends Error {
  override readonly name = 'ApiError'

  constructor(
    readonly requestFailure: RequestFailure,
    message: string,
    readonly error?: ApiErrorDetails,
  ) {
    super(message)
  }
}

/** The server's error types that screens know by name. */
export const apiErrorTypes = {
  BookShifts_ConflictingBooking: 'BookShifts_ConflictingBooking',
} as const

type Translate = (key: string) => unknown

export function getErrorBody(response: HttpResponse | undefined): ApiErrorBody {
  return isObject(response?.data) ? response.data : {}
}

function messageOfStatus(status: number, translate?: Translate): string {
  if (!translate) return `HTTP ${status}`
  if (status === 404 || status === 422) return String(translate(`errors.${status}`))
  return status === 500 ? labelled(String(translate('errors.500')), '') : String(translate('errors.unknown'))
}

export function toApiError(failure: RequestFailure, translate?: Translate): ApiError {
  const { response } = failure
  const body = getErrorBody(response)
  // names in it may read as marks, and dialogs draw markdown
  const said = body.message ?? failure.message ?? ''
  const message = notePlainValues(said, escapeMarks(said))
  return new ApiError(
    failure,
    response && !message ? messageOfStatus(response.status, translate) : message,
    body.error,
  )
}

export const isApiError = (value: unknown): value is ApiError => isObject(value) && !!value.requestFailure

/** Whether what a request is about isn't there. */
export const isNotFoundError = (error: unknown): boolean =>
  isApiError(error) && error.requestFailure.response?.status === 404

/** Whether what a request is about was changed or taken away meanwhile, or the right to it: it is to be read again. */
export const isOutdatedRefusal = (error: unknown): boolean =>
  isApiError(error) && [403, 404, 409].includes(error.requestFailure.response?.status ?? 0)

export const isErrorWithMessage = (value: unknown): value is { message: string } =>
  isObject(value) && typeof value.message === 'string'

/** What the server says of single fields, each text once. */
export const listFieldMessages = (error: unknown): string[] =>
  isApiError(error)
    ? uniq(Object.values(getErrorBody(error.requestFailure.response).errors ?? {}).flat())
    : []

/** Those that its message doesn't tell already. */
export function listFurtherMessages(error: unknown): string[] {
  const message = getErrorMessage(error)
  return listFieldMessages(error).filter((reason) => !message.includes(reason))
}

/** True for the server's "Authentication:<name>". */
export const isAuthenticationError = (error: unknown, name: string): boolean =>
  isApiError(error) && error.error?.type === `Authentication:${name}`

export function getErrorMessage(error: unknown, translate?: Translate): string {
  if (typeof error === 'string') return error
  if (isApiError(error)) return toApiError(error.requestFailure, translate).message
  return isErrorWithMessage(error) ? error.message : 'Onbekende fout'
}
