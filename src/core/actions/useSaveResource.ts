import { apiPost } from '../api/request'
import { useWrite, type WriteFollowUp } from './useWrite'

export interface SaveResourceOptions<Data> extends WriteFollowUp<Data> {
  /** As in the path, for example "shifts". */
  resource: string
  /** The record that is edited; none for a new one. */
  model?: { id?: number | null } | null
  /** How the platform takes changes of the resource. */
  method?: 'PUT' | 'PATCH'
  prepareData?: (data: Data) => unknown
}

/**
 * Creates or changes a record of a resource, and all that follows; rejects with the request's `ApiError`.
 * An `onSuccess` takes the place of any redirect.
 */
export function useSaveResource<Data = unknown>({
  resource,
  model,
  method = 'PUT',
  prepareData,
  ...followUp
}: SaveResourceOptions<Data>): (data: Data) => Promise<void> {
  const path = `/resources/${resource}`
  return useWrite(
    (data) => {
      const options = { data: prepareData ? prepareData(data) : data, isToldBySender: true, expires: true }
      return model?.id ? apiPost(`${path}/${model.id}`, { ...options, method }) : apiPost(path, options)
    },
    {
      isRepeatable: Boolean(model?.id),
      makesRecords: !model?.id,
      ...followUp,
      ...(followUp.onSuccess && { redirectTo: null }),
    },
  )
}
