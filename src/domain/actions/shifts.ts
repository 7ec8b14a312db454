import type { CancellationByUserType, CancellationReason } from '@/domain/enums/cancellations'
import type { RateFields } from '@/domain/rates/shift/shiftRateFields'
import type { LinkToJob } from '@/domain/records/enumKeys'
import type { ServerShiftRates } from '@/domain/records/rates'
import type { Shift, ShiftBatch, WeekScheduleDay } from '@/domain/records/shifts'
import type { ApiDate, ApiTime, RecordId } from '@/domain/records/values'
import type { JobFields } from './jobs'

export interface CancelShiftsRequest {
  shift_ids: RecordId[]
  by_user_type: Exclude<CancellationByUserType, 'Auto'>
  /** Of the client contact who cancelled. */
  by_user_id: RecordId | null
  reason: CancellationReason
  comments: string
  /** Also makes open shifts of the booked ones, to fill again. */
  copy_shifts: boolean
}

/** A client's own open shifts, with the client's reason. */
export type CancelOpenShiftsRequest = Pick<CancelShiftsRequest, 'shift_ids' | 'reason' | 'comments'>

/** What a new shift and an edited one say of their day. */
interface ShiftDayFields
  extends Partial<Omit<WeekScheduleDay, 'day_of_week' | 'start_time' | 'end_time'>>,
    Partial<RateFields>,
    Pick<Shift, 'comments'> {
  start_time: ApiTime
  /** The next day when it isn't after the start. */
  end_time: ApiTime
}

export interface ShiftBatchDay
  extends ShiftDayFields,
    Partial<Pick<Shift, 'location_id' | 'role_id' | 'audience' | 'audience_pool_id'>> {
  date: ApiDate
  day_of_week?: number
}

type SharedShiftFields = Pick<Shift, 'flow_configuration_id' | 'flow_preset' | 'audience'> &
  Partial<
    Pick<
      Shift,
      | 'location_id'
      | 'role_id'
      | 'job_id'
      | 'audience_pool_id'
      | 'labor_relation'
      | 'location_geo_location'
      | 'location_city'
      | 'location_province'
    >
  >

export interface ShiftBatchRequest {
  /** Of all shifts, as far as these have no value of their own. */
  shift_attributes: SharedShiftFields & { link_to_job: LinkToJob }
  communication_settings?: { disable_new_shift_notifications_for_workers: boolean }
  shifts: ShiftBatchDay[]
  /** Of the new job, when `link_to_job` is "New". */
  job_attributes?: Partial<JobFields> | null
}

/** What shifts must agree on to be edited together. */
export const commonShiftAttributeKeys = [
  'location_id',
  'role_id',
  'flow_preset',
  'flow_configuration_id',
  'job_id',
  'audience',
  'audience_pool_id',
] as const

export type CommonShiftAttributes = SharedShiftFields &
  Pick<Shift, 'location_id' | 'role_id'> & { link_to_job: Exclude<LinkToJob, 'New'> }

export interface EditedShift extends ShiftDayFields, Pick<Shift, 'invoice_method_id'> {
  id: RecordId
}

export interface EditShiftsRequest {
  /** Only of open shifts that are alike. */
  common_attributes?: CommonShiftAttributes
  shifts: EditedShift[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_shift_batch: (request: ShiftBatchRequest) => ShiftBatch[]
    edit_shifts: (request: EditShiftsRequest) => Shift[]
    cancel_shifts: (request: CancelShiftsRequest) => void
    cancel_open_shifts_as_client: (request: CancelOpenShiftsRequest) => void
    /** Only for administrators: of a deleted shift nothing is left. */
    force_delete_shift: (request: { id: RecordId }) => void
    /** For each shift and worker together. */
    calculate_shift_rates: (request: { shift_ids: RecordId[]; worker_ids: RecordId[] }) => ServerShiftRates[]
  }
}
