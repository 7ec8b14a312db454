import { apiPost, apiPut } from '../api/request'
import type { ApiResponse } from '../api/response'
import { useActionSteps } from './useActionSteps'
import { useKeepRecordsWhile } from './vanishingRecords'

export interface SaveResourceOptions<Data> {
  /** As in the path, for example "shifts". */
  resource: string
  /** The record that is edited; none for a new one. */
  model?: { id?: number | null } | null
  prepareData?: (data: Data) => unknown
  /** Of the success toast; false shows none. */
  toastMessage?: string | false
  /** By default the parent page. */
  redirectTo?: string
  /** Takes the place of the redirect. */
  onSuccess?: (response: ApiResponse) => unknown
  disableSync?: boolean
}

/** Creates or changes a record of a resource, and all that follows; rejects with the request's `ApiError`. */
export function useSaveResource<Data = unknown>({
  resource,
  model,
  prepareData,
  toastMessage,
  redirectTo,
  onSuccess,
  disableSync = false,
}: SaveResourceOptions<Data>): (data: Data) => Promise<void> {
  const keepRecordsWhile = useKeepRecordsWhile()
  const { getParentPath, syncStore, showSuccess, goTo } = useActionSteps()
  const redirect = onSuccess ? undefined : (redirectTo ?? getParentPath())

  return (data) =>
    keepRecordsWhile(async () => {
      const body = prepareData ? prepareData(data) : data
      const response = model?.id
        ? await apiPut(`/resources/${resource}/${model.id}`, { data: body })
        : await apiPost(`/resources/${resource}`, { data: body })
      if (!disableSync) await syncStore()
      showSuccess(toastMessage)
      if (onSuccess) await onSuccess(response)
      else goTo(redirect)
    })
}
