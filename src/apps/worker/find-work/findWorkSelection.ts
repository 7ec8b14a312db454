import { toModelId } from '@/blocks/shifts/cells/recordHelpers'
import { compressText, decompressText } from '@/core/text/lzutf8'
import type { RecordId } from '@/domain/records/values'

/** Shifts as one segment of a path, in their order. */
export const encodeFindWorkSelection = (shifts: readonly (RecordId | { id: RecordId })[]): string =>
  compressText(JSON.stringify(shifts.map(toModelId))).replaceAll('/', '__')

/** The ids of the shifts; fails when the segment is damaged. */
export function decodeFindWorkSelection(selection: string): RecordId[] {
  const ids: unknown = JSON.parse(decompressText(selection.replaceAll('__', '/')))
  if (!Array.isArray(ids) || !ids.every(Number.isInteger)) throw new Error('The selection holds no shift ids')
  return ids
}
