// A form over a list of records keeps the row of each under the id of its record, not by its place. So when the
// list comes anew, what was touched stays with its record, and the rest follows the list.
import type { HttpResponse } from '@/core/api/client'
import { ApiError, getErrorBody, isApiError } from '@/core/api/errors'
import { labelled } from '@/core/text/labelled'

interface Identified {
  id: number
}

/** Of a record that has left the list, something may remain in a form's data: read it with `listRows`. */
export type RecordRows<Row> = Record<number, Row>

export const buildRows = <Listed extends Identified, Row>(
  records: readonly Listed[],
  build: (record: Listed) => Row,
): RecordRows<Row> => Object.fromEntries(records.map((record) => [record.id, build(record)]))

/** The rows of these records, in their order. */
export const listRows = <Row>(records: readonly Identified[], rows: RecordRows<Row>): Row[] =>
  records.flatMap(({ id }) => rows[id] ?? [])

/** Gives what the server says of single fields to others. */
function moveErrors(error: unknown, move: (path: string) => string): unknown {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  const { errors, ...body } = getErrorBody(response)
  if (!isApiError(error) || !response || !errors) return error
  const moved = Object.entries(errors).map(([path, messages]) => [move(path), messages])
  return withBody(error, response, { ...body, errors: Object.fromEntries(moved) })
}

/** The server counts the rows of the list that it was sent: its messages belong to the rows of these records. */
export const placeRowErrors = (
  error: unknown,
  list: string,
  sentIds: readonly (number | string)[],
): unknown =>
  moveErrors(error, (path) => {
    const [first, position, ...field] = path.split('.')
    const id = first === list ? sentIds[Number(position)] : undefined
    return id === undefined ? path : [list, id, ...field].join('.')
  })

/** For a form over one part of what is sent: its fields go without the name of the part. */
export const placePartErrors = (error: unknown, part: string): unknown =>
  moveErrors(error, (path) => (path.startsWith(`${part}.`) ? path.slice(part.length + 1) : path))

function withBody(
  { requestFailure, message, error }: ApiError,
  response: HttpResponse,
  data: object,
): ApiError {
  return new ApiError({ ...requestFailure, response: { ...response, data } }, message, error)
}

/** Where the fields of a row are out of sight, the message itself tells what is wrong, and with which row. */
export function tellRefusedRow(
  error: unknown,
  list: string,
  nameRow: (place: number) => string | undefined,
): unknown {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  const body = getErrorBody(response)
  const [[path = '', [reason] = []] = []] = Object.entries(body.errors ?? {})
  // the list may have been sent as a part of something else
  const [, place] = new RegExp(`(?:^|\\.)${list}\\.(\\d+)`).exec(path) ?? []
  const name = place && nameRow(Number(place))
  if (!isApiError(error) || !response || !reason || !name) return error
  return withBody(error, response, { ...body, message: labelled(name, reason) })
}
