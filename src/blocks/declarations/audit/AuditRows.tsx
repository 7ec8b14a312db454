import styled from '@emotion/styled'
import { type ReactNode, useState } from 'react'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import { space } from '@/ui/theme/styles'

interface AuditRow {
  key: string | number
  render: () => ReactNode
}

/** A long list of cards that scrolls with what stands above it. */
export function AuditRows({ rows }: { rows: readonly AuditRow[] }) {
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  return (
    <Scroller ref={setScroller} role="list" data-wide>
      <VirtualRows
        scroller={scroller}
        count={rows.length}
        estimatedHeight={130}
        getKey={(index) => rows[index]?.key ?? index}
        renderRow={(index) => <Row role="listitem">{rows[index]?.render()}</Row>}
      />
    </Scroller>
  )
}

const Scroller = styled.div`
  flex: 1 1 0;
  /* a keyboard may leave no room: without any, the rows would go, and the window that one has opened */
  min-height: 1px;
  overflow: hidden auto;
`

/** Keeps cards, and what goes with them, readable on a wide screen. */
export const RowWidth = styled.div`
  flex: none;
  max-width: 900px;
`

const Row = styled(RowWidth)`
  padding: ${space(0, 3, 1)};
`
