import styled from '@emotion/styled'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import { space } from '@/ui/theme/styles'
import { useDataContext } from '../dataContext'
import { NoRecords } from '../NoRecords'
import { DraggableRow, ReorderArea } from './ReorderArea'
import { TableRow } from './TableRow'
import { useTableContext } from './tableContext'
import { useRowKey } from './useRowKey'

/** The least height of a row, in pixels. */
const rowHeight = 55

const noRows: readonly object[] = []

/** The rows of the records around the table: all of them, or those in view. */
export function TableBody({ scroller }: { scroller: HTMLElement | null }) {
  const { inline, enableReordering, emptyMessage } = useTableContext()
  const { sortedRecords: rows = noRows, isLoading } = useDataContext() ?? {}
  const getKey = useRowKey()
  const Row = enableReordering ? DraggableRow : TableRow

  if (!rows.length) {
    if (isLoading) return null
    return (
      <EmptyRow role="row">
        <NoRecords role="cell" message={emptyMessage} minHeight={150} />
      </EmptyRow>
    )
  }
  const keyAt = (index: number) => getKey(rows[index] ?? {})
  const renderRow = (index: number) => (
    <Row key={keyAt(index)} row={rows[index] ?? {}} index={index} odd={index % 2 === 1} />
  )
  const content = inline ? (
    rows.map((_, index) => renderRow(index))
  ) : (
    <VirtualRows
      scroller={scroller}
      count={rows.length}
      estimatedHeight={rowHeight}
      getKey={keyAt}
      renderRow={renderRow}
    />
  )
  return enableReordering ? <ReorderArea rows={rows}>{content}</ReorderArea> : content
}

/** In view as a whole, also beneath columns that are wider than the table. */
const EmptyRow = styled.div`
  position: sticky;
  left: 0;
  width: var(--table-view-width);
  padding: ${space(2)};
`
