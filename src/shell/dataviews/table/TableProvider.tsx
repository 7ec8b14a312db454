import { type ReactNode, useId, useMemo } from 'react'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { useSelectionContext } from '@/ui/selection/context'
import type { DataTableOptions, TableColumn } from '../columns'
import { useDataContext } from '../dataContext'
import { buildTableColumns } from './buildTableColumns'
import { TableContext } from './tableContext'

interface TableProviderProps<Row extends object> {
  columns: readonly TableColumn<Row>[]
  /** The room for the columns, in pixels. */
  totalWidth: number
  options: DataTableOptions<Row>
  children?: ReactNode
}

/** Lays out the columns of a table, and hands them to its parts with its options. */
export function TableProvider<Row extends object>({
  columns,
  totalWidth,
  options: given,
  children,
}: TableProviderProps<Row>) {
  const id = useId()
  const hasSelection = useSelectionContext() !== null
  const isQuickSearching = useDataContext()?.isQuickSearching
  const options = useSteadyValue(
    {
      ...given,
      enableSelection: given.enableSelection ?? hasSelection,
      // what a search finds has an order of its own
      enableReordering: given.enableReordering && !isQuickSearching,
    },
    hasSameMembers,
  )
  const context = useMemo(() => {
    const laidOut = buildTableColumns({ columns, totalWidth, options })
    const totalColumnWidth = laidOut.reduce((sum, { widthPx }) => sum + widthPx, 0)
    return {
      ...options,
      id,
      columns: laidOut,
      totalColumnWidth,
      // the widths are fractions, whose sum may miss the whole by a hair
      horizontalScrolling: totalColumnWidth > totalWidth + 1,
    }
  }, [id, columns, totalWidth, options])
  return <TableContext value={context}>{children}</TableContext>
}
