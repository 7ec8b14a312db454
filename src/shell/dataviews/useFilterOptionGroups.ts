/*
 * Turns filter options into labeled ones and sorts these into groups for display. The type of the
 * filter context, in lower case, picks the translations for labels and group names; without a type
 * or options both lists are empty. Each group takes its label from its first member, so options
 * are labeled before they are grouped.
 */
import { groupBy } from 'es-toolkit/array'
import { useMemo } from 'react'
import type { Translator } from '@/core/i18n/translator'
import { type I18nApi, useI18n } from '@/core/i18n/useI18n'
import type { FilterOption } from '@/domain/filters/option'
import { type FilterOptionGroup, type LabeledFilterOption, useFilterContext } from './filterContext'

const none = { filterOptions: [], filterOptionGroups: [] }

/** The given filter options, or else those of the page, with their texts and by group. */
export function useFilterOptionGroups(given?: readonly FilterOption[]): {
  filterOptions: readonly LabeledFilterOption[]
  filterOptionGroups: readonly FilterOptionGroup[]
} {
  const context = useFilterContext()
  const i18n = useI18n('filters')
  const type = context?.type.toLowerCase()
  const options = given ?? context?.filterOptions
  return useMemo(() => {
    // Given options need the context too: without its type they come to nothing.
    if (type === undefined || !options) return none
    const filterOptions = options.map((option): LabeledFilterOption => {
      const label = labelOption(option, type, i18n)
      return option.group
        ? { ...option, label, groupLabel: labelGroup(option.group, type, i18n.t) }
        : { ...option, label }
    })
    // Options without a group gather under the key '' with an empty label.
    const groups = Object.entries(groupBy(filterOptions, ({ group }) => group ?? ''))
    return {
      filterOptions,
      filterOptionGroups: groups.map(([key, members]) => ({
        key,
        label: members[0]?.groupLabel ?? '',
        options: members,
      })),
    }
  }, [options, type, i18n])
}

function labelOption({ label, labelKey, key }: FilterOption, type: string, { t, attr, tt }: I18nApi): string {
  if (label) {
    const text = tt(label)
    // reports know some relations by their name only
    return key.endsWith(`${text}.id`) ? t(`groups.default.${text}`, { defaultValue: text }) : text
  }
  const name = labelKey ?? key
  // Without a translation the part after the last dot names the attribute: "shift.start_date" asks
  // for "start_date", and a name without a dot is taken whole.
  return t(`${type}.${name}`, { defaultValue: '' }) || attr(name.slice(name.lastIndexOf('.') + 1))
}

/** A part of the group's path that begins with a capital is a text already. */
const labelGroup = (group: string, type: string, t: Translator): string =>
  group
    .split(/\.| > /)
    .map((part) =>
      /^[A-Z]/.test(part)
        ? part
        : t(`groups.${type}.${part}`, { defaultValue: '' }) || t(`groups.default.${part}`),
    )
    .join(' > ')
