import { createContext, type ReactNode, useContext } from 'react'

const HiddenContext = createContext(false)

/** Whether a component stands in a part of the app that is hidden, such as the page of another tab. */
export const useIsHidden = (): boolean => useContext(HiddenContext)

/**
 * A part of the app that can be hidden: it hears no keys then, and the windows, questions and menus that it
 * opened hide with it. Hiding the part itself is up to the caller.
 */
export function Hideable({ isHidden, children }: { isHidden: boolean; children: ReactNode }) {
  const isOuterHidden = useIsHidden()
  return <HiddenContext value={isOuterHidden || isHidden}>{children}</HiddenContext>
}
