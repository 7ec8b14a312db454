import type { ReactNode } from 'react'

const takeFocus = (message: HTMLElement | null) => message?.focus({ preventScroll: true })

/** Thanks that take the place of a page: the button that was pressed has gone with it, so they are read next. */
export const ReadNext = ({ children }: { children: ReactNode }) => (
  <div ref={takeFocus} tabIndex={-1} style={{ outline: 'none' }}>
    {children}
  </div>
)
