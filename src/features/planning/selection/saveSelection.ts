import { createContext, useContext } from 'react'

export const SaveSelectionContext = createContext<(() => Promise<boolean>) | null>(null)

/** Gives what saves the selected workers of the board around this piece, and says whether it did. */
export function useSaveSelection(): () => Promise<boolean> {
  const save = useContext(SaveSelectionContext)
  if (!save) throw new Error('Missing PlanningProvider')
  return save
}
