import styled from '@emotion/styled'
import { defaultRangeExtractor, type Range, useVirtualizer } from '@tanstack/react-virtual'
import { type FocusEvent, type ReactNode, useCallback, useState } from 'react'

interface VirtualRowsProps {
  /** The element that scrolls; no rows before it is there. */
  scroller: HTMLElement | null
  count: number
  /** Pixels, for rows that were not drawn yet. */
  estimatedHeight?: number
  /** Pixels between the rows. */
  gap?: number
  getKey: (index: number) => string | number
  renderRow: (index: number) => ReactNode
}

/** Draws only the rows in view, whatever their heights. */
export function VirtualRows({
  scroller,
  count,
  estimatedHeight = 60,
  gap,
  getKey,
  renderRow,
}: VirtualRowsProps) {
  const [focusedIndex, setFocusedIndex] = useState<number>()
  const virtualizer = useVirtualizer({
    count,
    gap,
    overscan: 3,
    getScrollElement: () => scroller,
    estimateSize: () => estimatedHeight,
    getItemKey: getKey,
    rangeExtractor: useCallback(
      (range: Range) => withNeighbours(defaultRangeExtractor(range), focusedIndex, range.count),
      [focusedIndex],
    ),
    directDomUpdates: true,
    directDomUpdatesMode: 'position',
  })

  const handleFocus = ({ target }: FocusEvent) => {
    const index = target.closest<HTMLElement>('[data-index]')?.dataset.index
    setFocusedIndex(index === undefined ? undefined : Number(index))
  }

  return (
    <Space
      ref={virtualizer.containerRef}
      role="presentation"
      onFocus={handleFocus}
      onBlur={() => setFocusedIndex(undefined)}
    >
      {virtualizer.getVirtualItems().map(({ index, key }) => (
        <Place key={key} ref={virtualizer.measureElement} role="presentation" data-index={index}>
          {renderRow(index)}
        </Place>
      ))}
    </Space>
  )
}

/** Keeps the focused row and those beside it, so that scrolling away doesn't take the focus with it. */
function withNeighbours(indexes: number[], focused: number | undefined, count: number): number[] {
  if (focused === undefined) return indexes
  const kept = [focused - 1, focused, focused + 1].filter((index) => index >= 0 && index < count)
  return [...new Set([...indexes, ...kept])].sort((a, b) => a - b)
}

const Space = styled.div`
  position: relative;
`

const Place = styled.div`
  position: absolute;
  left: 0;
  width: 100%;
`
