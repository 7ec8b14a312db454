import { toApiTime } from '@/core/dates/parse'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import type { AvailabilityUpdateData, DateAvailabilityFields } from '@/domain/actions/availability'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { ApiDate, ApiTime, RecordId } from '@/domain/records/values'

/** What a worker has said of one date, sent or not. */
export interface AvailabilityDateAnswer {
  response: 'Yes' | 'No' | null
  start_time: ApiTime | null
  end_time: ApiTime | null
  end_time_is_next_day: boolean
  /** The date has been shown since the wizard started. */
  seen: boolean
  /** The worker's calendar knew the date already. */
  had_existing_availability: boolean
  /** The calendar has come to say otherwise than the worker answered, who hasn't looked at the date since. */
  isOverruled?: boolean
}

export type AvailabilityAnswers = Readonly<Record<ApiDate, AvailabilityDateAnswer>>

export type AnsweredTimes = Pick<AvailabilityDateAnswer, 'start_time' | 'end_time' | 'end_time_is_next_day'>

const noTimes: AnsweredTimes = { start_time: null, end_time: null, end_time_is_next_day: false }

/** What the worker's calendar says of a date, as an answer. */
export function answerFromCalendar(entry: DayAvailability): AvailabilityDateAnswer {
  const known = { seen: false, had_existing_availability: true }
  if (entry.type === 'Unavailable') return { response: 'No', ...noTimes, ...known }
  return {
    response: 'Yes',
    start_time: toApiTime(entry.start).slice(0, 5),
    end_time: toApiTime(entry.end).slice(0, 5),
    end_time_is_next_day: entry.endIsNextDay,
    ...known,
  }
}

const noAnswer: AvailabilityDateAnswer = {
  response: null,
  ...noTimes,
  seen: false,
  had_existing_availability: false,
}

/** What the calendar says of a date, to tell whether it says something else. */
const describeEntry = (entry: DayAvailability | undefined): string =>
  entry?.type === 'Available' ? `${entry.start.getTime()} ${entry.end.getTime()}` : (entry?.type ?? '')

/** An answer, with what the calendar said at the time. */
export interface GivenAnswer extends AvailabilityDateAnswer {
  entry?: string
  /** Who gave it: another agency may know another worker by the same number. */
  owner?: string
}

export const giveAnswer = (
  answer: AvailabilityDateAnswer,
  entry: DayAvailability | undefined,
): GivenAnswer => ({ ...answer, entry: describeEntry(entry) })

/** Whether the calendar still says what it did when the answer was given. */
export const isUpToDate = (given: GivenAnswer | undefined, entry: DayAvailability | undefined) =>
  given?.entry === describeEntry(entry)

/** What was answered before but never sent; once the calendar says something else, that comes first. */
export function firstAnswer(
  entry: DayAvailability | undefined,
  stored: GivenAnswer = noAnswer,
): AvailabilityDateAnswer {
  if (!entry || isUpToDate(stored, entry)) {
    return { ...noAnswer, ...stored, seen: false, had_existing_availability: Boolean(entry) }
  }
  const { start_time, end_time, end_time_is_next_day } = stored
  const answer = answerFromCalendar(entry)
  return answer.response === 'Yes' ? answer : { ...answer, start_time, end_time, end_time_is_next_day }
}

/** A "yes" says nothing without its times. */
export const isComplete = ({ response, start_time, end_time }: AvailabilityDateAnswer): boolean =>
  response === 'No' || (response === 'Yes' && Boolean(start_time && end_time))

/**
 * Where the wizard goes from a date: on to what isn't done yet, in the end back to a "yes" without its times and to
 * what somebody else has changed meanwhile.
 */
export function findNextDate(
  dates: readonly ApiDate[],
  current: ApiDate,
  answers: AvailabilityAnswers,
): ApiDate | undefined {
  const isOpen = (date: ApiDate) => !answers[date]?.seen || !isComplete(answers[date])
  const lacksTimes = (date: ApiDate) => answers[date]?.response === 'Yes' && !isComplete(answers[date])
  const isLeft = (date: ApiDate) => lacksTimes(date) || answers[date]?.isOverruled
  return (
    dates.find((date) => date > current && isOpen(date)) ??
    dates.find((date) => date !== current && isLeft(date))
  )
}

interface Update {
  worker_id: RecordId
  availability_request_id: RecordId | null
  dates: readonly ApiDate[]
  answers: AvailabilityAnswers
}

/** What is sent: every date that was answered. */
export const toUpdateData = ({ dates, answers, ...update }: Update): AvailabilityUpdateData => ({
  ...update,
  dates: dates.flatMap((date): DateAvailabilityFields[] => {
    const { response, start_time, end_time, end_time_is_next_day } = answers[date] ?? noAnswer
    if (response === 'Yes') return [{ date, available: true, start_time, end_time, end_time_is_next_day }]
    if (response !== 'No') return []
    return [{ date, available: false, start_time: null, end_time: null, end_time_is_next_day: null }]
  }),
})

const isOptionalText = (value: unknown) => value === null || typeof value === 'string'

const isAnswer = (value: unknown): value is AvailabilityDateAnswer =>
  isObject(value) &&
  [null, 'Yes', 'No'].some((response) => response === value.response) &&
  isOptionalText(value.start_time) &&
  isOptionalText(value.end_time)

const readAnswer = (key: string): GivenAnswer | undefined => readStored(key, isAnswer)

/** Where an answer of this owner is kept: somebody else's may have the usual place, and wait there to be sent. */
function findKey(owner: string, workerId: RecordId, date: ApiDate): string {
  const usualKey = `availability-date-${workerId}-${date}`
  const isTaken = (readAnswer(usualKey)?.owner ?? owner) !== owner
  return isTaken ? `${usualKey}-${owner}` : usualKey
}

export const readStoredAnswer = (owner: string, workerId: RecordId, date: ApiDate): GivenAnswer | undefined =>
  readAnswer(findKey(owner, workerId, date))

export const storeAnswer = (owner: string, workerId: RecordId, date: ApiDate, answer: GivenAnswer): void =>
  writeStored(findKey(owner, workerId, date), { ...answer, owner })

/** What was sent is in the calendar: from then on that comes first, whatever it says. */
export function leaveToCalendar(owner: string, workerId: RecordId, dates: readonly ApiDate[]): void {
  for (const date of dates) {
    const stored = readStoredAnswer(owner, workerId, date)
    if (stored) storeAnswer(owner, workerId, date, { ...stored, entry: undefined })
  }
}
