import { useMemo } from 'react'
import type { ImportRow } from '../importTypes'
import { useImport } from '../state/useImport'
import { mapImportRows } from './mapImportRows'

/** The rows as the confirmed mapping makes them; none while there is no mapping. */
export function useMappedImportRows(): { rows: ImportRow[] } {
  const { sourceRows, importer, template } = useImport()
  return useMemo(
    () => ({ rows: sourceRows && importer ? mapImportRows(sourceRows, importer, template.columns) : [] }),
    [sourceRows, importer, template],
  )
}
