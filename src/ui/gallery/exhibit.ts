import type { ComponentType } from 'react'

/** One component in its states. Each file in `exhibits` exports a list of these as `exhibits`. */
export interface Exhibit {
  /** Also its address: `/gallery.html#<name>` shows it alone. */
  name: string
  Component: ComponentType
  /** Too large to stand among the others: it only shows at its own address. */
  isLarge?: boolean
}
