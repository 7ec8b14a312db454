import { apiPost } from '../api/request'
import type { ServerActionAnswer, ServerActionName, ServerActionRequest } from './serverActions'

/** Runs a named action of the server without anything that follows it, and gives its raw answer. */
export async function postAction<Name extends ServerActionName>(
  action: Name,
  data: ServerActionRequest<Name>,
): Promise<ServerActionAnswer<Name>> {
  const { raw } = await apiPost<ServerActionAnswer<Name>>(`/actions/${action}`, { data, deserialize: false })
  return raw
}
