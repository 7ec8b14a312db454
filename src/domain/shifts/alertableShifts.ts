import { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime } from '@/domain/records/values'
import { isOpenShift } from './rules'

/** Whether there is still someone to be found for a shift. */
export const needsWorkers = (shift: Pick<Shift, 'status' | 'ends_at'>, now: ApiDateTime): boolean =>
  isOpenShift(shift) && shift.ends_at > now

/** Whether workers who are called for a shift find it in their app. */
export const isVisibleToWorkers = (
  { date, flow_preset }: Pick<Shift, 'date' | 'flow_preset'>,
  today: ApiDate,
): boolean => date >= today && !ShiftFlowPreset.enum[flow_preset].workerCannotSeeShift
