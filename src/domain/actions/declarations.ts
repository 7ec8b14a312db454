import type { CancellationReason } from '@/domain/records/enumKeys'
import type { Declaration, OnCallActivePeriod } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, ApiTime, RecordId } from '@/domain/records/values'

export interface DeclaredExpense {
  cost_component_id: RecordId
  /** Money, units or minutes. */
  value: number | null
}

/** What is declared of one shift. */
export interface ShiftDeclaration {
  shift_id: RecordId
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  hours_breaktime: number
  on_call_starts_at: ApiDateTime | null
  on_call_ends_at: ApiDateTime | null
  on_call_active_periods: OnCallActivePeriod[]
  is_cancelled: boolean
  cancellation_reason: CancellationReason | null
  /** Only when entered. */
  cancellation_comments?: string | null
  comments: string | null
  expenses: DeclaredExpense[]
}

export interface DeclareShiftsRequest {
  shifts: ShiftDeclaration[]
  /** Only staff can choose it. */
  auto_approve: boolean
}

/** A day that was worked in a placement. */
export interface PlacementDay
  extends Pick<ShiftDeclaration, 'starts_at' | 'ends_at' | 'hours_breaktime' | 'expenses'> {
  date: ApiDate
  /** Where the placement leaves a choice. */
  location_id?: RecordId | null
  /** Only when entered. */
  comments?: string | null
}

export interface DeclareShiftsInPlacementRequest {
  placement_id: RecordId
  shifts: PlacementDay[]
}

/** A row of a spreadsheet with hours that were worked. */
export interface ImportedDeclaration {
  /** Its place in the spreadsheet, from 1; errors name it. */
  row_number: number
  worker_id: RecordId
  start_time: ApiTime
  /** The next day when it isn't after the start. */
  end_time: ApiTime
  minutes_breaktime?: number | null
  comments?: string | null
  /** The shift, or else what tells it from the others of the worker. */
  shift_id?: RecordId | null
  date?: ApiDate | null
  role_id?: RecordId | null
  location_id?: RecordId | null
  /** Values by `component_<id>` of the cost component. */
  expenses?: Record<string, number | null>
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    declare_shifts: (request: DeclareShiftsRequest) => void
    declare_shifts_in_placement: (request: DeclareShiftsInPlacementRequest) => void
    /** All rows or none; gives the new declarations. */
    import_declarations: (request: { rows: ImportedDeclaration[] }) => Declaration[]
  }
}
