import {
  AnswerForNobody,
  ExpiredRequest,
  type HttpRequest,
  httpClient,
  type RequestFailure,
} from '../api/client'
import { createAutoLock } from './autoLock'
import type { Session } from './session'
import { getAutoLockDelay, getRefusedTokenState } from './tokenState'

const getBearerHeader = (token: string | null) => token && `Bearer ${token}`

/** Milliseconds in which most people have signed in again. */
const shortAbsence = 60_000

/**
 * Has a refused request sent again once the same person is back; it fails when somebody else is, or nobody, and when it
 * has expired by then, or already when it was sent. Who goes to another agency doesn't come back for it: what waits for
 * its answer would do so until a reload.
 */
function waitForUser(
  session: Session,
  failure: RequestFailure,
  isExpired: boolean,
  leaving: AbortSignal,
): Promise<RequestFailure | 'again'> {
  const { message, request, response } = failure
  const userId = session.read().user?.id
  const refusedAt = Date.now()
  const goOn = () =>
    request.expires && (isExpired || Date.now() - refusedAt > shortAbsence)
      ? new ExpiredRequest(message, request, response)
      : 'again'
  return new Promise((resolve, reject) => {
    leaving.addEventListener('abort', () => reject(new AnswerForNobody(response)))
    const stopListening = session.listen(({ user, state }) => {
      const isSameUser = user?.id === userId
      if (isSameUser && state !== 'Active') return
      resolve(isSameUser ? goOn() : failure)
      // the first call comes before there is anything to stop
      queueMicrotask(() => stopListening())
    })
  })
}

/** Signs every request with the session's token and follows what the answers tell about it. */
export function watchToken(session: Session, tenantId: number): () => void {
  const autoLock = createAutoLock(session, tenantId)
  const watching = new AbortController()

  const isOfPresentToken = ({ headers }: HttpRequest) => {
    const header = getBearerHeader(session.read().bearerToken)
    return header !== null && headers.get('Authorization') === header
  }

  /** Those sent since the app was opened last: the lock that others may have met is open again. */
  let recentRequests = new WeakSet<HttpRequest>()
  let isOpen = false
  const stopListening = session.listen(({ state }) => {
    if (state === 'Active' && !isOpen) recentRequests = new WeakSet()
    isOpen = state === 'Active'
  })
  /** Who was signed in when a request was sent. */
  const senderIds = new WeakMap<HttpRequest, number | undefined>()
  /**
   * Sent behind the sign-in screens: for a press that locked the app after a long absence, or by a form that waited in
   * vain for what others had changed.
   */
  const sentAway = new WeakSet<HttpRequest>()

  const removeRequestHandler = httpClient.addRequestHandler((request) => {
    const { bearerToken, user, state } = session.read()
    recentRequests.add(request)
    if (state !== 'Active') sentAway.add(request)
    senderIds.set(request, user?.id)
    const header = getBearerHeader(bearerToken)
    if (header) request.headers.set('Authorization', header)
  })

  const removeResponseHandler = httpClient.addResponseHandler({
    answer({ headers }, { url }) {
      // a file with texts has no limit to tell, and would leave an app open that nobody is at
      if (!url.includes(`/tenant/${tenantId}/`)) return
      autoLock.allowAbsence(getAutoLockDelay(headers.get('x-token-auto-lock-after')))
    },
    async failure(failure) {
      const { request } = failure
      const state = getRefusedTokenState(failure.response)
      if (!state) return failure
      const wasOpenedSince = isOpen && !recentRequests.has(request)
      if (isOfPresentToken(request) && !(state === 'Locked' && wasOpenedSince)) {
        if (state === 'NoToken') session.dropToken()
        else session.update({ state })
      }
      // the sign-in screens deal with failures of their own requests
      const isOfWork = !request.url.includes('/auth/')
      const senderId = senderIds.get(request)
      const isOfUser = senderId !== undefined && senderId === session.read().user?.id
      return isOfWork && isOfUser
        ? waitForUser(session, failure, sentAway.has(request), watching.signal)
        : failure
    },
    isForNobody(request) {
      const { url } = request
      // texts are for everyone, and a sign-in that begins or ends has to hear of it
      if (!url.includes('/tenant/') || url.includes('/auth/')) return false
      const senderId = senderIds.get(request)
      const presentId = session.read().user?.id
      const isOfOther = senderId && presentId && senderId !== presentId
      return Boolean(isOfOther) || !url.includes(`/tenant/${tenantId}/`)
    },
  })

  return () => {
    watching.abort()
    autoLock.stop()
    stopListening()
    removeRequestHandler()
    removeResponseHandler()
  }
}
