import { type HttpRequest, httpClient, type RequestFailure } from '../api/client'
import { createAutoLock } from './autoLock'
import type { Session } from './session'
import { getAutoLockDelay, getRefusedTokenState } from './tokenState'

const getBearerHeader = (token: string | null) => token && `Bearer ${token}`

/** Has a request that met the lock sent again once the same person is back; it fails when nobody is. */
const waitForUnlock = (session: Session, failure: RequestFailure) =>
  new Promise<RequestFailure | 'again'>((resolve) => {
    const isSameSignIn = session.followSignIn()
    const stopListening = session.listen(({ state }) => {
      if (state === 'Locked') return
      resolve(state === 'Active' && isSameSignIn() ? 'again' : failure)
      stopListening()
    })
  })

/** Signs every request with the session's token and follows what the answers tell about it. */
export function watchToken(session: Session, tenantId: number): () => void {
  const autoLock = createAutoLock(session, tenantId)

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

  const removeRequestHandler = httpClient.addRequestHandler((request) => {
    recentRequests.add(request)
    const header = getBearerHeader(session.read().bearerToken)
    if (header) request.headers.set('Authorization', header)
  })

  const removeResponseHandler = httpClient.addResponseHandler({
    answer({ headers }) {
      autoLock.allowAbsence(getAutoLockDelay(headers.get('x-token-auto-lock-after')))
    },
    async failure(failure) {
      const state = getRefusedTokenState(failure.response)
      if (!state || !isOfPresentToken(failure.request)) return failure
      // what the sign-in itself asks has its own way on
      const isOfWork = !failure.request.url.includes('/auth/')
      const wasOpenedSince = isOpen && !recentRequests.has(failure.request)
      if (state === 'Locked' && wasOpenedSince) return isOfWork ? 'again' : failure
      if (state === 'NoToken') session.end()
      else session.update({ state })
      return state === 'Locked' && isOfWork ? waitForUnlock(session, failure) : failure
    },
  })

  return () => {
    autoLock.stop()
    stopListening()
    removeRequestHandler()
    removeResponseHandler()
  }
}
