import type { ReactElement, ReactNode } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import type { FieldPath } from '@/core/util/fieldPath'
import type { Action } from '@/ui/actions/action'
import type { SelectionKey } from '@/ui/selection/selectionRules'

/** For the handle of a row that can be moved. */
export interface DraggableProvided {
  handleRef: (element: Element | null) => void
  /** Moves the row by so many places, for the keyboard. */
  moveBy: (step: number) => void
}

export interface ColumnSettings {
  /** Tells the column from the others; follows from the accessor and its place when absent. */
  key?: string
  header?: ReactNode
  /** Behind an icon next to the header; a text is read as markdown. */
  headerTooltip?: string | ReactElement
  /** Share of the free width; 1 when absent. */
  width?: number
  /** Pixels; 120 when absent. */
  minWidth?: number
  /** Pixels, in place of a share. */
  fixedWidth?: number
  disableSorting?: boolean
  sortDescFirst?: boolean
  /** The cells hold inputs, which bring their own padding. */
  inputCell?: boolean
  /** The values stand at the right, where their digits line up. */
  isNumber?: boolean
  /** What the values are keys of; the cells show their icons and titles. */
  enum?: EnumDefinition
  /** Only the icons of those values. */
  compact?: boolean
}

export interface TableCellProps<Row> {
  row: Row
  column: ColumnSettings
  /** -1 in the row of totals. */
  rowIndex: number
  value: unknown
  draggableProvided?: DraggableProvided
}

/** A column of a table, as the page describes it. */
export interface TableColumn<Row = object, Path = FieldPath<Row>> extends ColumnSettings {
  /** Dotted path into the row, or what the row gives. */
  accessor?: Path | ((row: Row) => unknown)
  /** Draws the whole header cell. */
  renderHeader?: (props: { column: ColumnSettings }) => ReactNode
  /** Draws the cell; also the total, when that is a sum. */
  render?: (props: TableCellProps<Row>) => ReactNode
  /** True adds up the column's values. */
  totals?: boolean | ((rows: readonly Row[]) => ReactNode)
}

export type RowActions<Row = object> = readonly Action[] | ((row: Row) => readonly Action[])

/** What tables and card lists of records have in common. */
export interface RecordListOptions<Row = object> {
  /** As high as its rows, which are all drawn; only a data view of very many rows scrolls itself. */
  inline?: boolean
  enableReordering?: boolean
  /** Gets the keys of all rows in their new order. */
  onReordered?: (keys: SelectionKey[]) => void
  getRowKey?: (row: Row) => SelectionKey
  /** On each row. */
  actions?: RowActions<Row>
  emptyMessage?: ReactNode
}

export interface DataTableOptions<Row = object> extends RecordListOptions<Row> {
  /** By default where there is a selection around the table. */
  enableSelection?: boolean
  /** A click on a row; a text that it gives is the path to open. */
  onSelectRow?: (row: Row) => unknown
  /** Keys or accessors of columns that are left out. */
  hideColumns?: readonly string[]
  /** Room for this many actions a row, where they follow from the row. */
  maxActions?: number
  showTotals?: boolean
  /** By default for records that come in pages. */
  showPageInfo?: boolean
  hideLoader?: boolean
  disableSorting?: boolean
}
