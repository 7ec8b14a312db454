import { type HttpRequest, RequestFailure } from '@/core/api/client'
import { isApiError } from '@/core/api/errors'

export const unreachableMessage =
  'Het is niet gelukt om verbinding te maken met de server. Controleer je verbinding en probeer het opnieuw.'

/** A request that got no answer while the app had been connected before. */
export class DovraniaNetworkError extends RequestFailure {
  override readonly name = 'DovraniaNetworkError'

  constructor(request: HttpRequest) {
    super(unreachableMessage, request)
  }
}

/** The connection guard tells already that there is no platform to answer. */
export const isToldByGuard = (error: unknown): boolean =>
  isApiError(error) &&
  (error.requestFailure instanceof DovraniaNetworkError || error.requestFailure.response?.status === 503)
