import type { FilterCondition } from '@/core/filter/query'
import { type LabeledFilterOption, useFilterContext } from '../filterContext'
import { findCondition, replaceCondition } from '../filterEditors/conditions'
import { buildQuickCondition, type QuickCondition } from './quickCondition'

interface QuickFilterValue {
  value: FilterCondition | undefined
  /** Changes the field's condition; all else that the filter asks stays. */
  setValue: (asked: QuickCondition | undefined) => void
}

/** The condition of one field in the filter around the component. */
export function useQuickFilterValue(option: LabeledFilterOption): QuickFilterValue {
  const { filter, setFilter } = useFilterContext() ?? {}
  return {
    value: findCondition(filter, option.key),
    setValue: (asked) =>
      setFilter?.(replaceCondition(filter, option.key, buildQuickCondition(option, asked))),
  }
}
