/*
 * Turns the rows of a sheet into declarations. For each row the hours are first placed on the
 * right day, then matched to a booked shift of the worker, or else declared in a placement. Rows
 * are handled in order and each is written at once, so a later row meets what an earlier one
 * declared. Refusals are gathered per row, and a single one makes the whole import fail. Messages
 * go out only when all rows have succeeded.
 */
import { mapValues, minBy, uniq } from 'es-toolkit'
import { z } from 'zod'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { isObject } from '@/core/util/isObject'
import type { ImportedDeclaration } from '@/domain/actions/declarations'
import { isDeclaredAsNotWorked, isYetToBeWorked } from '@/domain/declarations/declaredHours'
import { getPlannedOnCallTimes, keepWithinShift } from '@/domain/declarations/onCallTimes'
import type { Declaration, Placement, Shift } from '@/domain/records/shifts'
import { readDayTimes } from '@/domain/shifts/dayTimes'
import { isBookedShift } from '@/domain/shifts/rules'
import { shiftsOverlap } from '@/domain/shifts/times'
import { placeTime } from '@/ui/inputs/typing/typedTime'
import { createPricing, type Pricing } from '../pricing'
import { parseBody, Refusal, refuse } from '../server/http/refusal'
import { answerList } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { tellOfDeclarations } from './declarationMessages'
import { addDeclaration, checkDeclaredShift, findApproval, listDeclarations } from './declarations'
import { declareDay } from './placementDeclarations'
import { apiDate, shiftDay } from './shiftDays'

const id = z.number().nullish()

/**
 * The date may be left out, as a named shift can supply it. The other ids narrow down the choice
 * of shift or placement.
 */
const importedRow = shiftDay
  .pick({ start_time: true, end_time: true, minutes_breaktime: true, comments: true })
  .extend({
    worker_id: z.number('Kies een kandidaat.'),
    date: apiDate.nullish(),
    shift_id: id,
    role_id: id,
    location_id: id,
    expenses: z.record(z.string(), z.number().nullable()).default({}),
  })

type Row = z.infer<typeof importedRow>

/**
 * Minutes become hours, so 30 is 0.5, and an absent break is 0 for now. The key of an expense
 * holds the id of its cost component: 'component_12' is 12.
 */
const readWorked = (date: string, { expenses, minutes_breaktime, comments, ...row }: Row) => ({
  ...readDayTimes(date, row),
  date,
  location_id: row.location_id,
  hours_breaktime: (minutes_breaktime ?? 0) / 60,
  comments: comments ?? null,
  expenses: Object.entries(expenses).map(([name, value]) => ({
    cost_component_id: Number(name.replace('component_', '')),
    value,
  })),
})

type WorkedDay = ReturnType<typeof readWorked>

const listBookedShifts = ({ database }: ActionContext, { worker_id }: Row) =>
  database.allWith('shifts', 'worker_id', worker_id).filter(isBookedShift)

/** Those that a row may be about. */
const listMeantShifts = (shifts: Shift[], { shift_id, role_id, location_id }: Row, date: string) =>
  shifts.filter(
    (shift) =>
      shift.date === date &&
      (!shift_id || shift.id === shift_id) &&
      (!role_id || shift.role_id === role_id) &&
      (!location_id || shift.location_id === location_id),
  )

/**
 * Early and late count alike: for a shift at 18:00, a start at 17:30 is as near as one at 18:30.
 */
const getDelay = (shift: Shift, worked: WorkedDay) =>
  Math.abs(parseDate(worked.starts_at).getTime() - parseDate(shift.starts_at).getTime())

/** The hours of a row; who begins late at a night shift begins on the day after that of the shift. */
function placeWorked(context: ActionContext, row: Row, date: string): WorkedDay {
  // The start time goes on the day that brings it closest to the start of the shift: 00:00 for a
  // shift of 5 June at 22:00 becomes 6 June. The date is then set back to that of the row, because
  // shifts are matched by the day they are planned on.
  const placeNear = (shift?: Shift) => ({
    ...readWorked(toApiDate(placeTime(row.start_time, { date, closeTo: shift?.starts_at })), row),
    date,
  })
  const planned = context.database.find('shifts', row.shift_id)
  // A named shift decides the day by itself, even if the hours don't overlap with it.
  if (planned) return placeNear(planned)
  const possible = listMeantShifts(listBookedShifts(context, row), row, date)
    .map((shift) => ({ shift, worked: placeNear(shift) }))
    .filter(({ shift, worked }) => shiftsOverlap(shift, worked))
  // The same hours can land on different days for different shifts, so the nearest start wins. If
  // no shift fits, they stay on the date of the row.
  return minBy(possible, ({ shift, worked }) => getDelay(shift, worked))?.worked ?? placeNear()
}

/** The shift that was planned for these hours. Hours that are declared already are refused. */
function findShift(context: ActionContext, row: Row, worked: WorkedDay): Shift | undefined {
  // Broader than what the row is about: overlapping shifts with another role or location are kept
  // too, since those may show that the hours are declared already.
  const booked = listBookedShifts(context, row).filter(
    (shift) => shift.id === row.shift_id || shiftsOverlap(shift, worked),
  )
  const meant = listMeantShifts(booked, row, worked.date)
  // who was planned at one place may have worked at another
  const isMissedElsewhere = (shift: Shift) =>
    !meant.includes(shift) && isDeclaredAsNotWorked(listDeclarations(context.database, shift.id))
  // Checked before a shift is chosen, so an undeclared shift that also fits can't hide a declared
  // one.
  if (booked.some((shift) => shift.status === 'Declared' && !isMissedElsewhere(shift))) {
    throw refuse(422, 'Deze uren zijn al gedeclareerd.')
  }
  // Gives undefined if nothing fits, and the caller then looks for a placement.
  return minBy(meant, (shift) => getDelay(shift, worked))
}

/** Where the worker may declare hours that nobody planned. */
function findPlacement({ database }: ActionContext, row: Row, { date }: WorkedDay): Placement | undefined {
  const client_id = database.find('locations', row.location_id)?.client_id
  // A second match is taken only to see whether the choice is ambiguous; that is refused rather
  // than guessed. A placement has to be in manual mode and valid on the day, with both end dates
  // included.
  const [placement, another] = database
    .allWith('placements', 'worker_id', row.worker_id)
    .filter(
      ({ mode, valid_from, valid_through }) =>
        mode === 'Manual' && valid_from <= date && (!valid_through || date <= valid_through),
    )
    .filter((each) => !row.role_id || each.role_id === row.role_id)
    .filter(
      ({ location_ids, ...each }) =>
        !row.location_id ||
        (each.client_id === client_id && (!location_ids?.length || location_ids.includes(row.location_id))),
    )
  if (another)
    throw refuse(422, 'De kandidaat heeft meer plaatsingen op deze dag. Kies de rol en de locatie.')
  return placement
}

function declareRow(context: ActionContext, row: Row, pricing: Pricing): Declaration {
  const worker = requireRecord(context, 'workers', row.worker_id)
  const date = row.date ?? context.database.find('shifts', row.shift_id)?.date
  if (!date) throw refuse(422, 'Kies een datum.')
  // Comes before the check on time, since only placed hours have a real end: a night of 5 June may
  // end on 6 June.
  const worked = placeWorked(context, row, date)
  if (isYetToBeWorked(worked.ends_at, context.now)) throw refuse(422, 'Deze uren zijn nog niet gewerkt.')

  const shift = findShift(context, row, worked)
  if (!shift) {
    // Unplanned hours are allowed only if the row names no shift. A named shift that doesn't fit
    // is a mistake in the row.
    const placement = row.shift_id ? undefined : findPlacement(context, row, worked)
    if (!placement) throw refuse(422, 'De kandidaat heeft dan geen dienst die hierbij past.')
    return declareDay(context, { placement, worker, day: worked, pricing, path: 'row' })
  }
  // Later fields win, so the planned break replaces the 0 that was read for a missing one. An
  // explicit null isn't undefined and does mean no break.
  const declared = {
    ...worked,
    // a sheet that has no breaks leaves them as planned
    ...(row.minutes_breaktime === undefined && { hours_breaktime: shift.hours_breaktime }),
    shift_id: shift.id,
    // as the declaring form has them for these hours
    ...mapValues(getPlannedOnCallTimes(shift), (time) => time && keepWithinShift(time, worked)),
    on_call_active_periods: [],
    ...{ is_cancelled: false, cancellation_reason: null },
  }
  const expenses = checkDeclaredShift(context, shift, declared, 'row')
  const approval = findApproval(context, shift, declared, false)
  return addDeclaration(context, { shift, declared, expenses, pricing, approval })
}

/** What is wrong with a row, at the place where the wizard looks for it. */
const toRowError = ({ row_number }: ImportedDeclaration, { body }: Refusal) => ({
  message: uniq(Object.values(body.errors ?? { row: [body.message] }).flat()).join(' '),
  error: { meta: { row_number } },
})

export const declarationImportActions: ActionTable = {
  import_declarations: defineAction(
    ['Staff'],
    // each row is read by itself, so that all mistakes show at once
    z.object({ rows: z.array(z.custom<ImportedDeclaration>(isObject)).min(1, 'Er zijn geen rijen.') }),
    ({ rows }, context) => {
      // Shared by all rows, so it is set up once.
      const pricing = createPricing(context.database)
      const errors: object[] = []
      const declarations = rows.flatMap((row) => {
        try {
          // Parsing happens inside the try, so a malformed row is reported like one that doesn't
          // fit the planning.
          return declareRow(context, parseBody(importedRow, row), pricing)
        } catch (problem) {
          // Only refusals are mistakes in the sheet. Any other error ends the import at once.
          if (!(problem instanceof Refusal)) throw problem
          errors.push(toRowError(row, problem))
          return []
        }
      })
      if (errors.length) {
        const message = 'Niet alle rijen kloppen. Er is nog niets geïmporteerd.'
        // Thrown after the loop, so that every row has been tried. The rows that went well are
        // given up with it.
        throw refuse(422, message, 'ImportDeclarations:InvalidRows', { errors })
      }
      tellOfDeclarations(context, declarations)
      return answerList(sourceOf(context), 'declarations', declarations)
    },
  ),
}
