import type { FilterCondition, FilterOperator, FilterType } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { LabeledFilterOption } from '@/shell/dataviews/filterContext'

/** The props of what edits the value of a condition, by the type of its field. */
export interface ValueEditorProps {
  option: LabeledFilterOption
  item: FilterCondition
  onChange: (condition: FilterCondition) => void
}

/** The operators to choose from, with the texts that they have for a type. */
export function useOperatorOptions(type: FilterType, operators: readonly FilterOperator[]) {
  const t = useBundleTranslator(`filters.operators.${type}`)
  return operators.map((value) => ({ value, label: t(value) }))
}
