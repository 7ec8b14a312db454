import type { ReactNode } from 'react'
import { StoreRest, useIsResting } from '@/core/store/storeValue'

/** Whether a component stands in a part of the app that is hidden, such as the page of another tab. */
export const useIsHidden = useIsResting

/**
 * A part of the app that can be hidden: it hears no keys then, it shows what changes in the store only when it is
 * seen again, and the windows, questions and menus that it opened hide with it. Hiding the part itself is up to
 * the caller.
 */
export function Hideable({ isHidden, children }: { isHidden: boolean; children: ReactNode }) {
  return <StoreRest isResting={useIsHidden() || isHidden}>{children}</StoreRest>
}
