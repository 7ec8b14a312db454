import { type FilterQuery, filterFromObject } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'

/** What callers call the columns that they can leave out or put in the title of a card. */
export type ShiftColumn = 'date' | 'role' | 'location' | 'status' | 'worker' | 'rates' | 'shiftType'

/** The attributes of each column, by their key or else their accessor. */
const columnAttributes: Record<ShiftColumn, readonly string[]> = {
  date: ['date'],
  role: ['role_id'],
  location: ['location_name'],
  status: ['status'],
  worker: ['worker_name'],
  rates: ['worker_rate', 'client_rate'],
  shiftType: ['shift_type_code'],
}

export const listAttributes = (columns: readonly ShiftColumn[] = []): string[] =>
  columns.flatMap((column) => columnAttributes[column])

interface ShiftsOfRecord {
  baseFilter?: FilterQuery
  hideColumns?: readonly ShiftColumn[]
  titleColumns?: readonly ShiftColumn[]
}

const ofWorker = { hideColumns: ['worker'], titleColumns: ['date', 'location'] } as const

type Settings = Pick<ShiftsOfRecord, 'hideColumns' | 'titleColumns'> & { field: string }

const settingsByModel: { [model in string]?: Settings } = {
  Worker: { field: 'worker_id', ...ofWorker },
  Location: { field: 'location_id', titleColumns: ['date'] },
  Client: { field: 'client_id', titleColumns: ['date'] },
  Job: { field: 'job_id' },
  Placement: { field: 'placement_id', ...ofWorker },
}

/** Which shifts belong to a record, and what of them goes without saying on its page. */
export function getShiftsOfRecord(
  record: Pick<PlatformRecord, 'id' | '$model'> | null | undefined,
): ShiftsOfRecord {
  const settings = settingsByModel[record?.$model ?? '']
  if (!record || !settings) return {}
  const { field, ...columns } = settings
  return { baseFilter: filterFromObject({ [field]: record.id }), ...columns }
}
