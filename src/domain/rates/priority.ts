import { matchFilterQuery } from '@/core/filter/evaluate'
import { type FilterQuery, isEmptyFilter } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import type { ShiftTypeSet } from '@/domain/records/rates'

/** A record of an ordered list, of which the first that fits counts. */
export interface PrioritizedRecord extends PlatformRecord {
  sort_order: number
}

export interface ShiftRule extends PrioritizedRecord {
  /** Absent or empty means every shift. */
  shift_filter?: FilterQuery | null
}

const priorityKey = ({ sort_order, created_at, id }: PrioritizedRecord): string =>
  `${String(1000 - sort_order).padStart(5, '0')}:${created_at}:${String(id).padStart(12, '0')}`

/** The lowest `sort_order` first, then the newest, then the highest id. */
export function sortByPriority<Rule extends PrioritizedRecord>(records: readonly Rule[]): Rule[] {
  if (records.length < 2) return [...records]
  return records
    .map((record) => ({ record, key: priorityKey(record) }))
    .sort((a, b) => (a.key < b.key ? -1 : Number(a.key > b.key)))
    .reverse()
    .map(({ record }) => record)
}

/** The first rule by priority whose shift filter accepts the record. */
export const findFirstMatchingRule = <Rule extends ShiftRule>(
  rules: readonly Rule[],
  record: object,
): Rule | undefined =>
  sortByPriority(rules).find(
    ({ shift_filter }) =>
      !shift_filter || isEmptyFilter(shift_filter) || matchFilterQuery(shift_filter, record),
  )

/** The shift types that a shift can have. */
export const findShiftTypeSetForShift = (
  shiftTypeSets: readonly ShiftTypeSet[],
  shift: object,
): ShiftTypeSet | undefined => findFirstMatchingRule(shiftTypeSets, shift)
