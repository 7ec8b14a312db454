import styled from '@emotion/styled'
import { type RefObject, useCallback, useState } from 'react'
import { handleRowKeys } from '@/ui/lists/rowKeys'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { useDataContext } from '../dataContext'
import { useTopOfNewPage } from '../useTopOfNewPage'
import { rowGrid } from './rowStyles'
import { TableBody } from './TableBody'
import { TableHeaderCell } from './TableHeaderCell'
import { TableTotalsRow } from './TableTotals'
import { type LaidOutColumn, useTableContext } from './tableContext'
import { useSyncedScroll } from './useSyncedScroll'

interface TablePanesProps {
  /** Gets the element whose width the columns share. */
  measured: RefObject<HTMLElement | null>
  isHidden: boolean
}

/** Where the columns together are narrower than the table, they stretch. */
const toTrack = ({ widthPx }: LaidOutColumn) => `minmax(${widthPx}px, ${widthPx}fr)`

/** The header, the rows and the totals; sideways they scroll as one. */
export function TablePanes({ measured, isHidden }: TablePanesProps) {
  const { columns, horizontalScrolling, totalColumnWidth, inline = false, showTotals } = useTableContext()
  const rows = useDataContext()?.sortedRecords ?? []
  const [header, setHeader] = useState<HTMLElement | null>(null)
  const [body, setBody] = useState<HTMLElement | null>(null)
  const [totals, setTotals] = useState<HTMLElement | null>(null)
  useSyncedScroll(body, { horizontal: [header, totals] })
  // the keyboard can reach a header that is out of view
  useSyncedScroll(header, { horizontal: [body] })
  useTopOfNewPage(body, header)

  const attachBody = useCallback(
    (element: HTMLElement | null) => {
      measured.current = element
      setBody(element)
    },
    [measured],
  )
  const sizes = {
    '--table-columns': columns.map(toTrack).join(' '),
    '--table-width': horizontalScrolling ? `${totalColumnWidth}px` : '100%',
  }
  return (
    <Panes
      role="table"
      aria-rowcount={rows.length + (showTotals ? 2 : 1)}
      style={{ ...sizes, opacity: isHidden ? 0 : undefined }}
    >
      <FollowingPane ref={setHeader} role="rowgroup" isInline={inline}>
        <FollowingSheet role="presentation">
          <HeaderRow role="row" aria-rowindex={1}>
            {columns.map((column) => (
              <TableHeaderCell key={column.key} column={column} />
            ))}
          </HeaderRow>
        </FollowingSheet>
      </FollowingPane>
      <BodyPane ref={attachBody} role="rowgroup" isInline={inline} onKeyDown={handleRowKeys}>
        <Sheet role="presentation">
          {/* rows drawn before the columns have their widths would be drawn twice */}
          <TableBody scroller={isHidden ? null : body} />
        </Sheet>
      </BodyPane>
      {showTotals && (
        <TotalsPane ref={setTotals} role="rowgroup" isInline={inline}>
          <FollowingSheet role="presentation">
            <TableTotalsRow rows={rows} />
          </FollowingSheet>
        </TotalsPane>
      )}
    </Panes>
  )
}

const Panes = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`

const Sheet = styled.div`
  width: var(--table-width);
`

/** Some more room to scroll: browsers count the gutter of a pane without scrollbar as part of its view. */
const FollowingSheet = styled(Sheet)`
  box-sizing: content-box;
  padding-right: 40px;
`

/** As much room as the rows have beside their scrollbar. */
const gutter = ({ isInline }: { isInline: boolean }) => (isInline ? '' : 'scrollbar-gutter: stable;')

const FollowingPane = styled('div', ownProps())<{ isInline: boolean }>`
  flex: none;
  overflow: hidden;
  ${gutter}
`

const TotalsPane = styled(FollowingPane)`
  border-top: 2px solid ${themeColor('border')};
`

const HeaderRow = styled.div`
  ${rowGrid}
  min-height: 40px;
`

const BodyPane = styled('div', ownProps())<{ isInline: boolean }>`
  flex: 1 1 auto;
  min-height: 0;
  overflow: ${({ isInline }) => (isInline ? 'auto hidden' : 'auto')};
  overscroll-behavior-x: contain;
  border-top: 1px solid ${themeColor('border')};
  /* a table that nothing holds in would draw all its rows */
  ${({ isInline }) => !isInline && 'max-height: 100vh;'}
  ${gutter}
`
