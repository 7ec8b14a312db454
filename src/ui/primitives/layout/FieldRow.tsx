import styled from '@emotion/styled'
import { Children, type ReactNode } from 'react'
import { mobileMedia, orLargeLetters } from '@/ui/layout/breakpoints'
import { ownProps, space } from '@/ui/theme/styles'

interface FieldRowProps {
  /** Each column's share of the width; equal columns by default, four at most. */
  widths?: readonly number[]
  /** Where one child holds several fields. */
  fieldCount?: number
  children?: ReactNode
}

const mostColumns = 4

/** Form fields side by side; on a phone, or with letters twice as large, they stand below each other. */
export function FieldRow({ widths, fieldCount, children }: FieldRowProps) {
  const count = Math.min(fieldCount ?? Children.toArray(children).length, mostColumns)
  const isWide = widths && widths.length > mostColumns
  return (
    <Fields data-wide={isWide || undefined} widths={widths ?? Array(count).fill(1)}>
      {children}
    </Fields>
  )
}

/** Of a label with an input, in pixels. */
const fieldHeight = 64

/** Leaves room for the ring around what has the focus. */
const clipStyle = 'overflow: clip; overflow-clip-margin: 4px;'

const Fields = styled('div', ownProps())<{ widths: readonly number[] }>`
  flex: 1 1 auto;
  display: grid;
  grid-template-columns: ${({ widths }) => widths.map((width) => `minmax(0, ${width}fr)`).join(' ')};
  gap: ${space(2)};
  /* rows out of sight aren't drawn: with hundreds of them every key press would draw them all again */
  content-visibility: auto;
  contain-intrinsic-block-size: auto ${fieldHeight}px;
  ${clipStyle}

  > * {
    min-width: 0;
    ${clipStyle}
  }

  ${mobileMedia}${orLargeLetters} {
    grid-template-columns: minmax(0, 1fr);
  }
`
