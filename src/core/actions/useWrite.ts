import { isApiError, isOutdatedRefusal } from '../api/errors'
import type { ApiResponse } from '../api/response'
import { usePageRoute } from '../routes/pageRoute'
import { runEdit } from './runningEdits'
import { getSubmission } from './submission'
import { useActionSteps } from './useActionSteps'
import { useKeepRecordsWhile } from './vanishingRecords'

/** What follows a write, in this order. */
export interface WriteFollowUp<Data, Response = ApiResponse> {
  /** False leaves the store as it is. */
  sync?: boolean
  /** With true the page's own reads come anew. */
  refetch?: boolean | (() => unknown)
  /** Reads again what someone else changed first, or what may have been saved; by default as `refetch`. */
  onOutdated?: () => unknown
  /** Whether any refusal may be about what is gone, so that `onOutdated` follows it too. */
  isOutdatedWhenRefused?: boolean
  /** Of the success toast; false shows none. */
  toastMessage?: string | false | ((data: Data) => string)
  /** By default the parent page, unless there is an `onSuccess`; null stays. */
  redirectTo?: string | null | ((response: Response) => string | null | undefined)
  /** Called last; a text that it returns is a path to go to. */
  onSuccess?: (response: Response, data: Data) => unknown
  /** Whether sending it again changes the same record, and makes no second one. */
  isRepeatable?: boolean
  /** Whether the platform makes new records each time; the rest it refuses or does only once. */
  makesRecords?: boolean
}

/** A write on the server with all that follows it; rejects when it fails, or gets no answer. */
export function useWrite<Data, Response>(
  send: (data: Data) => Promise<Response>,
  {
    sync = true,
    refetch = false,
    onOutdated,
    isOutdatedWhenRefused = false,
    toastMessage,
    redirectTo,
    onSuccess,
    isRepeatable = false,
    makesRecords = false,
  }: WriteFollowUp<Data, Response>,
): (data: Data) => Promise<void> {
  const page = usePageRoute()
  const keepRecordsWhile = useKeepRecordsWhile()
  const { waitForAnswer, getParentPath, syncStore, refetchPage, showSuccess, startFromHere } =
    useActionSteps()
  const refetchReads = refetch === true ? refetchPage : refetch || undefined
  const readAgain = onOutdated ?? refetchReads
  const redirect = redirectTo === undefined && !onSuccess ? getParentPath() : redirectTo

  return (data) =>
    keepRecordsWhile(async () => {
      const submission = getSubmission()
      const goTo = startFromHere(submission?.waitedFrom)
      const save = async () => {
        const response = await waitForAnswer(send(data), {
          refetch: readAgain,
          makesRecords,
        }).catch((error: unknown) => {
          // a list offered what can't be done any more
          const isOutdated = isOutdatedWhenRefused ? isApiError(error) : isOutdatedRefusal(error)
          if (refetch !== true && isOutdated) void readAgain?.()
          throw error
        })
        const target = typeof redirect === 'function' ? redirect(response) : redirect
        if (sync) await syncStore()
        return { response, target }
      }
      const { response, target } = await (isRepeatable && page ? runEdit(page.match.url, save) : save())
      await refetchReads?.()
      const leave = async () => {
        goTo(target)
        goTo(await onSuccess?.(response, data))
      }
      const leads = Boolean(target || onSuccess)
      if (leads && submission?.hasLaterChanges()) return submission.stay(leave, isRepeatable)
      showSuccess(typeof toastMessage === 'function' ? toastMessage(data) : toastMessage)
      await leave()
    })
}
