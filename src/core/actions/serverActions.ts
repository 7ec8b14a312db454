import type { ModelRecord } from '../api/jsonApi'
import type { ApiResponse } from '../api/response'
import type { PlatformRecord } from '../store/record'

/**
 * The named actions of the server: what each takes, and gives. Records come as a list, for they are read from
 * a JSON:API document; all else as it was sent. The domain declares the actions here.
 * @public
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface ServerActions {}

export type ServerActionName = keyof ServerActions & string

export type ServerActionRequest<Name extends ServerActionName> = ServerActions[Name] extends (
  request: infer Request,
) => unknown
  ? Request
  : never

export type ServerActionAnswer<Name extends ServerActionName> = ServerActions[Name] extends (
  request: never,
) => infer Answer
  ? Answer
  : never

export interface ServerActionResponse<Name extends ServerActionName>
  extends Omit<ApiResponse<ServerActionAnswer<Name>>, 'records'> {
  records: ServerActionAnswer<Name> extends readonly (infer Model extends PlatformRecord)[]
    ? Model[]
    : ModelRecord[]
}
