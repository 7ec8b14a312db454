import type { ReactElement } from 'react'
import type { Action } from '../actions/action'

/** An action, a divider, or an element that is shown as it is. */
export type MenuEntry = Action | '-' | ReactElement

/** Leaves out the dividers that divide nothing. */
export function tidyDividers(entries: readonly MenuEntry[]): MenuEntry[] {
  const withoutDoubles = entries.filter(
    (entry, index) => entry !== '-' || (index > 0 && entries[index - 1] !== '-'),
  )
  return withoutDoubles.at(-1) === '-' ? withoutDoubles.slice(0, -1) : withoutDoubles
}
