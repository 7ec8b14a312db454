import styled from '@emotion/styled'
import { growsOnPaper } from '@/ui/layout/printing'
import { ownProps, space } from '@/ui/theme/styles'
import type { DataTableOptions, TableColumn } from '../columns'
import { useDataContext } from '../dataContext'
import { TablePageInfo } from './TablePageInfo'
import { TablePanes } from './TablePanes'
import { TableProvider } from './TableProvider'

interface DataTableProps<Row extends object> extends DataTableOptions<Row> {
  /** Keep the list the same between renders: its cells are made anew with it. */
  columns: readonly TableColumn<Row>[]
}

/** The records around it as a table. */
export function DataTable<Row extends object>({ columns, hideLoader, ...options }: DataTableProps<Row>) {
  const { isFetching, isLoading, isPaginated } = useDataContext() ?? {}
  const isBusy = !hideLoader && Boolean(isFetching || isLoading)
  return (
    <TableProvider columns={columns} options={options}>
      <Frame isInline={options.inline}>
        <TablePanes isBusy={isBusy} />
        {(options.showPageInfo || isPaginated) && (
          <TableFooterBar>
            <TablePageInfo />
          </TableFooterBar>
        )}
      </Frame>
    </TableProvider>
  )
}

const Frame = styled('div', ownProps())<{ isInline?: boolean }>`
  position: relative;
  flex: ${({ isInline }) => (isInline ? 'none' : '1 1 auto')};
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  ${({ isInline }) => isInline && growsOnPaper}
`

/** Under the rows. */
const TableFooterBar = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2)};
`
