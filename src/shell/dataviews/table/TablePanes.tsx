import styled from '@emotion/styled'
import { useState } from 'react'
import { readLetterScale } from '@/ui/layout/letterScale'
import { growsOnPaper, heightOnScreen } from '@/ui/layout/printing'
import { useElementWidth } from '@/ui/layout/useElementWidth'
import { handleRowKeys } from '@/ui/lists/rowKeys'
import { ownProps, themeColor } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { useDataContext } from '../dataContext'
import { useTopOfNewPage } from '../useTopOfNewPage'
import { computeColumnWidths } from './columnWidths'
import { rowGrid } from './rowStyles'
import { TableBody } from './TableBody'
import { TableHeaderCell } from './TableHeaderCell'
import { TableTotalsRow } from './TableTotals'
import { useTableContext } from './tableContext'
import { useSyncedScroll } from './useSyncedScroll'

/** The width that the columns share before the table is measured, in pixels. */
const assumedWidth = 500

/** Where the columns together are narrower than the table, they stretch. */
const toTrack = (width: number) => `minmax(${width}px, ${width}fr)`

/** The header, the rows and the totals; sideways they scroll as one. */
export function TablePanes({ isBusy }: { isBusy: boolean }) {
  const { columns, inline = false, showTotals } = useTableContext()
  const { sortedRecords: rows = [], sortBy, setSortBy } = useDataContext() ?? {}
  const [header, setHeader] = useState<HTMLElement | null>(null)
  const [body, setBody] = useState<HTMLElement | null>(null)
  const [totals, setTotals] = useState<HTMLElement | null>(null)
  useSyncedScroll(body, { horizontal: [header, totals] })
  useTopOfNewPage(body, header)

  const width = useElementWidth(body)
  const isMeasuring = width === undefined && !inline
  const room = width ?? assumedWidth
  const [letterScale] = useState(readLetterScale)
  const widths = computeColumnWidths(columns, room / letterScale).map((each) => each * letterScale)
  const neededRoom = widths.reduce((sum, each) => sum + each, 0)
  const sizes = {
    '--table-columns': widths.map(toTrack).join(' '),
    // the widths are fractions, whose sum may miss the whole by a hair
    '--table-width': neededRoom > room + 1 ? `${neededRoom}px` : '100%',
    '--table-view-width': `${room}px`,
  }
  return (
    <>
      {(isMeasuring || isBusy) && <ProgressBar positionAbsolute />}
      <Panes
        isInline={inline}
        role="table"
        aria-rowcount={rows.length + (showTotals ? 2 : 1)}
        style={{ ...sizes, opacity: isMeasuring ? 0 : undefined }}
      >
        <FollowingPane ref={setHeader} role="rowgroup" isInline={inline}>
          <FollowingSheet role="presentation">
            <HeaderRow role="row" aria-rowindex={1}>
              {columns.map((column) => (
                <TableHeaderCell key={column.key} column={column} sortBy={sortBy} setSortBy={setSortBy} />
              ))}
            </HeaderRow>
          </FollowingSheet>
        </FollowingPane>
        <BodyPane ref={setBody} role="rowgroup" isInline={inline} onKeyDown={handleRowKeys}>
          <Sheet role="presentation">
            {/* rows drawn before the columns have their widths would be drawn twice */}
            <TableBody scroller={isMeasuring ? null : body} />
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
    </>
  )
}

const Panes = styled('div', ownProps())<{ isInline: boolean }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  ${({ isInline }) => isInline && growsOnPaper}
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
  ${({ isInline }) => !isInline && `max-height: ${heightOnScreen('100vh')};`}
  ${gutter}
`
