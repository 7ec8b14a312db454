import { createContext, useContext } from 'react'

interface PanelsLayout {
  isCollapsed: boolean
  setIsCollapsed: (isCollapsed: boolean) => void
}

export const PanelsLayoutContext = createContext<PanelsLayout | null>(null)

/** The column of panels beside a board, to fold it in and out; null where there is none. */
export const usePanelsLayout = (): PanelsLayout | null => useContext(PanelsLayoutContext)
