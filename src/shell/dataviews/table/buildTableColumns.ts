/*
 * Turns the page's columns into the list that the table lays out: checkbox and drag handle in
 * front, row actions at the end. Hidden columns drop out, and enum columns without a renderer get
 * EnumCell. The given column objects are copied, not changed.
 */
import { compact } from '@/core/util/lists'
import type { DataTableOptions, TableColumn } from '../columns'
import { EnumCell } from './EnumCell'
import { DragHandleCell, RowActionsCell, SelectAllHeaderCell, SelectRowCell } from './systemCells'
import type { PlacedColumn } from './tableContext'

type SystemColumn = TableColumn & { key: string }

const selectColumn: SystemColumn = {
  key: '::select-checkbox',
  fixedWidth: 40,
  render: SelectRowCell,
  renderHeader: SelectAllHeaderCell,
}

const dragColumn: SystemColumn = { key: '::dragger', fixedWidth: 40, render: DragHandleCell }

/** As wide as its buttons, as far as their number is known. */
function buildActionsColumn<Row>({ actions, maxActions }: DataTableOptions<Row>): SystemColumn {
  // A function may give each row another number of actions, so only maxActions can tell the width:
  // 2 make 27 + 40 * 2 = 107. Without it the column shares the free room like others.
  const count = typeof actions === 'function' ? maxActions : actions?.length
  return {
    key: '~~actions~~',
    fixedWidth: count === undefined ? undefined : 27 + 40 * count,
    render: RowActionsCell,
  }
}

const hasActions = <Row>({ actions }: DataTableOptions<Row>) =>
  typeof actions === 'function' || Boolean(actions?.length)

/**
 * The position is counted before hiding, so hiding one column leaves the keys of the others alone.
 */
function findKey<Row>({ key, accessor, header }: TableColumn<Row, string>, position: number): string {
  if (key !== undefined) return key
  const name = typeof accessor === 'string' ? accessor : typeof header === 'string' ? header : 'column'
  return `${name}/${position}`
}

interface ColumnsInput<Row> {
  columns: readonly TableColumn<Row, string>[]
  options: DataTableOptions<Row>
}

/** The page's columns with those that the table adds. */
export function buildTableColumns<Row extends object>({
  columns,
  options,
}: ColumnsInput<Row>): PlacedColumn<Row>[] {
  const { enableSelection, enableReordering, hideColumns = [] } = options
  // A key goes before the accessor: a column with both is hidden by its key only.
  const isShown = ({ key, accessor }: TableColumn<Row, string>) =>
    !hideColumns.includes(String(key ?? accessor))
  const all = [
    ...compact([enableSelection && selectColumn, enableReordering && dragColumn]).filter(isShown),
    ...columns.flatMap((column, position) =>
      isShown(column) ? { ...column, key: findKey(column, position) } : [],
    ),
    ...(hasActions(options) ? [buildActionsColumn(options)] : []),
  ]
  return all.map((column) => ({ ...column, render: column.render ?? (column.enum && EnumCell) }))
}
