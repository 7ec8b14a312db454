import { QueryClientContext } from '@tanstack/react-query'
import { useContext } from 'react'
import { ExpiredRequest, httpClient, RequestFailure } from '../api/client'
import { type ApiError, getErrorBody, isApiError, toApiError } from '../api/errors'
import { useFeedback } from '../feedback/context'
import { useI18n } from '../i18n/useI18n'
import { useHistory } from '../router/context'
import { usePageRoute } from '../routes/pageRoute'
import { useRouteLookup } from '../routes/useRoute'
import { useSyncContext } from '../store/context'
import { useIsShown } from '../util/useIsShown'
import { leadOn } from './ledOn'
import { refreshReads } from './refreshReads'
import { UnansweredWrite } from './unansweredWrite'

/** Statuses of those between the device and the platform, when the platform hasn't answered them. */
const statusesWithoutAnswer = [502, 504, 520, 524]

/** Also with a success that tells of something else. */
const isUnanswered = ({ requestFailure: { response } }: ApiError) =>
  !response || response.status < 300 || statusesWithoutAnswer.includes(response.status)

/** Whether the platform broke off, and names no reason: what it had saved by then may stay. */
const isBrokenOff = ({ error, requestFailure }: ApiError) => requestFailure.response?.status === 500 && !error

/** Runs once the platform answers to anything again. */
function runWhenAnswered(run: () => unknown): void {
  const removeHandler = httpClient.addResponseHandler({
    answer() {
      removeHandler()
      void run()
    },
  })
}

/** A change on the server and what follows it. None of it needs the page to be there still. */
export function useActionSteps() {
  const store = useSyncContext()
  const cache = useContext(QueryClientContext)
  const page = usePageRoute()
  const feedback = useFeedback()
  const history = useHistory()
  const lookUpRoute = useRouteLookup()
  const isShown = useIsShown()
  const { t } = useI18n('main.action')

  return {
    /**
     * Waits for the answer to a write. One that gets none may have been saved all the same: the user is told
     * so, with records on the screen that are up to date. `refetch` reads those that the store doesn't hold.
     * What `makesRecords` would make them twice when it is sent again.
     */
    async waitForAnswer<Answer>(
      write: Promise<Answer>,
      { refetch, makesRecords }: { refetch?: () => unknown; makesRecords?: boolean } = {},
    ): Promise<Answer> {
      // what is sent without a connection never leaves the device
      const mayArrive = navigator.onLine
      try {
        return await write
      } catch (error) {
        if (!isApiError(error)) throw error
        const { request, response } = error.requestFailure
        const hasNoAnswer = isUnanswered(error)
        // its user was away for long, and sees first what has changed since
        const isLate = error.requestFailure instanceof ExpiredRequest
        if (!hasNoAnswer && !isLate && !(makesRecords && isBrokenOff(error))) throw error
        const readAgain = () => {
          void refetch?.()
          if (cache) void refreshReads(cache)
        }
        if (response) readAgain()
        // there may be no platform at all
        else runWhenAnswered(readAgain)
        await store?.sync()
        if (isLate) {
          const refusal = response && { ...response, data: undefined }
          throw toApiError(new RequestFailure(t('late'), request, refusal))
        }
        const question = makesRecords && mayArrive ? t('repeat') : undefined
        const said = !hasNoAnswer && getErrorBody(response).message
        throw new UnansweredWrite(said || t('unanswered'), question, { cause: error })
      }
    },
    getParentPath: () => lookUpRoute('..').path,
    syncStore: () => store?.sync(),
    refetchPage: () => page?.refetch(),
    /** The text, the usual one, or with false none. */
    showSuccess(message: string | false | undefined) {
      if (message !== false) feedback?.toast.success(message ?? t('saved'))
    },
    /**
     * Gives what leads on from the present page; whoever has left it meanwhile stays where they are, also when
     * they have opened it anew. A form that has waited since names the path where it `waitedFrom`.
     */
    startFromHere(waitedFrom?: string) {
      let pathname = waitedFrom ?? history.location.pathname
      let hasLeft = waitedFrom !== undefined
      const stopListening = history.listen((location) => {
        if (location.pathname === pathname) return
        hasLeft = true
        stopListening()
      })
      return (path: unknown) => {
        const isElsewhere = history.location.pathname !== pathname || (hasLeft && !isShown.current)
        if (typeof path !== 'string' || !path || isElsewhere) return
        stopListening()
        leadOn(history, path)
        pathname = history.location.pathname
      }
    },
  }
}
