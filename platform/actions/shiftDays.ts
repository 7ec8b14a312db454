/*
 * Checks what a form says of one shift and turns it into fields of a shift record. The schemas
 * judge each field alone; readShiftDay then joins the day to a date, and findTimeProblem compares
 * the resulting moments with each other. Its answer is keyed by form field, so a message can stand
 * where the user typed.
 */
import { omit } from 'es-toolkit'
import { z } from 'zod'
import { toApiDate } from '@/core/dates/parse'
import { onCallShiftTypeKeys } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isOnCallDuringShift, readDayTimes } from '@/domain/shifts/dayTimes'
import { getShiftHours } from '@/domain/shifts/times'
import { rateFields } from './rateFields'

/**
 * The date has to come back from toApiDate unchanged, so a text it would rewrite is refused as
 * well.
 */
export const apiDate = z
  .string('Kies een datum.')
  .refine((text) => toApiDate(text) === text, 'Kies een datum.')
const time = z.string('Vul een tijd in.').regex(/^([01]\d|2[0-3]):[0-5]\d$/, 'Vul een tijd in.')

/** What a form says of one shift. */
export const shiftDay = rateFields.extend({
  start_time: time,
  end_time: time,
  minutes_breaktime: z.number().min(0).nullish(),
  number_of_workers: z.number().int('Vul een heel aantal in.').min(1, 'Vul minstens 1 in.').nullish(),
  shift_type_id: z.number().nullish(),
  on_call_shift_type: z.enum(onCallShiftTypeKeys).nullish(),
  on_call_start_time: time.nullish(),
  on_call_end_time: time.nullish(),
  comments: z.string().nullish(),
})

type ShiftDay = z.infer<typeof shiftDay>

const clockTimes = ['start_time', 'end_time', 'on_call_start_time', 'on_call_end_time'] as const

/** The fields of a shift on a date. */
export function readShiftDay(date: ApiDate, day: ShiftDay) {
  // The clock times stay out of the plain fields, since readDayTimes reads them from the day
  // itself. The break changes unit: 45 minutes become 0.75 hours, and no break becomes 0.
  const { minutes_breaktime, ...fields } = omit(day, clockTimes)
  return {
    ...fields,
    date,
    hours_breaktime: (minutes_breaktime ?? 0) / 60,
    ...readDayTimes(date, day),
  }
}

/** What is wrong with the times of a shift, by the field of its day. */
export function findTimeProblem(
  shift: ReturnType<typeof readDayTimes> & Pick<Shift, 'hours_breaktime'>,
): Record<string, string> | undefined {
  // The checks run in this order and only the first problem is told. An end equal to the start
  // counts as a problem too.
  if (shift.ends_at <= shift.starts_at) {
    return { start_time: 'Deze tijden bestaan die nacht niet: de klok gaat dan een uur vooruit.' }
  }
  if (!isOnCallDuringShift(shift)) {
    return { on_call_start_time: 'De slaap- of wachtdienst valt buiten de tijden van de dienst.' }
  }
  // A break that takes up the whole shift leaves 0 hours, which is refused just like a negative
  // number.
  if (getShiftHours(shift)! > 0) return undefined
  return { minutes_breaktime: 'De pauze duurt zo lang als de dienst, of langer.' }
}
