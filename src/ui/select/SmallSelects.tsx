/*
 * Tells the selects of a subtree through context to be small; without a provider, `small` decides.
 */
import { createContext, type ReactNode, useContext } from 'react'

const SmallSelectsContext = createContext(false)

/** Makes every select inside it small. */
export const SmallSelectsProvider = ({ children }: { children?: ReactNode }) => (
  <SmallSelectsContext value={true}>{children}</SmallSelectsContext>
)

/**
 * Inside a provider even `small={false}` gives true.
 */
export const useIsSmallSelect = (small = false): boolean => useContext(SmallSelectsContext) || small
