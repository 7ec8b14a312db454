import { createContext } from 'react'

/** What a list tells its cards. */
export interface CardListContextValue {
  enableSelection: boolean
  /** Each card stands in an item of the list, with what else belongs to it. */
  isInItem?: boolean
  /** How the cards show that they are selected; by default as the selection's mode asks. */
  selectionAs?: 'checkbox' | 'radio'
}

export const CardListContext = createContext<CardListContextValue | null>(null)
