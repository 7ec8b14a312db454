import { groupBy } from 'es-toolkit'
import { compressText, decompressText } from '../text/lzutf8'

/** A worker and the shifts to book them on. */
export interface BookingSelectionEntry {
  workerId: number
  shiftIds: number[]
}

interface BookingCell {
  workerId: number
  shiftId: number
}

/** The chosen cells of a board by any key. */
type BookingCells =
  ReadonlyMap<unknown, readonly BookingCell[]> | Readonly<Record<string, readonly BookingCell[]>>

/** The selection as the rest of a path: pages take it with ":selection(.+)", since it may hold "/" and "+". */
export function encodeBookingSelection(selection: BookingCells): string {
  const lists = selection instanceof Map ? [...selection.values()] : Object.values(selection)
  // an object gives its number keys in ascending order
  const byWorker = Object.entries(groupBy(lists.flat(), ({ workerId }) => workerId))
  const entries = byWorker.map(
    ([workerId, cells]) => `W${workerId}[${cells.map(({ shiftId }) => `S${shiftId}`).join(',')}]`,
  )
  return compressText(entries.join('&'))
}

/** An empty list when the text can't be read. */
export function decodeBookingSelection(text: string): BookingSelectionEntry[] {
  try {
    return decompressText(text).split('&').flatMap(readEntry)
  } catch {
    return []
  }
}

function readEntry(text: string): BookingSelectionEntry[] {
  const [, workerId, shifts] = /^W(\d+)\[(.+)\]$/.exec(text) ?? []
  if (!workerId || !shifts) return []
  const shiftIds = shifts.split(',').map((shift) => Number.parseInt(shift.replace(/^S/, ''), 10))
  return [{ workerId: Number(workerId), shiftIds }]
}
