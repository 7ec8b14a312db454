import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import type { ResolvedImportColumn } from '../importTypes'
import { useImport } from '../state/useImport'
import { useColumnMapping } from './useColumnMapping'

/** The template's columns that no column of the source feeds yet. */
export function useAvailableTemplateColumns(): ResolvedImportColumn[] {
  const { sourceColumns, templateColumns } = useImport()
  const { column } = useColumnMapping().atoms
  // as one text, so that mapping a value leaves the columns at rest
  const takenAtom = useMemo(
    () => atom((get) => (sourceColumns ?? []).map(({ index }) => get(column(index)).mapTo ?? '').join('\n')),
    [sourceColumns, column],
  )
  const taken = useAtomValue(takenAtom)
  return useMemo(() => {
    const names = new Set(taken.split('\n'))
    return templateColumns.filter(({ name }) => !names.has(name))
  }, [templateColumns, taken])
}
