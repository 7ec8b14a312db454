import { createContext, useContext } from 'react'
import { daysFrom } from '@/core/dates/days'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Worker } from '@/domain/records/people'
import type { AvailabilityRequest } from '@/domain/records/planning'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import type { PhoneEvent } from '../../calendar/usePhoneEvents'
import {
  type AvailabilityAnswers,
  type AvailabilityDateAnswer,
  answerFromCalendar,
  isComplete,
} from './answers'
import { listTimeOptions, toEndValue } from './timeOptions'

/** What the steps of the availability wizard share. */
export interface AvailabilityUpdate {
  worker: Worker
  request?: AvailabilityRequest | null
  shiftTypeSet?: ShiftTypeSet | null
  /** The times of shift types are offered; otherwise the worker fills in times. */
  offersShiftTypes: boolean
  setOffersShiftTypes: (offersShiftTypes: boolean) => void
  dates: readonly ApiDate[]
  currentDate: ApiDate
  setCurrentDate: (date: ApiDate) => void
  answers: AvailabilityAnswers
  /** The latest ones, also for who began with earlier ones. */
  readAnswers: () => AvailabilityAnswers
  changeAnswer: (date: ApiDate, changes: Partial<AvailabilityDateAnswer>) => void
  /** What the worker's calendar says, also outside the period. */
  availability: AvailabilityByDate
  phoneEvents: readonly PhoneEvent[]
  isSubmitted: boolean
  setIsSubmitted: (isSubmitted: boolean) => void
}

export const AvailabilityUpdateContext = createContext<AvailabilityUpdate | null>(null)

export function useAvailabilityUpdate(): AvailabilityUpdate {
  const update = useContext(AvailabilityUpdateContext)
  if (!update) throw new Error('useAvailabilityUpdate needs an AvailabilityUpdateProvider')
  return update
}

/** The answer of a date in the period, and what changes parts of it. */
export function useAvailabilityDateAnswer(date: ApiDate) {
  const { answers, changeAnswer } = useAvailabilityUpdate()
  const answer = answers[date]
  if (!answer) throw new Error(`${date} is not in the period`)
  return { answer, changeAnswer: (changes: Partial<AvailabilityDateAnswer>) => changeAnswer(date, changes) }
}

/** What was said of the date so many days away, here or in the worker's calendar. */
export function useAvailabilityResponseForDate(
  date: ApiDate,
  offset: number,
): AvailabilityDateAnswer | undefined {
  const { answers, availability } = useAvailabilityUpdate()
  const other = daysFrom(date, offset)
  const answer = answers[other]
  if (answer && isComplete(answer)) return answer
  const entry = availability[other]
  return entry && { ...answerFromCalendar(entry), seen: true }
}

/** The times of shift types that a date offers, and whether what was answered can be sent. */
export function useOfferedTimes(date: ApiDate) {
  const { shiftTypeSet, offersShiftTypes, availability } = useAvailabilityUpdate()
  const { answer } = useAvailabilityDateAnswer(date)
  const entry = availability[date]
  const { starts, ends } = listTimeOptions(
    shiftTypeSet?.shift_types ?? [],
    answer.start_time,
    entry && answerFromCalendar(entry),
  )
  const hasShiftTypes = starts.length > 0
  const isOffered = hasShiftTypes && offersShiftTypes
  const isAmongOffered =
    starts.some(({ value }) => value === answer.start_time) &&
    ends.some(({ value }) => value === toEndValue(answer))
  return {
    starts,
    ends,
    hasShiftTypes,
    /** The worker chooses among them. */
    isOffered,
    canContinue: isComplete(answer) && (answer.response === 'No' || !isOffered || isAmongOffered),
  }
}
