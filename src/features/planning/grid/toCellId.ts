import type { RecordId } from '@/domain/records/values'

interface Identified {
  id: RecordId
}

/** By which the grid tells screen readers where the user is. */
export const toCellId = (worker?: Identified, shift?: Identified): string =>
  `planning-cell-${worker?.id}-${shift?.id}`
