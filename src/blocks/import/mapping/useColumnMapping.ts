import { createContext, useContext } from 'react'
import type { ImportMapping } from '../importTypes'
import type { ColumnMappingAtoms } from './mappingAtoms'

interface ColumnMappingContextValue {
  atoms: ColumnMappingAtoms
  /** As it is now; nothing before the source has been read. */
  readMapping: () => ImportMapping | undefined
}

export const ColumnMappingContext = createContext<ColumnMappingContextValue | null>(null)

/** The mapping that is being made. */
export function useColumnMapping(): ColumnMappingContextValue {
  const context = useContext(ColumnMappingContext)
  if (!context) throw new Error('useColumnMapping needs a ColumnMappingProvider')
  return context
}
