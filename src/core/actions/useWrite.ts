import type { ApiResponse } from '../api/response'
import { useActionSteps } from './useActionSteps'
import { useKeepRecordsWhile } from './vanishingRecords'

/** What follows a write, in this order. */
export interface WriteFollowUp<Data, Response = ApiResponse> {
  /** False leaves the store as it is. */
  sync?: boolean
  /** With true the page's own reads come anew. */
  refetch?: boolean | (() => unknown)
  /** Reads what the page shows again when nobody knows whether it was saved; by default as `refetch`. */
  onUnanswered?: () => unknown
  /** Of the success toast; false shows none. */
  toastMessage?: string | false | ((data: Data) => string)
  /** By default the parent page, unless there is an `onSuccess`; null stays. */
  redirectTo?: string | null | ((response: Response) => string | null | undefined)
  /** Called last; a text that it returns is a path to go to. */
  onSuccess?: (response: Response, data: Data) => unknown
}

/** A write on the server with all that follows it; rejects when it fails, or gets no answer. */
export function useWrite<Data, Response>(
  send: (data: Data) => Promise<Response>,
  {
    sync = true,
    refetch = false,
    onUnanswered,
    toastMessage,
    redirectTo,
    onSuccess,
  }: WriteFollowUp<Data, Response>,
): (data: Data) => Promise<void> {
  const keepRecordsWhile = useKeepRecordsWhile()
  const { waitForAnswer, getParentPath, syncStore, refetchPage, showSuccess, startFromHere } =
    useActionSteps()
  const refetchReads = refetch === true ? refetchPage : refetch || undefined
  const redirect = redirectTo === undefined && !onSuccess ? getParentPath() : redirectTo

  return (data) =>
    keepRecordsWhile(async () => {
      const goTo = startFromHere()
      const response = await waitForAnswer(send(data), onUnanswered ?? refetchReads)
      const target = typeof redirect === 'function' ? redirect(response) : redirect
      if (sync) await syncStore()
      await refetchReads?.()
      showSuccess(typeof toastMessage === 'function' ? toastMessage(data) : toastMessage)
      goTo(target)
      goTo(await onSuccess?.(response, data))
    })
}
