import { isEqual, omit, pick } from 'es-toolkit'
import { toApiTime } from '@/core/dates/parse'
import {
  type CommonShiftAttributes,
  commonShiftAttributeKeys,
  type EditedShift,
  type EditShiftsRequest,
} from '@/domain/actions/shifts'
import { rateFieldNames } from '@/domain/rates/shift/shiftRateFields'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDateTime, ApiTime } from '@/domain/records/values'
import { getAudiencePoolId, isOpenShift } from '@/domain/shifts/rules'

export const readClockTime = (moment: ApiDateTime): ApiTime => toApiTime(moment).slice(0, 5)

export const readMinutesBreaktime = ({ hours_breaktime }: Pick<Shift, 'hours_breaktime'>): number =>
  Math.round(hours_breaktime * 60)

export const readOnCallDuty = (
  shift: Pick<Shift, 'on_call_shift_type' | 'on_call_starts_at' | 'on_call_ends_at'>,
) => ({
  on_call_shift_type: shift.on_call_shift_type,
  on_call_start_time: shift.on_call_starts_at ? readClockTime(shift.on_call_starts_at) : null,
  on_call_end_time: shift.on_call_ends_at ? readClockTime(shift.on_call_ends_at) : null,
})

const toEditedShift = (shift: Shift): EditedShift => ({
  ...pick(shift, [...rateFieldNames, 'id', 'shift_type_id', 'comments', 'invoice_method_id']),
  start_time: readClockTime(shift.starts_at),
  end_time: readClockTime(shift.ends_at),
  minutes_breaktime: readMinutesBreaktime(shift),
  number_of_workers: shift.number_of_workers || 1,
  ...readOnCallDuty(shift),
})

/** What open shifts have in common, when they are alike enough to be changed together. */
export function findCommonAttributes(shifts: readonly Shift[]): CommonShiftAttributes | undefined {
  const [first, ...others] = shifts
  if (!first || !shifts.every(isOpenShift)) return undefined
  const read = (shift: Shift, key: keyof Shift) =>
    key === 'audience_pool_id' ? getAudiencePoolId(shift) : (shift[key] ?? null)
  const isShared = (key: keyof Shift) => others.every((shift) => read(shift, key) === read(first, key))
  if (!commonShiftAttributeKeys.every(isShared)) return undefined
  return {
    ...pick(first, [...commonShiftAttributeKeys]),
    link_to_job: first.job_id ? 'Existing' : 'None',
    // shifts that differ in it keep their own
    ...(isShared('labor_relation') && { labor_relation: first.labor_relation ?? null }),
  }
}

const noRates = Object.fromEntries(rateFieldNames.map((field) => [field, null]))

/** A shift without prices may get them from a booking at this very moment: those stay. */
export const withoutUnsetRates = (shift: EditedShift): EditedShift =>
  rateFieldNames.some((field) => shift[field] != null) ? shift : omit(shift, rateFieldNames)

/** For rules by which prices are made at booking. */
export const withoutRates = (shift: EditedShift): EditedShift => ({ ...shift, ...noRates })

const invoicedBy = ['location_id', 'role_id', 'flow_configuration_id'] as const

/** How the earlier client was invoiced says nothing of the next one. */
export const withoutOldInvoiceMethod = (
  shifts: EditedShift[],
  before: CommonShiftAttributes | undefined,
  after: CommonShiftAttributes,
): EditedShift[] =>
  isEqual(pick(after, invoicedBy), before && pick(before, invoicedBy))
    ? shifts
    : shifts.map((shift) => ({ ...shift, invoice_method_id: null }))

/** What the form for existing shifts starts from. */
export function buildEditRequest(shifts: readonly Shift[]): EditShiftsRequest {
  const common_attributes = findCommonAttributes(shifts)
  return { ...(common_attributes && { common_attributes }), shifts: shifts.map(toEditedShift) }
}

const priceFields = ['worker_rate', 'client_rate']

/** An emptied field and one that never had a value are the same; so is a break of 0, but no price of 0. */
const readFilled = (field: string, value: unknown): unknown =>
  value || (value === 0 && priceFields.includes(field) ? value : null)

const isChanged = <Fields extends object>(before: Fields | undefined, after: Fields): boolean =>
  Object.entries(after).some(
    ([key, value]) => !isEqual(readFilled(key, value), readFilled(key, before?.[key as keyof Fields])),
  )

/** How many of the shifts are another by what the form holds. */
export function countChangedShifts(before: EditShiftsRequest, after: EditShiftsRequest): number {
  // what was chosen for all isn't saved any more once they are no longer alike
  const common = before.common_attributes && after.common_attributes
  const keys = [...commonShiftAttributeKeys, 'labor_relation'] as const
  if (common && isChanged(before.common_attributes, pick(common, keys))) return after.shifts.length
  return after.shifts.filter((shift, index) => isChanged(before.shifts[index], shift)).length
}
