/*
 * Builds a full shift from a form row, so that rules and prices which expect a shift also work
 * while it is being filled in. An existing shift or the common attributes are the base, and the
 * row's fields and the given records go over them. The start and end times of an existing shift
 * win over those of the row, which only count for new shifts. The end is placed after the start is
 * known, as it may fall on the next day.
 */
import { daysFrom } from '@/core/dates/days'
import { setTimeOfDay, toApiDate, toApiDateTime } from '@/core/dates/parse'
import type { ShiftRateFieldsData } from '@/domain/rates/shift/shiftRateFields'
import type { Location, Worker } from '@/domain/records/people'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import type { Placement, Shift, ShiftBatchAttributes } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, ApiTime } from '@/domain/records/values'
import type { ShiftDayValues } from './shiftDays'
import { withoutUnusedJob } from './withoutUnusedJob'

export type ShiftBatchFields = Partial<ShiftBatchAttributes>

/** A row as the shift that it stands for, for the rules and prices that go by one. */
export type ShiftDetailsEditorShiftData = ShiftRateFieldsData & { location: Location; role: Role }

interface RowSources {
  /**
   * May be undefined; the shift or fixed defaults then fill in.
   */
  row: (ShiftDayValues & Pick<Shift, 'labor_relation'>) | undefined
  /** The one that is edited. */
  shift?: Shift
  /** What the new shifts of a form have in common. */
  attributes?: ShiftBatchFields
  /**
   * Null is accepted here for records that can't be found, but buildShiftOfRow throws on it.
   * Callers have to check first.
   */
  location: Location | null
  role: Role | null
  flowConfiguration: FlowConfiguration | null
  worker?: Worker | null
  placement?: Placement | null
}

const placeTime = (date: ApiDate, time: ApiTime): ApiDateTime => toApiDateTime(setTimeOfDay(date, time))

/** On the next day when it would come before the start. */
function placeEnd(date: ApiDate, time: ApiTime, start: ApiDateTime | null): ApiDateTime {
  const end = placeTime(date, time)
  // Both are texts of the form 2026-03-06 22:00:00, so comparing them as text follows time. With
  // that start, an end at 06:00 on the same date comes earlier and becomes 2026-03-07 06:00:00.
  return start && end < start ? placeTime(daysFrom(date, 1), time) : end
}

export function buildShiftOfRow({
  row,
  shift,
  attributes,
  ...records
}: RowSources): ShiftDetailsEditorShiftData {
  const { location, role, flowConfiguration, worker, placement } = records
  if (!shift && !attributes) throw new Error('Shift or ShiftDetailsEditorShiftData are required')
  if (!location) throw new Error('Location is required')
  if (!role) throw new Error('Role is required')
  if (!flowConfiguration) throw new Error('FlowConfiguration is required')

  const date = toApiDate(row?.date ?? shift?.date ?? '1900-01-01')
  const starts_at = shift?.starts_at ?? placeTime(date, row?.start_time ?? '08:00')
  const { on_call_start_time: onCallStart, on_call_end_time: onCallEnd } = row ?? {}
  const on_call_starts_at = shift?.on_call_starts_at ?? (onCallStart ? placeTime(date, onCallStart) : null)
  // Undefined means that the row says nothing, and the value of the shift or the attributes stays.
  // For the type and the on-call duty null does count, as that is how they are taken off.
  const { labor_relation, number_of_workers, shift_type_id, on_call_shift_type } = row ?? {}
  return {
    id: -1,
    client_rate_includes_vat: false,
    flow_preset: 'Default',
    audience: 'Everyone',
    shift_was_modified_by_declaration: false,
    ...(shift ?? { ...(attributes && withoutUnusedJob(attributes)), client_id: location.client_id }),
    ...(labor_relation && { labor_relation }),
    ...(number_of_workers && { number_of_workers }),
    // also those that were taken off
    ...(shift_type_id !== undefined && { shift_type_id }),
    ...(on_call_shift_type !== undefined && { on_call_shift_type }),
    exists: Boolean(shift),
    date,
    starts_at,
    ends_at: shift?.ends_at ?? placeEnd(date, row?.end_time ?? '17:00', starts_at),
    on_call_starts_at,
    on_call_ends_at:
      shift?.on_call_ends_at ?? (onCallEnd ? placeEnd(date, onCallEnd, on_call_starts_at) : null),
    hours_breaktime: row ? (row.minutes_breaktime ?? 0) / 60 : (shift?.hours_breaktime ?? 0),
    status: shift?.status ?? 'Open',
    flow_configuration_id: flowConfiguration.id,
    flow_configuration: flowConfiguration,
    location_id: location.id,
    location,
    // the rules for prices can ask something of the client too
    client: location.client,
    role_id: role.id,
    role,
    worker_id: shift?.worker_id,
    worker: worker ?? undefined,
    placement,
  }
}
