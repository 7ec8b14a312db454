import type { TableColumn } from '../columns'
import { readPath } from '../sortRecords'

/** What a column reads from a row. */
export const readCell = <Row>({ accessor }: Pick<TableColumn<Row>, 'accessor'>, row: Row): unknown =>
  typeof accessor === 'function'
    ? accessor(row)
    : accessor === undefined
      ? undefined
      : readPath(row, accessor)

/** The column's values added up; without the noise that sums of fractions gather. */
export function sumColumn<Row>(column: Pick<TableColumn<Row>, 'accessor'>, rows: readonly Row[]): number {
  const sum = rows.reduce((total, row) => total + (Number(readCell(column, row)) || 0), 0)
  return Number(sum.toFixed(6))
}
