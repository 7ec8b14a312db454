import styled from '@emotion/styled'
import { type Breakpoint, breakpointNames, mediaBelow, mediaFrom } from '@/ui/layout/breakpoints'
import {
  backgroundPropStyle,
  type ColorValue,
  ownProps,
  type SpaceProps,
  spaceProp,
  type Themed,
} from '@/ui/theme/styles'

/** A number of equal columns, a CSS column template, or "auto" for none. */
type GridColumns = number | string

type PerBreakpoint<Value> = { [name in Breakpoint]?: Value }

interface GridProps extends Pick<SpaceProps, 'gap' | 'padding'>, PerBreakpoint<GridColumns> {
  columns?: GridColumns
  padded?: boolean
  /** Lets what doesn't fit show, in place of scrolling it. */
  inline?: boolean
}

const columnTemplate = (columns: GridColumns): string => {
  if (columns === 'auto') return 'grid-template-columns: none;'
  return `grid-template-columns: ${typeof columns === 'number' ? `repeat(${columns}, minmax(0, 1fr))` : columns};`
}

/** One media rule for each breakpoint that has a value; wider ones come later and win. */
function perBreakpoint<Value>(values: PerBreakpoint<Value>, toStyle: (value: Value) => string): string {
  return breakpointNames
    .map((name) => {
      const value = values[name]
      if (value === undefined) return ''
      return `${name === 'sm' ? mediaBelow(name) : mediaFrom(name)} { ${toStyle(value)} }`
    })
    .join('\n')
}

export const Grid = styled('div', ownProps())<GridProps>`
  display: grid;
  width: 100%;
  gap: ${spaceProp('gap', 2)};
  padding: ${({ theme, padding, padded }) => spaceProp('padding', padded ? 2 : 0)({ theme, padding })};
  overflow: ${({ inline }) => (inline ? 'visible' : 'auto')};
  ${({ columns = 1 }) => columnTemplate(columns)}
  ${(props) => perBreakpoint(props, columnTemplate)}
`

interface GridCellProps extends Pick<SpaceProps, 'padding'>, PerBreakpoint<number> {
  background?: ColorValue | 'inherit'
  /** The cell's share of the free width in a flex row. */
  size?: number
}

const share = (size: number) => `flex: ${size} ${size} 0;`

/** @public */
export const GridCell = styled('div', ownProps('size'))<GridCellProps & Partial<Themed>>`
  display: block;
  padding: ${spaceProp('padding')};
  ${backgroundPropStyle}
  ${({ size }) => size !== undefined && share(size)}
  ${(props) => perBreakpoint(props, share)}
`
