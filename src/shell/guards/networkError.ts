import { type HttpRequest, RequestFailure } from '@/core/api/client'
import { isApiError } from '@/core/api/errors'
import type { Locale } from '@/core/i18n/translationValue'
import { getNumberLocale } from '@/core/numbers/format'

const unreachableTexts: Record<Locale, string> = {
  nl: 'Het is niet gelukt om verbinding te maken met de server. Controleer je verbinding en probeer het opnieuw.',
  en: 'We couldn’t connect to the server. Check your connection and try again.',
  de: 'Die Verbindung zum Server hat nicht geklappt. Prüfe deine Verbindung und versuche es erneut.',
  fr: 'La connexion au serveur a échoué. Vérifiez votre connexion et réessayez.',
}

/** In the user's language, also for the errors that lists and forms show. */
export const getUnreachableMessage = (): string => unreachableTexts[getNumberLocale()]

/** A request that got no answer while the app had been connected before. */
export class DovraniaNetworkError extends RequestFailure {
  override readonly name = 'DovraniaNetworkError'

  constructor(request: HttpRequest) {
    super(getUnreachableMessage(), request)
  }
}

/** The connection guard tells already that there is no platform to answer. */
export const isToldByGuard = (error: unknown): boolean =>
  isApiError(error) &&
  (error.requestFailure instanceof DovraniaNetworkError || error.requestFailure.response?.status === 503)
