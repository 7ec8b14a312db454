/*
 * Gathers the live column mappings, the fixed values and the source rows for checkMapping, and
 * returns its verdict with the step that hands the finished mapping to setImporter.
 */
import { useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useImport } from '../state/useImport'
import { checkMapping, type MappingReadiness } from './readiness'
import { useColumnMapping } from './useColumnMapping'
import { useColumnMappingResult } from './useColumnMappingResult'

/** What the mapping still lacks, and how it is confirmed; that does nothing until it is ready. */
export function useMappingReadiness(): MappingReadiness & { confirm: () => void } {
  const { templateColumns, sourceRows, setImporter } = useImport()
  const { atoms, readMapping } = useColumnMapping()
  const defaultValues = useAtomValue(atoms.defaultValues)
  const columns = useColumnMappingResult()
  const readiness = useMemo(
    () => checkMapping({ templateColumns, mappings: columns, defaultValues, rows: sourceRows ?? [] }),
    [templateColumns, columns, defaultValues, sourceRows],
  )

  function confirm() {
    // Read at the moment of confirming, whereas the readiness checked below is that of the last
    // render; before the source has been read there is no mapping to store.
    const mapping = readMapping()
    if (mapping && sourceRows && readiness.isReady) setImporter(mapping)
  }
  return { ...readiness, confirm }
}
