import { type HttpRequest, RequestFailure } from '@/core/api/client'

export const unreachableMessage =
  'Het is niet gelukt om verbinding te maken met de server. Controleer je verbinding en probeer het opnieuw.'

/** A request that got no answer while the app had been connected before. */
export class DovraniaNetworkError extends RequestFailure {
  override readonly name = 'DovraniaNetworkError'

  constructor(request: HttpRequest) {
    super(unreachableMessage, request)
  }
}
