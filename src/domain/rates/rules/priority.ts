import { matchFilterQuery } from '@/core/filter/evaluate'
import { type FilterQuery, flattenFilterConditions, isEmptyFilter } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import { joinFields } from '@/core/util/joinFields'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'

/** A record of an ordered list, of which the first that fits counts. */
interface PrioritizedRecord extends PlatformRecord {
  sort_order: number
}

interface ShiftRule extends PrioritizedRecord {
  /** Absent or empty means every shift. */
  shift_filter?: FilterQuery | null
}

const compareTexts = (a: string, b: string): number => (a < b ? -1 : Number(a > b))

/** The lowest `sort_order` first, then the newest, then the highest id. */
export const sortByPriority = <Rule extends PrioritizedRecord>(records: readonly Rule[]): Rule[] =>
  records.toSorted(
    (a, b) =>
      a.sort_order - b.sort_order || compareTexts(String(b.created_at), String(a.created_at)) || b.id - a.id,
  )

export const acceptsShift = ({ shift_filter }: ShiftRule, record: object): boolean =>
  !shift_filter || isEmptyFilter(shift_filter) || matchFilterQuery(shift_filter, record)

/** Whether it depends on a field of a shift if the rule accepts it. */
export const asksFor = ({ shift_filter }: ShiftRule, key: string): boolean =>
  !!shift_filter &&
  !isEmptyFilter(shift_filter) &&
  flattenFilterConditions(shift_filter).some((condition) => condition.key === key)

/**
 * The shift as these rules see it: by how its worker will be paid, which an open shift doesn't tell. Few rules ask
 * for that, and copying a shift takes time.
 */
export const withRelation = <Priced extends Pick<Shift, 'labor_relation'>>(
  shift: Priced,
  labor_relation: LaborRelation | null | undefined,
  rules: readonly ShiftRule[],
): Priced =>
  labor_relation &&
  shift.labor_relation !== labor_relation &&
  rules.some((rule) => asksFor(rule, 'labor_relation'))
    ? joinFields(shift, { labor_relation })
    : shift

/** The rules whose shift filter accepts the record, by priority. */
export const listMatchingRules = <Rule extends ShiftRule>(rules: readonly Rule[], record: object): Rule[] =>
  sortByPriority(rules).filter((rule) => acceptsShift(rule, record))

export const findFirstMatchingRule = <Rule extends ShiftRule>(
  rules: readonly Rule[],
  record: object,
): Rule | undefined => sortByPriority(rules).find((rule) => acceptsShift(rule, record))

/** The shift types that a shift can have. */
export const findShiftTypeSetForShift = (
  shiftTypeSets: readonly ShiftTypeSet[],
  shift: object,
): ShiftTypeSet | undefined => findFirstMatchingRule(shiftTypeSets, shift)
