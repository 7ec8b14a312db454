/*
 * Builds complete shift records in memory from a batch request. Each entry of `shifts` is merged
 * with what the batch shares in `shift_attributes` and with the location, role and job. When a
 * worker is given, a second pass hands the finished records to findBlockedShifts and puts the
 * worker in concept on the rest. The ids tie that pass to its result, so they must differ within a
 * batch.
 */
import { omit } from 'es-toolkit'
import { toApiDateTime } from '@/core/dates/parse'
import { notCreatedShiftIdBase } from '@/domain/actions/bookings'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import { findBlockedShifts } from '@/domain/planning/candidates'
import type { Location, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { readDayTimes } from '@/domain/shifts/dayTimes'

export interface NewBatch {
  batch: ShiftBatchRequest
  location: Location
  role: Role
  job?: Job | null
  /** Put in concept on every shift that the worker can be planned on. */
  worker?: Worker | null
  /** The store's records that tell so. */
  resources: Parameters<typeof findBlockedShifts>[2]
  userId?: RecordId
  now: Date
}

/** The shifts of a batch as if they were made already; their ids tell their places in it. */
export function buildNotCreatedShifts({
  batch: { shift_attributes, shifts },
  location,
  role,
  job,
  worker,
  resources,
  userId,
  now,
}: NewBatch): Shift[] {
  const createdAt = toApiDateTime(now)
  const created = shifts.map((day, index): Shift => {
    // A day's own audience wins over that of the batch. The pool id is filled for 'Pool' alone, so
    // a day that overrides a 'Pool' batch with another audience doesn't keep the batch's pool.
    const audience = day.audience ?? shift_attributes.audience
    // Later keys win: the fixed fields and the times from readDayTimes replace what the day
    // brought under the same name. A break of 45 minutes becomes 0.75 hours, and a missing one 0.
    return {
      $model: 'Shift',
      id: notCreatedShiftIdBase + index,
      ...omit(day, ['minutes_breaktime', 'day_of_week']),
      status: 'Open',
      worker_ids_in_concept: [],
      audience,
      audience_pool_id:
        audience === 'Pool' ? (day.audience_pool_id ?? shift_attributes.audience_pool_id) : undefined,
      flow_configuration_id: shift_attributes.flow_configuration_id,
      flow_preset: shift_attributes.flow_preset,
      labor_relation: shift_attributes.labor_relation,
      location_id: location.id,
      client_id: location.client_id,
      role_id: role.id,
      job_id: job?.id,
      location_city: location.address?.city,
      location_province: location.address?.province,
      location_geo_location: location.geo_location,
      shift_batch_id: -1,
      shift_was_modified_by_declaration: false,
      created_by_user_id: userId,
      created_at: createdAt,
      updated_at: createdAt,
      ...readDayTimes(day.date, day),
      hours_breaktime: (day.minutes_breaktime ?? 0) / 60,
    }
  })
  if (!worker) return created
  // Blocking is judged on whole records, dates and times included, so this has to follow the
  // mapping above.
  const blockedIds = findBlockedShifts(worker, created, resources).map(({ shift_id }) => shift_id)
  return created.map((shift) =>
    blockedIds.includes(shift.id) ? shift : { ...shift, worker_ids_in_concept: [worker.id] },
  )
}
