/*
 * Turns the columns of a template into columns ready for use, with a label, the headers to expect
 * and the options to choose from. Records come from the store per resource, so options follow when
 * those lists change. The work is memoized on the columns, the records and the language functions,
 * so a caller should pass a stable `columns` array.
 */
import { partition } from 'es-toolkit'
import { type Atom, atom } from 'jotai'
import { useMemo } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import { useStoreValue } from '@/core/store/storeValue'
import { isOfferedUnasked } from '@/domain/select/useResourceSelectOptions'
import type { ImportColumnOption, ImportTemplateColumn, ResolvedImportColumn } from '../importTypes'
import { listRecordOptions } from './optionRecords'

/** The records of each resource that the columns choose from. */
function useColumnRecords(columns: readonly ImportTemplateColumn[]) {
  const resources = useSyncContext()?.resources
  // The atom is kept between renders, since a new one each time would make the store value start
  // over.
  const recordsAtom = useMemo(
    () =>
      atom((get) => {
        // Two columns that choose from the same resource share one entry, and columns without a
        // resource add none.
        const names = new Set(columns.flatMap(({ resource }) => resource ?? []))
        const entries = [...names].map((name): [string, readonly PlatformRecord[]] => {
          // A resource that the store doesn't have, or a missing sync context, gives an empty list
          // instead of an error.
          const listAtom: Atom<readonly PlatformRecord[]> | undefined = resources?.[name]?.state.enriched
          return [name, listAtom ? get(listAtom) : []]
        })
        return new Map(entries)
      }),
    [resources, columns],
  )
  return useStoreValue(recordsAtom)
}

type FixedOptions = NonNullable<ImportTemplateColumn['options']>

const isList = (options: FixedOptions): options is readonly (string | number)[] => Array.isArray(options)

/**
 * A list uses each value as its own label, and keeps numbers as numbers. An object gives its keys
 * as values, so `{ 1: 'One' }` yields the string '1', labelled 'One'.
 */
function listFixedOptions(options: FixedOptions): ImportColumnOption[] {
  return isList(options)
    ? options.map((value) => ({ value, label: String(value) }))
    : Object.entries(options).map(([value, label]) => ({ value, label }))
}

/** Fills in what a template leaves out. */
export function useResolvedColumns(
  columns: readonly ImportTemplateColumn[],
): readonly ResolvedImportColumn[] {
  const attributeLabel = useBundleTranslator('attributes')
  const word = useBundleTranslator('words')
  const translateEnum = useTranslateEnum()
  const { locale } = useLocale()
  const records = useColumnRecords(columns)

  return useMemo(() => {
    function listChoices({ type, resource, options: fixed, withArchived }: ImportTemplateColumn) {
      // The order decides: an enum type wins over a resource, and a resource over fixed options.
      if (isEnumDefinition(type)) {
        return { options: type.keys.map((key) => ({ value: key, label: translateEnum(type, key) })) }
      }
      if (!resource) return { options: fixed ? listFixedOptions(fixed) : [] }
      const choices = records.get(resource) ?? []
      // `listRecordOptions` gives one option per record in the same order, so the index of an
      // option leads back to its record. What isn't offered unasked is kept apart as
      // `formerOptions`.
      const [options, formerOptions] = partition(listRecordOptions(resource, choices, locale), (_, index) =>
        isOfferedUnasked(resource, choices[index]!, withArchived),
      )
      return { options, formerOptions }
    }

    return columns.map((column) => {
      const { name, expectedHeaders = [] } = column
      // Only the last part of a path is looked up: 'user.first_name' asks for 'first_name'. An
      // empty name falls back to 'unknown'.
      const title = column.label ?? attributeLabel(name.split('.').at(-1) || 'unknown')
      // A label given by the template stands as it is, without a unit added.
      const needsUnit = column.unit === 'minutes' && !column.label
      // The choices are spread last, so that the normalized `options` replace the raw ones of the
      // column.
      return {
        ...column,
        label: needsUnit ? `${title} (${word('minutes-short')})` : title,
        expectedHeaders: [...expectedHeaders, title, name],
        ...listChoices(column),
      }
    })
  }, [columns, records, attributeLabel, word, translateEnum, locale])
}
