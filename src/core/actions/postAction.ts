import { apiPost } from '../api/request'
import type {
  ServerActionAnswer,
  ServerActionName,
  ServerActionRequest,
  ServerActionResponse,
} from './serverActions'

/** Runs a named action of the server without anything that follows it, and gives its raw answer. */
export async function postAction<Name extends ServerActionName>(
  action: Name,
  data: ServerActionRequest<Name>,
): Promise<ServerActionAnswer<Name>> {
  const { raw } = await apiPost<ServerActionAnswer<Name>>(`/actions/${action}`, { data, deserialize: false })
  return raw
}

/** Runs a named action that answers with records. The caller also tells when there is no connection. */
export async function postActionForRecords<Name extends ServerActionName>(
  action: Name,
  data: ServerActionRequest<Name>,
): Promise<ServerActionResponse<Name>['records']> {
  const { records } = await apiPost(`/actions/${action}`, { data, isToldBySender: true, expires: true })
  // the table of actions says what each answers
  return records as ServerActionResponse<Name>['records']
}
