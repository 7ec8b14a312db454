import type { ModelChange } from '@/domain/records/messages'
import type { Declaration, Shift } from '@/domain/records/shifts'

/** A shift with all that there is to know about it, as far as the user may see it. */
export interface InspectedShift extends Shift {
  /** Oldest first. */
  declarations: Declaration[]
  changes: ModelChange[]
  copies: Shift[]
}
