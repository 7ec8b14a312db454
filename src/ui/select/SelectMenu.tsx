import styled from '@emotion/styled'
import { observeElementRect, useVirtualizer, type Virtualizer } from '@tanstack/react-virtual'
import { useAtomValue } from 'jotai'
import { type SyntheticEvent, useEffectEvent, useLayoutEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { safeAreaAtom } from '@/core/layout/layoutState'
import { compact } from '@/core/util/lists'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { IconGlyph } from '../icons/IconGlyph'
import { readLetterScale } from '../layout/letterScale'
import { borderLine, fontSize, ownProps, radius, readableColor, space, themeColor } from '../theme/styles'
import type { MenuRows } from './menuRows'
import { OptionRow } from './OptionRow'
import type { SelectOption } from './option'
import type { SelectProps } from './selectProps'

interface SelectMenuProps extends MenuRows, Pick<SelectProps, 'noMatchMessage'> {
  id: string
  /** The row that the arrow keys have come to. */
  markedIndex: number | null
  searchText: string
  isChosen: (value: unknown) => boolean
  onChoose: (option: SelectOption) => void
  multiple: boolean
  isSmall: boolean
  markdown?: boolean
  'aria-label'?: string
  'aria-labelledby'?: string
}

export const getRowId = (menuId: string, index: number): string => `${menuId}-${index}`

function getRowHeight({ meta = [], stacksMeta }: Partial<SelectOption> = {}): number {
  const factCount = compact(meta).length
  return factCount ? 46 + 18 * (stacksMeta ? factCount : 1) : 42
}

/** The choices of a select; the select's own field has the focus and works the keys. */
export function SelectMenu({ id, rows, markedIndex, isSmall, markdown, ...props }: SelectMenuProps) {
  const { searchText, isChosen, onChoose, multiple } = props
  const t = useBundleTranslator('components.gui.select.menu')
  const { top, bottom } = useAtomValue(safeAreaAtom)
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  const [letterScale] = useState(readLetterScale)
  const virtualizer = useVirtualizer({
    count: rows.length,
    overscan: 6,
    getScrollElement: () => scroller,
    estimateSize: (index) => letterScale * getRowHeight(rows[index]),
    // rows show at once, before the menu has its place
    observeElementRect: (instance, report) =>
      observeElementRect(instance, ({ width, height }) => report({ width, height: height || firstHeight })),
  })
  useScrolledRow(virtualizer, scroller, props.enterIndex, markedIndex, searchText)

  return (
    <Box coveredHeight={Math.max(top, bottom)} ref={setScroller} onMouseDown={keepFocus}>
      <HiddenText role="status">{searchText && t('x-options', { count: rows.length })}</HiddenText>
      {!rows.length && (
        <Nothing isSmall={isSmall}>
          <IconGlyph icon="inbox" />
          {props.noMatchMessage ?? t('no-options-found')}
        </Nothing>
      )}
      <Rows
        id={id}
        role="listbox"
        aria-multiselectable={multiple || undefined}
        aria-label={props['aria-label']}
        aria-labelledby={props['aria-labelledby']}
        style={{ height: virtualizer.getTotalSize() }}
      >
        {virtualizer.getVirtualItems().map(({ index, start, size }) => {
          const option = rows[index]
          if (!option) return null
          return (
            <OptionRow
              key={option.key ?? index}
              id={getRowId(id, index)}
              aria-posinset={index + 1}
              aria-setsize={rows.length}
              option={option}
              isSelected={isChosen(option.value)}
              isMarked={index === markedIndex}
              isSmall={isSmall}
              markdown={markdown}
              onClick={() => onChoose(option)}
              style={{ position: 'absolute', top: start, left: 0, right: 0, height: size }}
            />
          )
        })}
      </Rows>
    </Box>
  )
}

const keepFocus = (event: SyntheticEvent) => event.preventDefault()

/** Brings a row into view when the menu opens, the arrows move on, or another text is searched for. */
function useScrolledRow(
  virtualizer: Pick<Virtualizer<HTMLElement, Element>, 'scrollToIndex' | 'scrollOffset'>,
  scroller: HTMLElement | null,
  enterIndex: number,
  markedIndex: number | null,
  searchText: string,
) {
  // a row that leaves the list because it was chosen must not move the others
  const scroll = useEffectEvent((marked: number | null) => {
    // looking where that is would lay out the page at every letter
    if (marked === null && !enterIndex && !virtualizer.scrollOffset) return
    if (marked === null) virtualizer.scrollToIndex(enterIndex, { align: 'center' })
    else virtualizer.scrollToIndex(marked)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text brings other rows
  useLayoutEffect(() => {
    if (scroller) scroll(markedIndex)
  }, [scroller, markedIndex, searchText])
}

/** Pixels, until the room is known. */
const firstHeight = 400

const edge = 20

const Box = styled('div', ownProps())<{ coveredHeight: number }>`
  box-sizing: border-box;
  width: max(12.5rem, var(--anchor-width, 12.5rem));
  max-width: 100%;
  min-height: 45px;
  max-height: max(100px, calc(var(--available-height, ${firstHeight + 12}px) - ${({ coveredHeight }) => coveredHeight + edge - 8}px));
  overflow: hidden auto;
  overscroll-behavior: contain;
  border: ${borderLine};
  border-radius: ${radius()};
  box-shadow: 0 4px 20px rgb(0 0 0 / 20%);
  background: ${themeColor('windowBackground')};
  color: ${themeColor('body')};
  user-select: none;
`

const Rows = styled.div`
  position: relative;
`

const Nothing = styled('div', ownProps())<{ isSmall: boolean }>`
  display: flex;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  min-height: 43px;
  padding: ${space(0, 2)};
  color: ${readableColor('muted')};
  font-size: ${({ isSmall, theme }) => fontSize(isSmall ? 1 : 2)({ theme })};
`
