import { type ReactNode, useCallback, useEffect, useMemo } from 'react'
import { type FilterQuery, isSameFilter } from '@/core/filter/query'
import { parseQuery } from '@/core/query/queryText'
import { replaceQueryParam } from '@/core/query/replaceQueryParam'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { FilterOption } from '@/domain/filters/option'
import { type FilterSettings, useFilterOptions } from '@/domain/filters/useFilterOptions'
import { useViewsContext } from '../views/viewsContext'
import { FilterContext } from './filterContext'
import { ValidFilterProvider } from './ValidFilterProvider'

interface FilterProviderProps {
  /** The model whose records are filtered. */
  type: string
  /** Of the options that the model offers. */
  settings?: FilterSettings
  /** Options that are not offered here. */
  exceptKeys?: readonly string[]
  /** In force while the address has none; it goes before that of a saved view. */
  filter?: FilterQuery
  /** In place of those of the model. */
  filterOptions?: readonly FilterOption[]
  children?: ReactNode
}

/** Holds the filter of a page's records, which lives in the address. */
export function FilterProvider({ filterOptions, ...given }: FilterProviderProps) {
  const props = { ...given, settings: useSteadyValue(given.settings) }
  return filterOptions ? (
    <ProviderWithOptions {...props} filterOptions={filterOptions} />
  ) : (
    <ProviderOfModel key={props.type} {...props} />
  )
}

type SetFilter = (filter: FilterQuery | null | undefined) => void

const ProviderOfModel = (props: Omit<FilterProviderProps, 'filterOptions'>) => (
  <ProviderWithOptions {...props} filterOptions={useFilterOptions(props.type, props.settings)} />
)

function ProviderWithOptions({
  type,
  settings,
  filterOptions,
  children,
  ...props
}: FilterProviderProps & { filterOptions: readonly FilterOption[] }) {
  const view = useViewsContext()?.view
  const [ownFilter, setOwnFilter] = useQueryParam({ name: 'filter', castAs: 'Filter' })
  const setFilter = useNamingNoView(setOwnFilter)
  const exceptKeys = useSteadyValue(props.exceptKeys)
  const pageFilter = useSteadyValue(props.filter)
  const usualFilter = pageFilter ?? view?.filter
  const filter = ownFilter ?? usualFilter
  useDroppedFilter(Boolean(view && ownFilter && isSameFilter(ownFilter, usualFilter)))
  const offered = useSteadyValue(filterOptions)

  const context = useMemo(
    () => ({
      type,
      filter,
      setFilter,
      filterOptions: exceptKeys ? offered.filter(({ key }) => !exceptKeys.includes(key)) : offered,
      settings,
    }),
    [type, filter, setFilter, offered, exceptKeys, settings],
  )
  return (
    <FilterContext value={context}>
      <ValidFilterProvider>{children}</ValidFilterProvider>
    </FilterContext>
  )
}

/** Whoever gets the link would else see the filter as a change of the view that they last chose. */
function useNamingNoView(setFilter: SetFilter): SetFilter {
  const history = useHistory()
  const views = useViewsContext()
  const hasNoView = views !== null && !views.view
  return useCallback(
    (filter) => {
      if (hasNoView && !('view' in parseQuery(history.location.search)))
        replaceQueryParam(history, 'view', '')
      setFilter(filter)
    },
    [hasNoView, history, setFilter],
  )
}

/** A filter in the address that says no more than the view would stay when the view changes. */
function useDroppedFilter(isNeedless: boolean) {
  const history = useHistory()
  useEffect(() => {
    if (isNeedless) replaceQueryParam(history, 'filter')
  }, [isNeedless, history])
}
