import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { fontSize, ownProps, space } from '@/ui/theme/styles'

interface ImportCellFrameProps {
  skip?: boolean
  /** Of its field in the form, while that has a problem. */
  invalidPath?: string
  onPointerEnter?: () => void
  onFocus?: () => void
  children: ReactNode
}

/** Holds the editor of a cell, out of reach while its row is left out. */
export const ImportCellFrame = ({ skip = false, invalidPath, ...content }: ImportCellFrameProps) => (
  <Frame skip={skip} inert={skip} data-invalid={invalidPath} {...content} />
)

const Frame = styled('div', ownProps())<{ skip: boolean }>`
  display: flex;
  flex-direction: column;
  contain: layout style;
  ${({ skip }) => skip && 'opacity: 0.4; pointer-events: none; text-decoration: line-through;'}

  /* a tap on the time itself opens the clock: there is no room for both */
  input[type='time']::-webkit-calendar-picker-indicator {
    display: none;
  }
`

/** The switch, the error and the number of a row, in one line. */
export const ImportRowHeaderCell = styled.div`
  display: flex;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  white-space: nowrap;
`
