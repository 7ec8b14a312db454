import type { FilterCondition } from '@/core/filter/query'
import type { SelectOption } from '@/ui/select/option'
import type { FilterContextValue, LabeledFilterOption } from '../filterContext'
import { listConditions } from '../filterEditors/conditions'

/** What a quick input asks for; the rest follows from its field. */
export type QuickCondition = Pick<FilterCondition, 'operator' | 'value' | 'valueMax' | 'values'>

const isGiven = (value: unknown) => value !== undefined && value !== null

/** The whole condition of a field; nothing when nothing is asked. */
export function buildQuickCondition(
  { key, type }: Pick<LabeledFilterOption, 'key' | 'type'>,
  asked: QuickCondition | undefined,
): FilterCondition | undefined {
  if (asked?.values?.length) {
    return { ...asked, key, type: type === 'Text' ? 'Array' : type, operator: 'IN' }
  }
  if (!isGiven(asked?.value) && !isGiven(asked?.valueMax)) return undefined
  return { operator: '=', ...asked, key, type }
}

/** The fields that the bar offers: first the others that are filtered by, then its own. */
export function listQuickOptions(
  options: readonly LabeledFilterOption[],
  filter: FilterContextValue['filter'],
): LabeledFilterOption[] {
  const used = new Set(listConditions(filter).map(({ key }) => key))
  return [
    ...options.filter(({ key, quick }) => !quick && used.has(key)),
    ...options.filter(({ quick }) => quick),
  ]
}

/** The choices that some record has, each with how many do; the chosen one stays. */
export function countOptions(
  options: readonly SelectOption[],
  valueCounts: NonNullable<LabeledFilterOption['valueCounts']>,
  chosen: unknown,
): SelectOption[] {
  const counts = new Map(valueCounts.map(({ value, count }) => [value, count]))
  return options
    .filter(({ value }) => counts.has(value) || value === chosen)
    .map((option) => ({ ...option, count: counts.get(option.value) ?? 0 }))
}
