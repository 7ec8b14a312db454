import { isEqual } from 'es-toolkit'
import { useStore } from 'jotai'
import { type ReactNode, useLayoutEffect, useMemo, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import type { ImportColumnMapping, ImportMapping } from '../importTypes'
import { useImport } from '../state/useImport'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { autoMapImportColumns } from './autoMapImportColumns'
import { type ColumnMappingAtoms, createMappingAtoms } from './mappingAtoms'
import { takeOverMappings } from './takeOverMappings'
import { ColumnMappingContext } from './useColumnMapping'

interface ColumnMappingProviderProps {
  /** An earlier mapping, for the columns that the source has again; the others are matched by their headers. */
  withImporter?: ImportMapping | null
  children: ReactNode
}

/** Holds the mapping of a source's columns until it is confirmed. */
export function ColumnMappingProvider({ withImporter, children }: ColumnMappingProviderProps) {
  const t = useBundleTranslator('modules.imports.mapping')
  const { connection, sourceRows, updateConnectionSettings } = useImport()
  const [start] = useState(withImporter)
  const value = useMemo(() => ({ atoms: createMappingAtoms(start?.defaultValues) }), [start])
  useOnOpen(() => {
    if (!connection || start?.connectionKey !== connection.key) return
    const { connectionSettings } = start
    if (!isEqual(connectionSettings, connection.settings)) void updateConnectionSettings(connectionSettings)
  })
  useAutoMapping(value.atoms, start?.columns)

  return (
    <ColumnMappingContext value={value}>
      {sourceRows ? children : <BlockLoader message={t('auto-mapping')} />}
    </ColumnMappingContext>
  )
}

/** Matches the columns whenever the source has been read, before anything of them shows. */
function useAutoMapping(
  { column }: ColumnMappingAtoms,
  earlier: readonly ImportColumnMapping[] = noMappings,
): void {
  const { sourceColumns } = useImport()
  const store = useStore()
  // a sync that brings other records to choose from leaves what the user has mapped
  const targetColumns = useSteadyValue(
    useImportTemplateColumns().map(({ name, label, expectedHeaders }) => ({ name, label, expectedHeaders })),
  )
  useLayoutEffect(() => {
    if (!sourceColumns) return
    const isOffered = ({ mapTo }: ImportColumnMapping) =>
      !mapTo || targetColumns.some(({ name }) => name === mapTo)
    const known = takeOverMappings(sourceColumns, earlier.filter(isOffered))
    for (const mapping of known) {
      // later on it is the user's
      if (!store.get(column(mapping.index)).label) store.set(column(mapping.index), mapping)
    }
    const proposals = autoMapImportColumns({
      sourceColumns: sourceColumns.filter(({ index }) => !known.some((mapping) => mapping.index === index)),
      targetColumns: targetColumns.filter(({ name }) => !known.some(({ mapTo }) => mapTo === name)),
    })
    for (const proposal of proposals) {
      const mapping = column(proposal.index)
      // the values that were mapped to the same column stay
      if (proposal.mapTo && proposal.mapTo !== store.get(mapping).mapTo) store.set(mapping, proposal)
    }
  }, [earlier, sourceColumns, targetColumns, store, column])
}

const noMappings: readonly ImportColumnMapping[] = []
