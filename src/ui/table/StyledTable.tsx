/*
 * Styles a plain table in two layers: fixed rules for the table, its head, foot and odd rows, and
 * a block of CSS built from the props. Cells get their look from the element they are, and from
 * class names such as `centered` or `truncate` that the writer of the rows puts on them.
 */
import styled from '@emotion/styled'
import { mediaBelow } from '../layout/breakpoints'
import {
  borderLine,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  surfaceBackground,
  type Themed,
} from '../theme/styles'

interface StyledTableProps {
  /** Without background and corner radius. */
  transparent?: boolean
  /** As wide as its surroundings; otherwise as its content. */
  fluid?: boolean
  /** Cells as high as their content. */
  compact?: boolean
  /**
   * For all cells; the class `nowrap` does it for a single one.
   */
  noWrap?: boolean
  /** Shades every other column. */
  checkered?: boolean
  /**
   * Draws lines around each cell; the `border-` classes draw a single side.
   */
  bordered?: boolean
}

/**
 * Returns finished text, so the theme helpers are called here with the theme: a function left
 * inside this plain template would end up in the CSS as its source. In a table cell `height` works
 * as a minimum, so 3rem still lets taller content grow.
 */
const options = ({
  transparent,
  fluid,
  compact,
  noWrap,
  checkered,
  bordered,
  theme,
}: StyledTableProps & Themed) => `
  width: ${fluid ? '100%' : 'auto'};
  ${transparent ? '' : `background: ${surfaceBackground()({ theme })}; border-radius: ${radius()({ theme })};`}

  td, th {
    height: ${compact ? 'auto' : '3rem'};
    ${noWrap ? 'white-space: nowrap;' : ''}
    ${bordered ? `border: ${borderLine({ theme })};` : ''}
  }

  ${checkered ? `td:nth-of-type(odd), th:nth-of-type(odd) { background: ${surfaceBackground('TableRowOdd')({ theme })}; }` : ''}
`

/** The look of tables whose rows are written by hand. */
export const StyledTable = styled('table', ownProps())<StyledTableProps>`
  overflow: hidden;
  border-collapse: collapse;
  font-size: ${fontSize(1)};
  ${options}

  td,
  th {
    padding: ${space(2, 3)};
    text-align: left;

    ${mediaBelow('sm')} {
      padding: ${space(2, 1)};
    }
  }

  thead th,
  tfoot th {
    color: ${readableColor('secondary')};
  }

  tbody tr:nth-of-type(odd),
  tfoot tr:nth-of-type(odd) {
    background: ${surfaceBackground('TableRowOdd')};
  }

  .centered {
    text-align: center;
  }

  .text-right {
    text-align: right;
  }

  .border-left {
    border-left: ${borderLine};
  }

  .border-right {
    border-right: ${borderLine};
  }

  .border-top {
    border-top: ${borderLine};
  }

  .border-bottom {
    border-bottom: ${borderLine};
  }

  .truncate {
    overflow: hidden;
    text-overflow: ellipsis;
    white-space: nowrap;
  }

  .muted {
    color: ${readableColor('muted')};
  }

  .input {
    padding: ${space(1)};
  }

  .nowrap {
    white-space: nowrap;
  }

  tr.groupHeader {
    border-bottom: ${borderLine};
    color: ${readableColor('secondary')};

    > td,
    > th {
      height: 2rem;
      padding-top: 3em;
    }
  }
`
