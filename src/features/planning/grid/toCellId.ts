import type { RecordId } from '@/domain/records/values'

interface Identified {
  id: RecordId
}

/** By which the grid tells screen readers where the user is. The grid of another tab may have the same cells. */
export const toCellId = (gridId: string, worker?: Identified, shift?: Identified): string =>
  `${gridId}-${worker?.id}-${shift?.id}`
