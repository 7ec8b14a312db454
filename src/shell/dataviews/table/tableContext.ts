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
