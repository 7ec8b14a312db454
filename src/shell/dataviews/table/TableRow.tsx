/*
 * Draws one record as a grid row, with a cell for each column of the table context. The row's key
 * ties it to the selection, whose click handler goes through useRowClick before it reaches the
 * row. Cells of the telling columns get ids made from the table's id and the row's index, from
 * which the open button takes its name and description. Selection, dragging and clickability reach
 * the styles as data attributes.
 */
import styled from '@emotion/styled'
import { type MouseEvent, memo } from 'react'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { useSelectionItem } from '@/ui/selection/useSelectionItem'
import {
  colorAlpha,
  fontSize,
  longWordStyle,
  space,
  surfaceBackground,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'
import type { DraggableProvided } from '../columns'
import { rowGrid } from './rowStyles'
import { TableCell } from './TableCell'
import {
  getRowDetailId,
  getRowNameId,
  listRowDetailIds,
  listTellingColumns,
  useTableContext,
} from './tableContext'
import { useRowClick } from './useRowClick'
import { useRowKey } from './useRowKey'

/**
 * The index starts at 0 and goes into the cell ids as well as aria-rowindex, so it must be unique
 * within the table.
 */
export interface TableRowProps {
  row: object
  odd?: boolean
  index: number
  draggableProvided?: DraggableProvided
  isDragging?: boolean
}

/** One record of a table. */
export const TableRow = memo(function TableRow({
  row,
  odd = false,
  index,
  draggableProvided,
  isDragging = false,
}: TableRowProps) {
  const { id, columns, enableSelection } = useTableContext()
  const { isSelected, pointerEventHandlers } = useSelectionItem(useRowKey()(row), { optional: true })
  // If this is undefined, the row gets no pointer cursor, no mouse handlers and no open button.
  // Otherwise the empty string in data-clickable is enough for the style to match.
  const handleClick = useRowClick(row, pointerEventHandlers.onClick)
  const telling = listTellingColumns(columns)
  const nameId = getRowNameId(id, index)
  return (
    <RowBox
      role="row"
      // the header is the first row
      aria-rowindex={index + 2}
      data-odd={odd || undefined}
      data-highlighted={isSelected || isDragging || undefined}
      data-clickable={handleClick && ''}
      onClick={handleClick}
      onMouseDown={handleClick && keepTextUnselected}
    >
      {columns.map((column) => {
        // Place 0 is the cell that names the row, higher places describe it, and -1 leaves the
        // cell without an id. The search goes by identity, so the telling columns must be the same
        // objects as those in columns.
        const place = telling.indexOf(column)
        return (
          <TableCell
            key={column.key}
            column={column}
            row={row}
            rowIndex={index}
            draggableProvided={draggableProvided}
            id={place > 0 ? getRowDetailId(id, index, place) : place === 0 ? nameId : undefined}
          >
            {place === 0 && handleClick && !enableSelection && (
              <OpenButton
                type="button"
                aria-labelledby={nameId}
                aria-describedby={listRowDetailIds({ id, columns }, index)}
                data-row-control="open"
              />
            )}
          </TableCell>
        )
      })}
    </RowBox>
  )
})

/** A click with shift would select all text up to the last click. */
function keepTextUnselected(event: MouseEvent) {
  // Without shift the default stays, so text in the cells can still be selected by dragging.
  if (event.shiftKey) event.preventDefault()
}

/**
 * The backgrounds weigh the same, so their order decides: a highlighted row keeps its colour under
 * the pointer, and hovering covers the odd shade. The relative position gives the open button a
 * box to fill.
 */
const RowBox = styled.div`
  ${rowGrid}
  position: relative;
  min-height: 55px;
  border-bottom: 1px solid ${colorAlpha('body', 0.08)};
  font-size: ${fontSize(2)};
  color: ${themeColor('body')};

  &[data-odd] {
    background: ${surfaceBackground('TableRowOdd')};
  }

  &[data-clickable] {
    cursor: pointer;
  }

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('body', 0.05)};
    }
  }

  &[data-highlighted] {
    background: ${colorAlpha('primary', 0.12)};
  }

  > [role='cell'] {
    overflow: hidden;
    text-overflow: ellipsis;
    ${longWordStyle}
    font-variant-numeric: tabular-nums;

    > * {
      max-width: 100%;
    }
  }

  > [data-input] {
    padding: ${space(0, 1)};
  }
`

/** The row as a control for the keyboard and screen readers; the pointer goes through it to the cells. */
const OpenButton = styled.button`
  position: absolute;
  inset: 0;
  border: none;
  background: none;
  pointer-events: none;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`
