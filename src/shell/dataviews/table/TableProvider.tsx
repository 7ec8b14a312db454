/*
 * Completes the options and columns of a table and shares them, with an id, through the table
 * context. The options are settled first, because selection and reordering decide which columns
 * buildTableColumns adds.
 */
import { type ReactNode, useId, useMemo } from 'react'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { useSelectionContext } from '@/ui/selection/context'
import type { DataTableOptions, TableColumn } from '../columns'
import { useDataContext } from '../dataContext'
import { buildTableColumns } from './buildTableColumns'
import { TableContext } from './tableContext'

interface TableProviderProps<Row extends object> {
  columns: readonly TableColumn<Row>[]
  options: DataTableOptions<Row>
  children?: ReactNode
}

/** Hands the columns of a table to its parts, with its options. */
export function TableProvider<Row extends object>({
  columns,
  options: given,
  children,
}: TableProviderProps<Row>) {
  const id = useId()
  // Only a default: an explicit false in the given options wins, even inside a selection.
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
  // The given columns count by identity, so a caller that passes a new array on each render has
  // them built anew each time.
  const context = useMemo(
    () => ({ ...options, id, columns: buildTableColumns({ columns, options }) }),
    [id, columns, options],
  )
  return <TableContext value={context}>{children}</TableContext>
}
