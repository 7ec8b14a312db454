import type { CancellationReason } from '@/domain/records/enumKeys'
import type { OnCallActivePeriod } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, RecordId } from '@/domain/records/values'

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

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    declare_shifts: (request: DeclareShiftsRequest) => void
    declare_shifts_in_placement: (request: DeclareShiftsInPlacementRequest) => void
  }
}
