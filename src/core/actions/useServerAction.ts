import { apiPost } from '../api/request'
import type { ApiResponse } from '../api/response'
import { useActionSteps } from './useActionSteps'
import { useKeepRecordsWhile } from './vanishingRecords'

export interface ServerActionOptions<Data = void, Raw = unknown> {
  /** The name after "/actions/". */
  action: string
  /** Turns the caller's data into the request's body; by default the data is the body. */
  prepareData?: (data: Data) => unknown
  /** Reads the answer as records. */
  deserialize?: boolean
  /** False leaves the store as it is. */
  sync?: boolean
  /** Reloads the page's own reads. */
  refetch?: boolean
  /** Of the success toast; false shows none. */
  toastMessage?: string | false | ((data: Data) => string)
  /** By default the parent page, unless there is an `onSuccess`; null stays. */
  redirectTo?: string | null | ((response: ApiResponse<Raw>) => string | null | undefined)
  /** Called last; a text that it returns is a path to go to. */
  onSuccess?: (response: ApiResponse<Raw>, data: Data) => unknown
}

/** A named action of the server and all that follows it; rejects with the request's `ApiError`. */
export function useServerAction<Data = void, Raw = unknown>(
  options: ServerActionOptions<Data, Raw>,
): (data: Data) => Promise<void> {
  const { action, prepareData, deserialize = false, sync = true, refetch = false } = options
  const { toastMessage, redirectTo, onSuccess } = options
  const keepRecordsWhile = useKeepRecordsWhile()
  const { getParentPath, syncStore, refetchPage, showSuccess, goTo } = useActionSteps()
  const redirect = redirectTo === undefined && !onSuccess ? getParentPath() : redirectTo

  return (data) =>
    keepRecordsWhile(async () => {
      const body = prepareData ? prepareData(data) : data
      const response = await apiPost<Raw>(`/actions/${action}`, { data: body, deserialize })
      const target = typeof redirect === 'function' ? redirect(response) : redirect
      if (sync) await syncStore()
      if (refetch) await refetchPage()
      showSuccess(typeof toastMessage === 'function' ? toastMessage(data) : toastMessage)
      goTo(target)
      goTo(await onSuccess?.(response, data))
    })
}
