import { type DateRangeOptions, formatDateRange } from '@/core/dates/range'
import type { Shift } from '@/domain/records/shifts'
import type { CustomAttributes, RecordId } from '@/domain/records/values'

/** From the first to the last of some dates, whatever their order; nothing without any. */
export function formatSpanOfDates(dates: readonly string[], options: DateRangeOptions): string | undefined {
  const sorted = dates.toSorted()
  const [first, last] = [sorted[0], sorted.at(-1)]
  return first && last ? formatDateRange(first, last, options) : undefined
}

/** From the first to the last day of the shifts. */
export function formatShiftsDateRange(
  shifts: readonly Pick<Shift, 'date'>[],
  options: DateRangeOptions,
): string {
  const dates = shifts.map(({ date }) => date)
  return formatSpanOfDates(dates, options) ?? '-'
}

/** The fields of a record that the tenant has added. */
export const pickCustomFields = (record: object): CustomAttributes =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name.startsWith('custom_')))

export const toModelId = (model: RecordId | { id: RecordId }): RecordId =>
  typeof model === 'number' ? model : model.id

/** Where the search of a table of contracts looks. */
export const contractsQuickSearchAttributes = [
  'valid_from',
  'valid_through',
  'worker.user.first_name',
  'worker.user.last_name_prefix',
  'worker.user.last_name',
  'worker.user.email',
  'client.name',
  'type.title',
]
