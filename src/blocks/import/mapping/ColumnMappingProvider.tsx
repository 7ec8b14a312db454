/*
 * Keeps one atom per source column with what that column is mapped to, and gives the whole as an
 * ImportMapping when asked. An earlier mapping fills the atoms first, header columns included;
 * columns that it doesn't settle are matched by their headers and cells. Matching runs again
 * whenever the source or the template's columns change, so its writes must spare what is already
 * mapped. The children show once the rows of the source are there.
 */
import { differenceBy, isEqual, omit } from 'es-toolkit'
import { useStore } from 'jotai'
import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useMemo, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import type { ImportColumnMapping, ImportMapping, ImportSourceColumn } from '../importTypes'
import { useImport } from '../state/useImport'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { autoMapImportColumns } from './autoMapImportColumns'
import { canTakeValues } from './canTakeValues'
import { distinctSourceValues } from './distinctSourceValues'
import { leaveFormerChoices } from './leaveFormerChoices'
import { tellsWhen } from './mapImportRows'
import { type ColumnMappingAtoms, createMappingAtoms } from './mappingAtoms'
import {
  findNamesWithoutColumn,
  leaveOtherMeanings,
  takeOverHeaderColumns,
  takeOverMappings,
} from './takeOverMappings'
import { ColumnMappingContext } from './useColumnMapping'

interface ColumnMappingProviderProps {
  /** An earlier mapping, for the columns that the source has again; the others are matched by their headers. */
  withImporter?: ImportMapping | null
  /** Gives what has been mapped so far. */
  mappingReader?: Ref<() => ImportMapping | undefined>
  children: ReactNode
}

/** Holds the mapping of a source's columns until it is confirmed. */
export function ColumnMappingProvider({ withImporter, mappingReader, children }: ColumnMappingProviderProps) {
  const t = useBundleTranslator('modules.imports.mapping')
  const { template, templateColumns, connection, sourceColumns, sourceRows, updateConnectionSettings } =
    useImport()
  const store = useStore()
  // Taken at the first render only: a later `withImporter` has no effect. The atoms are made from
  // this value, so a new one would make new atoms and lose what has been mapped.
  const [start] = useState(() => withImporter && leaveFormerChoices(withImporter, templateColumns))
  const atoms = useMemo(() => createMappingAtoms(start?.defaultValues), [start])
  const value = useMemo(() => {
    // An atom without a label was never written. Its column is given as unmatched, with
    // `autoMappedBy`, so that `isSettled` lets a later import try it again. Otherwise the label is
    // the one that the source has now.
    const readColumn = ({ index, label }: ImportSourceColumn): ImportColumnMapping => {
      const mapping = store.get(atoms.column(index))
      return mapping.label ? { ...mapping, label } : { index, label, autoMappedBy: 'fuzzy-match' }
    }
    // Reads the store at the moment of the call, without a subscription, so changes of a mapping
    // don't render the provider again.
    const readMapping = (): ImportMapping | undefined => {
      if (!connection || !sourceColumns) return undefined
      const columns = sourceColumns.map(readColumn)
      const defaultValues = store.get(atoms.defaultValues)
      // Default values named in `addedValues` are taken out, so they don't count as part of the
      // earlier mapping when the names without a column are sought.
      const earlier = start && {
        ...start,
        defaultValues: omit(start.defaultValues, [...store.get(atoms.addedValues)]),
      }
      return {
        templateKey: template.key,
        connectionKey: connection.key,
        connectionSettings: connection.settings,
        defaultValues,
        namesWithoutColumn: findNamesWithoutColumn({ columns, defaultValues }, earlier),
        columns,
      }
    }
    return { atoms, readMapping }
  }, [atoms, template, connection, sourceColumns, store, start])
  useImperativeHandle(mappingReader, () => value.readMapping, [value])
  useOnOpen(async () => {
    // Positions and settings of another connection would say nothing of this source.
    if (!connection || start?.connectionKey !== connection.key) return
    const headerColumns = takeOverHeaderColumns(await connection.getColumns(), start, templateColumns)
    for (const mapping of headerColumns) store.set(atoms.column(mapping.index), mapping)
    // The positions come from the columns as they are now, not from the stored setting: a header
    // column found at index 4 gives [4], wherever it was before.
    const places = headerColumns.map(({ index }) => index)
    const others = omit(start.connectionSettings, ['useHeaderAsValueForColumns'])
    // Without header columns the key is left out. An empty list would differ from settings that
    // lack the key, and cause an update for nothing.
    const settings = places.length ? { ...others, useHeaderAsValueForColumns: places } : others
    if (!isEqual(settings, connection.settings)) void updateConnectionSettings(settings)
  })
  useAutoMapping(atoms, start?.columns)

  return (
    <ColumnMappingContext value={value}>
      {sourceRows ? children : <BlockLoader message={t('auto-mapping')} />}
    </ColumnMappingContext>
  )
}

/** Where no match was found, and nobody chose to leave the column out, there may be one by now. */
const isSettled = ({ mapTo, autoMappedBy }: ImportColumnMapping) => Boolean(mapTo) || !autoMappedBy

/** Matches the columns whenever the source has been read, before anything of them shows. */
function useAutoMapping(
  { column }: ColumnMappingAtoms,
  earlier: readonly ImportColumnMapping[] = noMappings,
): void {
  const { sourceColumns, sourceRows } = useImport()
  const store = useStore()
  // a sync that brings other records to choose from leaves what the user has mapped
  const targetColumns = useSteadyValue(
    useImportTemplateColumns().map(({ options, formerOptions, ...column }) => column),
  )
  useLayoutEffect(() => {
    if (!sourceColumns) return
    // A column that was left out stays so; one whose target is gone from the template is dropped
    // here, and can be matched anew by its header.
    const isOffered = ({ mapTo }: ImportColumnMapping) =>
      !mapTo || targetColumns.some(({ name }) => name === mapTo)
    // As long as there are no rows there are no values to object to, so any target that exists
    // fits. The effect runs again when the rows arrive.
    const fits = (index: number, name: string) =>
      targetColumns.some(
        (target) =>
          target.name === name && canTakeValues(target, distinctSourceValues(sourceRows ?? [], index)),
      )
    const former = takeOverMappings(sourceColumns, earlier.filter(isOffered)).filter(isSettled)
    const known = leaveOtherMeanings(former, { sourceColumns, targetColumns, fits })
    for (const mapping of known) {
      // later on it is the user's
      if (!store.get(column(mapping.index)).label) store.set(column(mapping.index), mapping)
    }
    // A target that an earlier mapping already feeds is not proposed again, except for times,
    // which more than one column may feed.
    const proposals = autoMapImportColumns({
      fits,
      sourceColumns,
      targetColumns: targetColumns.filter(
        ({ name, type }) => type === 'time' || !known.some(({ mapTo }) => mapTo === name),
      ),
    })
    const timeColumns = targetColumns.filter(tellsWhen).map(({ name }) => name)
    /** Where days are worked in two parts there is a second "Van" beside the one that is known. */
    function findNamesake({ index, label }: ImportColumnMapping): string | undefined {
      // Looks the header up among the known mappings as if those were the earlier ones. Without a
      // match the name is empty, which is no time column.
      const [{ mapTo = '' } = {}] = takeOverMappings([{ index, label }], known)
      return timeColumns.includes(mapTo) && fits(index, mapTo) ? mapTo : undefined
    }
    // Columns with a known mapping are passed over by index, also those that were left out on
    // purpose.
    for (const proposal of differenceBy(proposals, known, ({ index }) => index)) {
      const mapping = column(proposal.index)
      // A proposal has no value map, so writing it again for the same target would wipe the
      // user's. Without a target nothing is written, and the atom stays unlabelled.
      const mapTo = proposal.mapTo ?? findNamesake(proposal)
      // the values that were mapped to the same column stay
      if (mapTo && mapTo !== store.get(mapping).mapTo) store.set(mapping, { ...proposal, mapTo })
    }
  }, [earlier, sourceColumns, sourceRows, targetColumns, store, column])
}

/**
 * One shared list: a literal `[]` as the default would be new at each render and, as a dependency,
 * start the matching each time.
 */
const noMappings: readonly ImportColumnMapping[] = []
