import styled from '@emotion/styled'
import { memo } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { HelpIcon } from '@/ui/overlays/HelpIcon'
import {
  fontSize,
  fontWeight,
  longWordStyle,
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  visibleColor,
} from '@/ui/theme/styles'
import type { DataContextValue, SortBy } from '../dataContext'
import { type PlacedColumn, useTableContext } from './tableContext'

type Direction = SortBy['direction']

/** What each click on a header leads to, beginning and ending without an order. */
function nextDirection(current: Direction | undefined, descendingFirst = false): Direction | undefined {
  const [first, second] = descendingFirst ? (['desc', 'asc'] as const) : (['asc', 'desc'] as const)
  if (!current) return first
  return current === first ? second : undefined
}

const icons = { asc: 'sort-alpha-down', desc: 'sort-alpha-up' } as const
const sortNames = { asc: 'ascending', desc: 'descending' } as const

interface TableHeaderCellProps extends Pick<DataContextValue, 'sortBy' | 'setSortBy'> {
  column: PlacedColumn
}

/** The title of a column, which sorts by it. */
export const TableHeaderCell = memo(function TableHeaderCell({
  column,
  sortBy,
  setSortBy,
}: TableHeaderCellProps) {
  const table = useTableContext()
  const { accessor, header, headerTooltip, renderHeader: Header, sortDescFirst, isNumber } = column
  if (Header) {
    return (
      <HeaderBox role="columnheader">
        <Header column={column} />
      </HeaderBox>
    )
  }
  const attribute =
    typeof accessor === 'string' && !column.disableSorting && !table.disableSorting && accessor
  const direction = attribute && sortBy?.attribute === attribute ? sortBy.direction : undefined
  const title = <Title title={typeof header === 'string' ? header : undefined}>{header}</Title>

  function handleClick() {
    const next = nextDirection(direction, sortDescFirst)
    if (attribute) setSortBy?.(next && { attribute, direction: next })
  }

  return (
    // a header without a text would be an empty name for its cells
    <HeaderBox
      role={header ? 'columnheader' : 'cell'}
      aria-sort={direction && sortNames[direction]}
      data-number={isNumber ? '' : undefined}
    >
      {attribute && setSortBy ? (
        <SortButton type="button" isSorted={Boolean(direction)} onClick={handleClick}>
          {title}
          <IconGlyph icon={direction ? icons[direction] : 'sort'} />
        </SortButton>
      ) : (
        title
      )}
      {headerTooltip && (
        <HelpIcon message={headerTooltip} title={typeof header === 'string' ? header : undefined} />
      )}
    </HeaderBox>
  )
})

const HeaderBox = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  min-width: 0;
  font-size: ${fontSize(1)};
  font-weight: ${fontWeight('bold')};
  color: ${readableColor('muted')};

  /* the title ends where the numbers do */
  &[data-number],
  &[data-number] > button {
    flex-direction: row-reverse;
  }
`

/** In a narrow column it takes two lines. */
const Title = styled.span`
  display: -webkit-box;
  -webkit-box-orient: vertical;
  -webkit-line-clamp: 2;
  min-width: 0;
  overflow: hidden;
  text-align: start;
  ${longWordStyle}

  [data-number] & {
    text-align: end;
  }
`

const sortedStyle = ({ isSorted, theme }: { isSorted: boolean } & Themed) =>
  isSorted ? `color: ${readableColor('primary')({ theme })};` : ''

const SortButton = styled('button', ownProps())<{ isSorted: boolean }>`
  display: inline-flex;
  align-items: center;
  gap: ${space(1)};
  min-width: 0;
  min-height: 40px;
  border: none;
  border-radius: ${radius('small')};
  background: none;
  color: inherit;
  font: inherit;
  cursor: pointer;
  ${sortedStyle}

  > .icon {
    opacity: ${({ isSorted }) => (isSorted ? 1 : 0.25)};
  }

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
  }

  &:focus-visible > .icon {
    opacity: 1;
  }

  ${hoverMedia} {
    &:hover > .icon {
      opacity: 1;
    }
  }
`
