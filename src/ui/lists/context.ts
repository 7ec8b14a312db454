import { createContext } from 'react'

/** What a list tells its rows. */
interface ListContextValue {
  enableSelection: boolean
}

export const ListContext = createContext<ListContextValue | null>(null)
