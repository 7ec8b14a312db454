import { AnswerForNobody, type HttpRequest, RequestFailure } from '@/core/api/client'
import { isApiError } from '@/core/api/errors'
import type { Locale } from '@/core/i18n/translationValue'
import { getNumberLocale } from '@/core/numbers/format'

const unreachableTexts: Record<Locale, string> = {
  nl: 'Het is niet gelukt om verbinding te maken met de server. Controleer je verbinding en probeer het opnieuw.',
  en: 'We couldn’t connect to the server. Check your connection and try again.',
  de: 'Die Verbindung zum Server hat nicht geklappt. Prüfe deine Verbindung und versuche es erneut.',
  fr: 'La connexion au serveur a échoué. Vérifiez votre connexion et réessayez.',
}

const lostTexts: Record<Locale, string> = {
  nl: 'Dit is niet aangekomen. Controleer je verbinding en probeer het opnieuw. Lukt het nog niet, kies dan een kleiner bestand of verstuur minder tegelijk.',
  en: 'This didn’t arrive. Check your connection and try again. If it still fails, choose a smaller file or send less at once.',
  de: 'Das ist nicht angekommen. Prüfe deine Verbindung und versuche es erneut. Klappt es dann noch nicht, wähle eine kleinere Datei oder sende weniger auf einmal.',
  fr: 'L’envoi n’est pas arrivé. Vérifiez votre connexion et réessayez. Si cela échoue encore, choisissez un fichier plus petit ou envoyez-en moins à la fois.',
}

/** Web servers refuse longer addresses. */
const longestAddress = 8000

/** Whether a web server may have refused the size: browsers hide such an answer when it doesn't name the app's address. */
const mayBeTooLarge = ({ data, url }: HttpRequest) => data instanceof FormData || url.length > longestAddress

/** In the user's language, also for the errors that lists and forms show. */
export const getUnreachableMessage = (): string => unreachableTexts[getNumberLocale()]

/** A request that got no answer while the app had been connected before. */
export class DovraniaNetworkError extends RequestFailure {
  override readonly name = 'DovraniaNetworkError'

  constructor(request: HttpRequest) {
    super(mayBeTooLarge(request) ? lostTexts[getNumberLocale()] : getUnreachableMessage(), request)
  }
}

/** The connection guard tells already that there is no platform to answer; whom an answer was for has left. */
export const isToldByGuard = (error: unknown): boolean =>
  error instanceof AnswerForNobody ||
  (isApiError(error) &&
    (error.requestFailure instanceof DovraniaNetworkError || error.requestFailure.response?.status === 503))
