import styled from '@emotion/styled'
import {
  defaultRangeExtractor,
  measureElement,
  type Range,
  useVirtualizer,
  type VirtualItem,
  type Virtualizer,
} from '@tanstack/react-virtual'
import {
  type FocusEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { flushSync } from 'react-dom'
import { useLocationValue } from '@/core/router/context'
import { useIsPrinting } from '../layout/printing'
import { whenLaidOut } from '../layout/whenLaidOut'
import { ownProps } from '../theme/styles'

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
  /** Pixels from the top, as the list was left last: who shows it again keeps them. */
  leftAt?: RefObject<number>
}

/** How high the rows of a page were, by its path: who comes back to it finds the same ones at the same place. */
const knownHeights = new Map<string, ReadonlyMap<VirtualItem['key'], number>>()

/** Draws only the rows in view, whatever their heights. */
export function VirtualRows({
  scroller,
  count,
  estimatedHeight = 60,
  gap,
  getKey,
  renderRow,
  leftAt,
}: VirtualRowsProps) {
  // also after the focus has left: only then an input tells that its text is wrong
  const [focusedIndex, setFocusedIndex] = useState<number>()
  const laidOutScroller = useLaidOut(scroller)
  const [page] = useState(useLocationValue(({ pathname }) => pathname))
  const [heights] = useState(() => new Map(knownHeights.get(page)))
  const keptRows = findKeptRows(laidOutScroller, focusedIndex)
  const isPrinting = useIsPrinting()
  const virtualizer = useVirtualizer({
    count,
    gap,
    overscan: 3,
    getScrollElement: () => laidOutScroller,
    initialOffset: leftAt && (() => leftAt.current),
    estimateSize: (index) => heights.get(getKey(index)) ?? estimatedHeight,
    measureElement: measureRow,
    getItemKey: getKey,
    rangeExtractor: (range) => (isPrinting ? listIndexes(count) : withKeptRows(range, keptRows)),
    // a slow phone takes longer to draw what a dragged scrollbar shows: the list would seem to rest between two frames
    isScrollingResetDelay: 500,
    directDomUpdates: true,
    directDomUpdatesMode: 'position',
  })
  useEffect(
    () => () => void knownHeights.set(page, new Map([...heights, ...virtualizer.itemSizeCache])),
    [page, heights, virtualizer],
  )

  useLayoutEffect(() => {
    if (!laidOutScroller || !leftAt) return
    return () => {
      leftAt.current = laidOutScroller.scrollTop
    }
  }, [laidOutScroller, leftAt])

  const isJumping = useIsJumping(virtualizer, estimatedHeight)
  const { range } = virtualizer
  // rows out of view would go again with the next jump: they wait until the list rests
  const isDrawn = ({ index }: VirtualItem) =>
    isPrinting ||
    !isJumping ||
    keptRows.includes(index) ||
    (range && index >= range.startIndex && index <= range.endIndex)

  const handleFocus = ({ target }: FocusEvent) => {
    const index = target.closest<HTMLElement>('[data-index]')?.dataset.index
    setFocusedIndex(index === undefined ? undefined : Number(index))
  }

  return (
    <Space
      ref={virtualizer.containerRef}
      role="presentation"
      onFocus={handleFocus}
      printedGap={isPrinting ? (gap ?? 0) : undefined}
    >
      {virtualizer
        .getVirtualItems()
        .filter(isDrawn)
        .map(({ index, key }) => (
          <div
            key={key}
            // heights that nobody has seen yet would move the rows in view afterwards
            ref={isPrinting ? undefined : virtualizer.measureElement}
            role="presentation"
            data-index={index}
          >
            {renderRow(index)}
          </div>
        ))}
    </Space>
  )
}

/** The element once its size and position are known. */
function useLaidOut(element: HTMLElement | null): HTMLElement | null {
  const [laidOut, setLaidOut] = useState<HTMLElement | null>(null)
  const isMeasured = Boolean(globalThis.ResizeObserver)
  useLayoutEffect(() => {
    // at once, so that no frame goes by without rows
    if (element && isMeasured) return whenLaidOut(element, () => flushSync(() => setLaidOut(element)))
  }, [element, isMeasured])
  return isMeasured && laidOut !== element ? null : element
}

/** A row tells its height when it has been laid out; until then it is as high as it was, or as estimated. */
const measureRow: typeof measureElement = (element, entry, list) => {
  if (entry || !globalThis.ResizeObserver) return measureElement(element, entry, list)
  const index = list.indexFromElement(element)
  return list.itemSizeCache.get(list.options.getItemKey(index)) ?? list.options.estimateSize(index)
}

type Rows = Pick<Virtualizer<HTMLElement, Element>, 'isScrolling' | 'scrollOffset' | 'scrollRect'>

/** Whether the list moves by more than it shows, as when the scrollbar is dragged. */
function useIsJumping({ isScrolling, scrollOffset, scrollRect }: Rows, rowHeight: number): boolean {
  const last = useRef({ offset: 0, isJump: false })
  const offset = scrollOffset ?? 0
  const distance = Math.abs(offset - last.current.offset)
  // rows that turn out higher than estimated shift the list a little, which says nothing
  const isSamePlace = distance < rowHeight
  const isJump = isSamePlace ? last.current.isJump : distance > (scrollRect?.height ?? 0)
  useLayoutEffect(() => {
    last.current = { offset: isSamePlace ? last.current.offset : offset, isJump }
  })
  return isScrolling && isJump
}

/** Inputs whose text is no value yet: it stands nowhere else. */
const wrongText = '[aria-invalid="true"][aria-description]'

/**
 * The focused row and those around it, so that scrolling away doesn't take the focus with it and the Tab key gets
 * past a heading, and rows that hold a text to be corrected.
 */
function findKeptRows(scroller: HTMLElement | null, focused: number | undefined): number[] {
  const wrong = [...(scroller?.querySelectorAll(wrongText) ?? [])].map((input) =>
    Number(input.closest<HTMLElement>('[data-index]')?.dataset.index),
  )
  return focused === undefined
    ? wrong
    : [...wrong, ...[-2, -1, 0, 1, 2].map((distance) => focused + distance)]
}

const listIndexes = (count: number) => Array.from({ length: count }, (_, index) => index)

function withKeptRows(range: Range, kept: readonly number[]): number[] {
  const indexes = new Set([...defaultRangeExtractor(range), ...kept])
  return [...indexes].filter((index) => index >= 0 && index < range.count).sort((a, b) => a - b)
}

const Space = styled('div', ownProps())<{ printedGap?: number }>`
  position: relative;

  > * {
    position: absolute;
    left: 0;
    width: 100%;
  }

  ${({ printedGap }) =>
    printedGap !== undefined &&
    `&& {
      height: auto !important;

      > * {
        position: static;
        margin-bottom: ${printedGap}px;
        break-inside: avoid;
      }
    }`}
`
