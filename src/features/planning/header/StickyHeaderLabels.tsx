import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { usePlanning } from '../board/planningContext'
import { planningTransition } from '../board/planningTransition'
import type { HeaderStretch } from './headerLabels'

interface StickyHeaderLabelsProps {
  headers: readonly HeaderStretch[]
  /** In pixels, for letters of the usual size. */
  height: number
  renderLabel: (header: HeaderStretch) => ReactNode
}

/** Each label stays in view while its columns scroll by, and makes room in time for the next. */
export function StickyHeaderLabels({ headers, height, renderLabel }: StickyHeaderLabelsProps) {
  const { columnWidth } = usePlanning().sections.shifts
  return (
    <Line style={{ height: `${height / 16}rem` }}>
      {headers.map((header) => (
        <Stretch key={header.firstColumn} style={{ width: header.columns * columnWidth }}>
          <Label style={{ width: columnWidth }}>{renderLabel(header)}</Label>
        </Stretch>
      ))}
    </Line>
  )
}

const Line = styled.div`
  display: flex;
  flex: none;
`

const Stretch = styled.div`
  flex: none;
  ${planningTransition('width')}
`

/** As wide as a column, so that the last column of the stretch takes it along. */
const Label = styled.div`
  position: sticky;
  left: 0;
  padding-left: 6px;
  white-space: nowrap;
`
