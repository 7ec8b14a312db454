// A form over a list of records keeps the row of each under the id of its record, not by its place. So when the
// list comes anew, what was touched stays with its record, and the rest follows the list.
import { ApiError, getErrorBody, isApiError } from '@/core/api/errors'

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

/** The server counts the rows of the list that it was sent: its messages belong to the rows of these records. */
export function placeRowErrors(error: unknown, list: string, sentIds: readonly number[]): unknown {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  const { errors, ...body } = getErrorBody(response)
  if (!isApiError(error) || !response || !errors) return error
  const placed = Object.entries(errors).map(([path, messages]) => {
    const [first, position, ...field] = path.split('.')
    const id = first === list ? sentIds[Number(position)] : undefined
    return [id === undefined ? path : [list, id, ...field].join('.'), messages]
  })
  const data = { ...body, errors: Object.fromEntries(placed) }
  const failure = { ...error.requestFailure, response: { ...response, data } }
  return new ApiError(failure, error.message, error.error)
}
