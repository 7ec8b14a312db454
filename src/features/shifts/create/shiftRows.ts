import type { FlowConfiguration } from '@/domain/records/settings'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'
import { arrangeByDates } from '@/ui/forms/arrangeByDates'
import type { Arrangement, NewItem } from '@/ui/forms/engine/arrangement'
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

// each field of a row is a field of the form, whatever it holds; one that only comes with its input would
// set the whole form to work
const toItem = (row: ShiftDayValues): NewItem => ({ value: { comments: null, ...row }, depth: 0 })

/** The rows of a form stay where they are; copies come after them, taxed and paid out as any new row. */
export const addCopies = (
  count: number,
  copies: readonly ShiftDayValues[],
  configuration: FlowConfiguration | null | undefined,
): Arrangement => [
  ...Array(count).keys(),
  ...copies.map((copy) => toItem({ ...buildRowRates(configuration), ...copy })),
]

/** Lets the rows follow the picked dates: a date that goes takes all its rows along. */
export const followDates = (
  rowDates: readonly ApiDate[],
  picked: readonly ApiDate[],
  buildRow: (date: ApiDate) => ShiftDayValues,
): Arrangement => arrangeByDates(rowDates, picked, (date) => toItem(buildRow(date)))
