import { createContext, useContext } from 'react'
import type { DataTableOptions, TableColumn } from '../columns'

/** A column of which the place is known. */
export type PlacedColumn<Row = object> = TableColumn<Row, string> & { key: string }

export interface TableContextValue<Row = object> extends DataTableOptions<Row> {
  /** Begins the ids of the table's elements. */
  id: string
  columns: readonly PlacedColumn<Row>[]
  enableSelection: boolean
}

export const TableContext = createContext<TableContextValue<never> | null>(null)

/** The table around a cell, with rows of the type that the caller knows them to have. */
export function useTableContext<Row = object>(): TableContextValue<Row> {
  const table = useContext(TableContext)
  if (!table) throw new Error('useTableContext needs a TableProvider')
  return table as TableContextValue<Row>
}

/** The id of the element that names a row to a screen reader. */
export const getRowNameId = (tableId: string, rowIndex: number): string => `${tableId}row${rowIndex}`

/** The cells that tell a row: the first one names it, the others tell it from rows of the same name. */
export const listTellingColumns = <Column extends { key: string }>(columns: readonly Column[]): Column[] =>
  columns.filter(({ key }) => !key.startsWith('::')).slice(0, 4)

export const getRowDetailId = (tableId: string, rowIndex: number, place: number): string =>
  `${getRowNameId(tableId, rowIndex)}-${place}`

/** The ids of the cells that come on top of the name. */
export const listRowDetailIds = (
  { id, columns }: Pick<TableContextValue, 'id' | 'columns'>,
  rowIndex: number,
): string =>
  listTellingColumns(columns)
    .slice(1)
    .map((_, index) => getRowDetailId(id, rowIndex, index + 1))
    .join(' ')
