import { useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useImport } from '../state/useImport'
import { checkMapping, type MappingReadiness } from './readiness'
import { useColumnMapping } from './useColumnMapping'
import { useColumnMappingResult } from './useColumnMappingResult'

/** What the mapping still lacks, and how it is confirmed; that does nothing until it is ready. */
export function useMappingReadiness(): MappingReadiness & { confirm: () => void } {
  const { template, templateColumns, connection, sourceRows, setImporter } = useImport()
  const defaultValues = useAtomValue(useColumnMapping().atoms.defaultValues)
  const columns = useColumnMappingResult()
  const readiness = useMemo(
    () => checkMapping({ templateColumns, mappings: columns, defaultValues, rows: sourceRows ?? [] }),
    [templateColumns, columns, defaultValues, sourceRows],
  )

  function confirm() {
    if (!connection || !sourceRows || !readiness.isReady) return
    setImporter({
      templateKey: template.key,
      connectionKey: connection.key,
      connectionSettings: connection.settings,
      defaultValues,
      columns,
    })
  }
  return { ...readiness, confirm }
}
