import { type HttpRequest, httpClient } from '../api/client'
import type { Session } from './session'
import { getAutoLockDelay, getRefusedTokenState } from './tokenState'

const getBearerHeader = (token: string | null) => token && `Bearer ${token}`

/** Locks an active token in the app; the server is not told. */
export function lockInApp(session: Session): void {
  if (session.read().state === 'Active') session.update({ state: 'Locked' })
}

/** Signs every request with the session's token and follows what the answers tell about it. */
export function watchToken(session: Session): () => void {
  let lockTimer: ReturnType<typeof setTimeout> | undefined

  const isOfPresentToken = ({ headers }: HttpRequest) =>
    headers.get('Authorization') === getBearerHeader(session.read().bearerToken)

  const removeRequestHandler = httpClient.addRequestHandler(({ headers }) => {
    const header = getBearerHeader(session.read().bearerToken)
    if (header) headers.set('Authorization', header)
  })

  const removeResponseHandler = httpClient.addResponseHandler({
    answer({ headers }) {
      clearTimeout(lockTimer)
      const delay = getAutoLockDelay(headers.get('x-token-auto-lock-after'))
      if (delay !== null) lockTimer = setTimeout(() => lockInApp(session), delay)
    },
    failure(failure) {
      const state = getRefusedTokenState(failure.response)
      if (state && isOfPresentToken(failure.request)) {
        session.update(state === 'NoToken' ? { state, bearerToken: null } : { state })
      }
      return failure
    },
  })

  return () => {
    clearTimeout(lockTimer)
    removeRequestHandler()
    removeResponseHandler()
  }
}
