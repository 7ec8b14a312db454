/*
 * Computes the report columns that records don't store themselves. The result of
 * createReportAliases is a table from model to column name to a function of one record, which
 * looks up related records in the database. Groupings by shift, booking, worker and user are made
 * at the first column that needs them and then kept, so a report over many rows scans those tables
 * once. They don't follow later changes, which is why a new report needs a new set of aliases.
 */
import { groupBy, maxBy, minBy, once, uniq } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import { formatHours, formatShiftTimes, getShiftDurationSeconds } from '@/core/dates/format'
import { parseDate, setTimeOfDay } from '@/core/dates/parse'
import { formatPersonName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { formatHouseNumber, formatPostalCode } from '@/domain/address/format'
import { clientVatRateOf } from '@/domain/declarations/declarationAmounts'
import { getDeclaredFigures } from '@/domain/declarations/declaredFigures'
import { formatPhoneNumber } from '@/domain/display/values/phoneNumber'
import { isExpenseComponent } from '@/domain/enums/costs'
import { roundToCents } from '@/domain/rates/money'
import { addVat } from '@/domain/rates/vat'
import type { Contract } from '@/domain/records/contracts'
import type { VatRate } from '@/domain/records/enumKeys'
import type { Address, Worker } from '@/domain/records/people'
import type { Booking, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import { ShiftStatus } from '../../locales/nl/enums.json'
import type { Database } from '../database'
import { findCostCenter } from '../invoicing'

const hour = 3_600_000

/**
 * An end before the start counts as 0, which the evening count relies on for shifts that miss the
 * evening.
 */
const hoursBetween = (start: Date, end: Date): number => Math.max(0, end.getTime() - start.getTime()) / hour

/** Those between six o'clock and midnight. */
function countEveningHours({ starts_at, ends_at }: Shift): number {
  // Both bounds lie on the day that the shift starts. From 16:00 to 23:00 the overlap is 18:00 to
  // 23:00, so 5 hours; from 20:00 to 02:00 it stops at midnight, so 4. From 09:00 to 17:00 the
  // start becomes 18:00, after the end, and the result is 0.
  const start = Math.max(parseDate(starts_at).getTime(), setTimeOfDay(starts_at, '18:00').getTime())
  const end = Math.min(parseDate(ends_at).getTime(), setTimeOfDay(starts_at, '24:00').getTime())
  return hoursBetween(new Date(start), new Date(end))
}

/**
 * A rate of 0 is kept, as the test is on the type; null and undefined drop out, and equal rates
 * are listed once.
 */
const listRates = (rates: readonly (Money | null | undefined)[]): Money[] =>
  uniq(rates.filter((rate) => typeof rate === 'number'))

/**
 * Without rates the cell stays empty.
 */
const formatRates = (rates: readonly Money[]): string => (rates.length ? formatCurrency(rates) : '')

/** That the line is billed with. */
const vatRateOf = (line: DeclarationComponent): VatRate =>
  line.payable_by === 'Client' ? clientVatRateOf(line) : line.vat_rate

/** What reports show of a record beside its own fields, by model and by the name of the column. */
export function createReportAliases(database: Database) {
  // Wrapped in once, so a report that shows no declarations doesn't group them at all.
  const declarationsByShift = once(() => groupBy(database.all('declarations'), ({ shift_id }) => shift_id))
  // Shifts without a booking are gathered under 0, since a group needs a key.
  const shiftsByBooking = once(() => groupBy(database.all('shifts'), ({ booking_id }) => booking_id ?? 0))
  const shiftsByWorker = once(() => groupBy(database.all('shifts'), ({ worker_id }) => worker_id ?? 0))
  // Goes from user to worker, the reverse of the reference that a worker holds, because the gender
  // is on the worker.
  const workersByUser = once(() => new Map(database.all('workers').map((worker) => [worker.user_id, worker])))

  // A worker has no name of its own here; it is read from the user that the worker belongs to.
  const nameWorker = (id: RecordId): string =>
    formatPersonName(database.find('users', database.find('workers', id)?.user_id))
  // Copies the line and adds its cost component, which supplies the title in a summary and tells
  // expenses from other lines.
  const joinCosts = (line: DeclarationComponent) => ({
    ...line,
    cost_component: database.find('costComponents', line.cost_component_id),
  })
  // An empty description also falls back to the title. The quantity gets a decimal comma: 1.5 is
  // written as "1,5 x" and then the price of one.
  const describeLine = ({ description, cost_component, quantity, amount_per_unit }: DeclarationComponent) =>
    `${description || cost_component?.title}: ${String(quantity).replace('.', ',')} x ${formatCurrency(amount_per_unit)}`

  // A shift without declarations gives an empty list, so callers can go on without a check for
  // undefined.
  const declarationsOf = ({ id }: Shift) =>
    (declarationsByShift()[id] ?? []).map(({ components }) => ({ components: components.map(joinCosts) }))
  const ratesOf = ({ id }: Booking, field: 'worker_rate' | 'client_rate') =>
    listRates((shiftsByBooking()[id] ?? []).map((shift) => shift[field]))

  // Cancelled shifts count for neither list. A shift that has begun but not ended is in neither as
  // well: it is not yet worked, and no longer to come.
  function startsOf({ id }: Worker) {
    const shifts = (shiftsByWorker()[id] ?? []).filter(({ status }) => status !== 'Cancelled')
    const now = database.now()
    return {
      past: shifts.filter(({ ends_at }) => ends_at <= now),
      future: shifts.filter(({ starts_at }) => starts_at > now),
    }
  }

  return {
    Address: {
      address_line1: (address: Address) => compact([address.street, formatHouseNumber(address)]).join(' '),
      address_line2: ({ postal_code, city }: Address) =>
        compact([formatPostalCode(postal_code), city]).join(' '),
    },
    Booking: {
      worker_rates: (booking: Booking) => ratesOf(booking, 'worker_rate'),
      client_rates: (booking: Booking) => ratesOf(booking, 'client_rate'),
      formatted_worker_rates: (booking: Booking) => formatRates(ratesOf(booking, 'worker_rate')),
      formatted_client_rates: (booking: Booking) => formatRates(ratesOf(booking, 'client_rate')),
    },
    Contract: {
      client_contact_full_name: ({ client_contract_signer_contact_id: id }: Contract) =>
        formatPersonName(database.find('users', database.find('clientContacts', id)?.user_id)),
      // Without a worker the empty id itself is returned, and no name is looked up.
      worker_full_name: ({ worker_id }: Contract) => worker_id && nameWorker(worker_id),
      role_titles: ({ role_ids }: Contract) => role_ids?.map((id) => database.find('roles', id)?.title),
      location_names: ({ location_ids }: Contract) =>
        location_ids?.map((id) => database.find('locations', id)?.name),
    },
    DeclarationComponent: {
      // The costs are joined first, as describeLine may need the title of the component.
      summary: (line: DeclarationComponent) => describeLine(joinCosts(line)),
      // The VAT is the difference between the amounts with and without it: 100 at 21% gives 121 -
      // 100 = 21. Rounding comes last, to remove what the subtraction leaves behind the cents.
      vat_amount: (line: DeclarationComponent) =>
        roundToCents(addVat(line.amount, vatRateOf(line)) - line.amount),
      amount_per_unit_including_vat: (line: DeclarationComponent) =>
        roundToCents(addVat(line.amount_per_unit, vatRateOf(line))),
      amount_including_vat: (line: DeclarationComponent) =>
        roundToCents(addVat(line.amount, vatRateOf(line))),
    },
    Shift: {
      formatted_times: (shift: Shift) => formatShiftTimes(shift),
      formatted_breaktime: ({ hours_breaktime }: Shift) => formatHours(hours_breaktime),
      on_call_formatted_times: (shift: Shift) =>
        shift.on_call_starts_at ? formatShiftTimes(shift, true) : null,
      friendly_status: ({ status }: Shift) => ShiftStatus[status],
      workable_hours: (shift: Shift) => getShiftDurationSeconds(shift) / 3600,
      // Needs both ends; with one of them missing the result is null and not 0 hours.
      on_call_hours: ({ on_call_starts_at, on_call_ends_at }: Shift) =>
        on_call_starts_at && on_call_ends_at
          ? hoursBetween(parseDate(on_call_starts_at), parseDate(on_call_ends_at))
          : null,
      // Null for a shift without declarations keeps "nothing declared" apart from declared hours
      // that come to zero.
      declaration_summary(shift: Shift) {
        const declarations = declarationsOf(shift)
        if (!declarations.length) return null
        const { worked_hours, hours_amount, expenses_amount } = getDeclaredFigures(declarations)
        return `${formatHours(worked_hours)} uur, ${formatCurrency(hours_amount + expenses_amount)}`
      },
      // Hours as a fraction become whole minutes, such as 0.75 to 45.
      breaktime_minutes: ({ hours_breaktime }: Shift) => Math.round(hours_breaktime * 60),
      declaration_rates_summary: (shift: Shift) =>
        formatRates(getDeclaredFigures(declarationsOf(shift)).hourly_rates),
      // Takes the lines of all declarations of the shift together, corrections included, and keeps
      // those whose component is an expense. A line whose component can't be found is left out.
      declaration_expenses_summary: (shift: Shift) =>
        declarationsOf(shift)
          .flatMap(({ components }) => components)
          .filter(({ cost_component }) => cost_component && isExpenseComponent(cost_component))
          .map(describeLine)
          .join(', '),
      number_of_hours_during_evening: countEveningHours,
      cost_center: (shift: Shift) => findCostCenter(database, shift),
      names_of_workers_in_concept: ({ worker_ids_in_concept }: Shift) =>
        worker_ids_in_concept?.map(nameWorker).join(', '),
    },
    User: {
      phone_number_human_readable: ({ phone_number }: User) => formatPhoneNumber(phone_number),
      full_name: (user: User) => formatPersonName(user),
      gender: ({ id }: User) => workersByUser().get(id)?.gender,
    },
    Worker: {
      full_name: ({ id }: Worker) => nameWorker(id),
      // The latest start among the shifts that have ended; without any, maxBy gives undefined and
      // so does this.
      last_worked_shift_date: (worker: Worker) =>
        maxBy(startsOf(worker).past, ({ starts_at }) => parseDate(starts_at).getTime())?.starts_at,
      next_booked_shift_date: (worker: Worker) =>
        minBy(startsOf(worker).future, ({ starts_at }) => parseDate(starts_at).getTime())?.starts_at,
    },
  }
}
