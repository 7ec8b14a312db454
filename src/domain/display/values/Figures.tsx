import type { ReactNode } from 'react'

const alignedDigits = { fontVariantNumeric: 'tabular-nums', whiteSpace: 'nowrap' } as const

/** A value on one line with digits of one width, so that those below each other line up. */
export const Figures = ({ children }: { children: ReactNode }) => (
  <span style={alignedDigits}>{children}</span>
)
