import { uniq } from 'es-toolkit'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'
import type { Arrangement } from '@/ui/forms/engine/arrangement'
import { defaultShiftDaysTemplate, type ShiftDayValues } from '../form/shiftDays'
import { hasRatesAtCreation } from './settleBasics'

/** What rows hold of prices before anyone has typed them. */
export const buildRowRates = (configuration: FlowConfiguration | null | undefined) => {
  const settings = hasRatesAtCreation(configuration) ? configuration?.settings : undefined
  return {
    margin_formula_id: null,
    worker_rate_agreement_id: null,
    client_rate: null,
    worker_rate: null,
    worker_additional_rates: null,
    worker_vat_rate: settings?.workerVatRate ?? null,
    payout_method_id: settings?.payoutMethodId ?? null,
  }
}

/** The row of a date that is picked. */
export function createRow(
  date: ApiDate,
  template: WeekSchedule,
  configuration: FlowConfiguration | null | undefined,
): ShiftDayValues {
  const day = getScheduleDay(template, date) ?? getScheduleDay(defaultShiftDaysTemplate, date)
  return {
    ...day,
    start_time: day?.start_time ?? undefined,
    end_time: day?.end_time ?? undefined,
    date,
    number_of_workers: day?.number_of_workers || 1,
    ...buildRowRates(configuration),
  }
}

/** The rows of a form stay where they are; new ones come after them. */
export const addRows = (count: number, rows: readonly ShiftDayValues[]): Arrangement => [
  ...Array(count).keys(),
  // each field of a row is a field of the form, whatever it holds; one that only comes with its input would
  // set the whole form to work
  ...rows.map((row) => ({ value: { comments: null, ...row }, depth: 0 })),
]

/** Lets the rows follow the picked dates: a date that goes takes all its rows along. */
export function followDates(
  rowDates: readonly ApiDate[],
  picked: readonly ApiDate[],
  buildRow: (date: ApiDate) => ShiftDayValues,
): Arrangement {
  const added = uniq(picked).filter((date) => !rowDates.includes(date))
  const kept = [...rowDates.keys()].filter((position) => picked.includes(rowDates[position]!))
  if (!added.length) return kept
  if (kept.length < rowDates.length) throw new Error("Can't do single update with add and delete")
  return addRows(rowDates.length, added.map(buildRow))
}
