import { type ApiPostOptions, apiPost } from '../api/request'
import type { ServerActionName, ServerActionRequest, ServerActionResponse } from './serverActions'
import { useWrite, type WriteFollowUp } from './useWrite'

/** They say of a record how it is to be, however often. */
const repeatableActions = /^(change|edit|set|update)_/

/** They make new records, however often; who has an e-mail address is refused the second time. */
const makingActions = /^create_(?!(worker|client_contact|staff_user)$)|^import_|^declare_shifts_in_placement$/

export interface ServerActionOptions<Name extends ServerActionName, Data = ServerActionRequest<Name>>
  extends WriteFollowUp<Data, ServerActionResponse<Name>>,
    Pick<ApiPostOptions, 'timeLimit'> {
  /** The name after "/actions/". */
  action: Name
  /** Turns the caller's data into the request's body; by default the data is the body. */
  prepareData?: (data: Data) => ServerActionRequest<Name>
  /** Nothing is sent when it throws. */
  beforeSend?: () => Promise<void>
  /** Reads the answer as records. */
  deserialize?: boolean
}

/** A named action of the server and all that follows it; rejects with the request's `ApiError`. */
export const useServerAction = <Name extends ServerActionName, Data = ServerActionRequest<Name>>({
  action,
  prepareData,
  beforeSend,
  deserialize = false,
  timeLimit,
  ...followUp
}: ServerActionOptions<Name, Data>): ((data: Data) => Promise<void>) =>
  useWrite(
    async (data) => {
      const body = prepareData ? prepareData(data) : data
      const options = { data: body, deserialize, timeLimit, isToldBySender: true, expires: true }
      if (beforeSend) await beforeSend()
      // the table of actions says what each answers
      return apiPost(`/actions/${action}`, options) as Promise<ServerActionResponse<Name>>
    },
    {
      isRepeatable: repeatableActions.test(action),
      makesRecords: makingActions.test(action),
      ...followUp,
    },
  )
