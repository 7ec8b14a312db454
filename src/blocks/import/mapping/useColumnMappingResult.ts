/*
 * Joins the separate atoms of the source columns into one derived list, so its readers get a new
 * list when any column's mapping changes.
 */
import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import type { ImportColumnMapping } from '../importTypes'
import { useImport } from '../state/useImport'
import { useColumnMapping } from './useColumnMapping'

/** What becomes of every column of the source, in their order. */
export function useColumnMappingResult(): ImportColumnMapping[] {
  const { sourceColumns } = useImport()
  const { column } = useColumnMapping().atoms
  // Kept between renders, as useAtomValue would otherwise subscribe to a new atom each time.
  const resultAtom = useMemo(
    () => atom((get) => (sourceColumns ?? []).map(({ index, label }) => ({ ...get(column(index)), label }))),
    [sourceColumns, column],
  )
  return useAtomValue(resultAtom)
}
