/*
 * Decides which small input can stand for a field, and from that which entries of a filter the bar
 * leaves unseen. Both answers go through findQuickInput, so a new kind of input also changes what
 * counts as unseen.
 */
import type { ComponentType } from 'react'
import { type FilterCondition, type FilterEntry, type FilterQuery, isNestedQuery } from '@/core/filter/query'
import type { LabeledFilterOption } from '../filterContext'
import { findCondition, listActiveEntries } from '../filterEditors/conditions'
import { QuickBooleanFilter } from './QuickBooleanFilter'
import { QuickDateFilter } from './QuickDateFilter'
import { QuickGeoDistanceFilter } from './QuickGeoDistanceFilter'
import { QuickTextFilter } from './QuickTextFilter'
import { QuickValueFilter } from './QuickValueFilter'
import type { QuickInputProps } from './quickInput'

/**
 * The first match wins: a Text field with options gets the select even if its textMode is
 * 'Search'.
 */
function findInputOfField({ type, options, textMode }: LabeledFilterOption) {
  if (type === 'Date') return QuickDateFilter
  if (options || type === 'ModelId') return QuickValueFilter
  if (type === 'Text' && textMode === 'Search') return QuickTextFilter
  if (type === 'Boolean' || type === 'DateTimeFlag') return QuickBooleanFilter
  return type === 'GeoDistance' ? QuickGeoDistanceFilter : undefined
}

/** The small input for a field; none when it couldn't show what is asked now, such as several values. */
export function findQuickInput(
  option: LabeledFilterOption,
  condition: FilterCondition | undefined,
): ComponentType<QuickInputProps> | undefined {
  // A select can't show a piece of text, so a LIKE condition on, say, a ModelId field gets no
  // input.
  const isPieceOfText = condition?.operator === 'LIKE' && option.type !== 'Text'
  return isPieceOfText || (condition?.values?.length ?? 0) > 1 ? undefined : findInputOfField(option)
}

/** What a filter asks beside what the bar with small inputs shows. */
export const listUnseenEntries = (
  filter: FilterQuery | undefined,
  options: readonly LabeledFilterOption[],
): FilterEntry[] =>
  listActiveEntries(filter).filter((entry) => {
    // Compared by identity: when two entries share a key, only the one that findCondition returns
    // can show in the input, and the other counts as unseen.
    if (isNestedQuery(entry) || findCondition(filter, entry.key) !== entry) return true
    const option = options.find(({ key }) => key === entry.key)
    // The option needn't be a quick one, since listQuickOptions also offers fields in use.
    return !option || !findQuickInput(option, entry)
  })
