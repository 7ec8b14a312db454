import { createContext, type ReactNode, useMemo } from 'react'
import { isFilterQuery } from '@/core/filter/query'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useIsStoreOutdated, useSyncContext } from '@/core/store/context'
import { useOptionalSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { useViewsContext } from '../views/viewsContext'
import { FilterContext, useFilterContext } from './filterContext'
import { dropGoneFields } from './validFilter'

export interface FilterProblems {
  /** Keys of the texts that tell them. */
  problems: readonly string[]
  /** Leaves only what is valid in the address. */
  clean: () => void
}

/** Null where records are shown that the filter isn't about. */
export const FilterProblemsContext = createContext<FilterProblems | null>(null)

/**
 * Links and saved views may be older than the fields and views that they name: the page below shows what is
 * still valid of them, and tells the rest with `FilterNotice`. Every `FilterProvider` has one.
 */
export function ValidFilterProvider({ children }: { children: ReactNode }) {
  const context = useFilterContext()
  const isGone = useIsGoneField()
  const isDamaged = useHasDamagedFilter()
  const { isMissing, selectView } = useMissingView()
  const filter = context?.filter
  const valid = useMemo(
    // a view without conditions may hold an empty list in place of a filter
    () => (isFilterQuery(filter) ? dropGoneFields(filter, isGone) : undefined),
    [filter, isGone],
  )
  const validContext = useMemo(() => context && { ...context, filter: valid }, [context, valid])
  const hasGoneFields = valid !== undefined && valid !== filter

  function clean() {
    if (isMissing) selectView?.()
    if (hasGoneFields) context?.setFilter(valid)
    else if (isDamaged) context?.setFilter()
  }

  const problems = compact([
    isMissing && 'missing-view',
    isDamaged && 'damaged-filter',
    hasGoneFields && 'gone-fields',
  ])
  return (
    <FilterProblemsContext value={{ problems, clean }}>
      <FilterContext value={validContext}>{children}</FilterContext>
    </FilterProblemsContext>
  )
}

/** Custom fields come and go with the settings of the agency, whatever record they are of. */
function useIsGoneField(): (key: string) => boolean {
  const configurations = useOptionalSyncResource('attributeConfigurations')
  const areKnown = Boolean(useSyncContext()?.resources.attributeConfigurations)
  return useMemo(() => {
    const names = new Set(
      configurations.flatMap(({ model_attributes }) =>
        flattenAttributes(model_attributes).map(({ name }) => name),
      ),
    )
    return (key) => {
      const name = key.slice(key.lastIndexOf('.') + 1)
      return areKnown && name.startsWith('custom_') && !names.has(name)
    }
  }, [configurations, areKnown])
}

function useHasDamagedFilter(): boolean {
  const [text] = useQueryParam({ name: 'filter' })
  const [filter] = useQueryParam({ name: 'filter', castAs: 'Filter' })
  return Boolean(text && !filter)
}

function useMissingView() {
  const views = useViewsContext()
  const [id] = useQueryParam({ name: 'view', castAs: 'number' })
  // one that was just saved is there after the next sync that succeeds
  const isOutdated = useIsStoreOutdated()
  return { isMissing: Boolean(id && views && !views.view) && !isOutdated, selectView: views?.selectView }
}
