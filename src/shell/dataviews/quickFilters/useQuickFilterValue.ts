import type { FilterCondition } from '@/core/filter/query'
import { useDataContext } from '../dataContext'
import { type LabeledFilterOption, useFilterContext } from '../filterContext'
import { findCondition, replaceCondition } from '../filterEditors/conditions'
import { buildQuickCondition, type QuickCondition } from './quickCondition'

interface QuickFilterValue {
  filterOption: LabeledFilterOption | undefined
  value: FilterCondition | undefined
  /** Changes the field's condition; all else that the filter asks stays. */
  setValue: (asked: QuickCondition | undefined) => void
}

/** The condition of one field in the filter around the component. */
export function useQuickFilterValue({ key }: { key: string }): QuickFilterValue {
  const { filter, setFilter } = useFilterContext() ?? {}
  const filterOption = useDataContext()?.filterOptions.find((option) => option.key === key)
  return {
    filterOption,
    value: findCondition(filter, key),
    setValue(asked) {
      if (!filterOption) return
      setFilter?.(replaceCondition(filter, key, buildQuickCondition(filterOption, asked)))
    },
  }
}
