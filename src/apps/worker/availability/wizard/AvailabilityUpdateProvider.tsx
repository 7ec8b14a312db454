/*
 * Works out the dates of an update, holds the answers for them and offers both through a context.
 * For each date, an answer given here counts while it is up to date with the calendar; after that
 * one is derived from the calendar entry and the stored answer. A change goes to storage as well
 * as to state, and the new state has the answers worked out again. The current date is read from
 * the address instead of being kept here.
 */
import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import { daysFrom, listDays } from '@/core/dates/days'
import { useToday } from '@/core/dates/useToday'
import { useQueryParam } from '@/core/query/useQueryParam'
import { type AvailabilityByDate, useWorkerAvailability } from '@/domain/availability/useWorkerAvailability'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { usePhoneEvents } from '../../calendar/usePhoneEvents'
import {
  type AvailabilityDateAnswer,
  firstAnswer,
  type GivenAnswer,
  giveAnswer,
  isUpToDate,
  readStoredAnswer,
  storeAnswer,
} from './answers'
import { type AvailabilityUpdate, AvailabilityUpdateContext } from './context'
import { toEndValue } from './timeOptions'

interface AvailabilityUpdateProviderProps
  extends Pick<AvailabilityUpdate, 'worker' | 'request' | 'shiftTypeSet'> {
  fromDate: ApiDate
  throughDate: ApiDate
  children: ReactNode
}

/** Holds the answers that a worker gives for the dates of a period, until they are sent. */
export function AvailabilityUpdateProvider({
  worker,
  request,
  shiftTypeSet,
  fromDate,
  throughDate,
  children,
}: AvailabilityUpdateProviderProps) {
  const today = useToday()
  // Days gone by are left out: a period from the 1st through the 10th, opened on the 4th, begins
  // on the 4th.
  const firstDate = fromDate > today ? fromDate : today
  // Kept between renders, because the answers are worked out anew whenever this list is another
  // one.
  const dates = useMemo(() => listDays(firstDate, throughDate), [firstDate, throughDate])
  const [dateInAddress, setDateInAddress] = useQueryParam({ name: 'datum' })
  // A date in the address that is missing or lies outside the period falls back to the first one.
  const currentDate = dates.find((date) => date === dateInAddress) ?? firstDate
  const [offersShiftTypes, setOffersShiftTypes] = useState(true)
  const [isSubmitted, setIsSubmitted] = useState(false)
  const availability = useWorkerAvailability(worker.id)
  const { answers, readAnswers, changeAnswer } = useAnswers(worker.id, dates, availability)
  // The end passed on is the day after the last date: the 11th for a period through the 10th.
  const phone = usePhoneEvents(firstDate, daysFrom(throughDate, 1))

  return (
    <AvailabilityUpdateContext
      value={{
        worker,
        request,
        shiftTypeSet,
        offersShiftTypes,
        setOffersShiftTypes,
        dates,
        currentDate,
        setCurrentDate: setDateInAddress,
        answers,
        readAnswers,
        changeAnswer,
        availability,
        phoneEvents: phone.status === 'success' ? phone.events : [],
        isSubmitted,
        setIsSubmitted,
      }}
    >
      {children}
    </AvailabilityUpdateContext>
  )
}

/**
 * Answers count as the same when these descriptions match. A yes is compared along with its times,
 * anything else by its response alone, so times left over on a no make no difference.
 */
const describeAnswer = (answer: AvailabilityDateAnswer) =>
  answer.response === 'Yes' ? `${answer.start_time} ${toEndValue(answer)}` : answer.response

/** Whether something else has come in place of an answer that was never sent. */
const isReplaced = (stored: GivenAnswer | undefined, answer: AvailabilityDateAnswer): boolean =>
  Boolean(stored?.response) &&
  stored?.entry !== undefined &&
  describeAnswer(stored) !== describeAnswer(answer)

function useAnswers(workerId: RecordId, dates: readonly ApiDate[], availability: AvailabilityByDate) {
  const owner = useOwnerKey()
  const [given, setGiven] = useState<Readonly<Record<ApiDate, GivenAnswer>>>({})
  const answers = useMemo(
    () =>
      Object.fromEntries(
        dates.map((date) => {
          const entry = availability[date]
          const own = given[date]
          // Past this line the date has no usable answer from this session, and only its being
          // seen may still be carried over.
          if (own && isUpToDate(own, entry)) return [date, own]
          const stored = readStoredAnswer(owner, workerId, date)
          const answer = firstAnswer(entry, stored)
          // once sent, the calendar may say the same before the platform has answered
          const seen = Boolean(own?.seen && describeAnswer(own) === describeAnswer(answer))
          return [date, { ...answer, seen, isOverruled: isReplaced(stored, answer) }]
        }),
      ),
    [owner, workerId, dates, availability, given],
  )
  const latest = useRef(answers)
  // Without a list of dependencies this runs after each render that is committed, so the ref keeps
  // pace with the answers on screen.
  useLayoutEffect(() => {
    latest.current = answers
  })
  // Gives code that has been waiting the answers of the latest render instead of those it started
  // with. The submit button relies on this for its comparison.
  const readAnswers = useCallback(() => latest.current, [])
  const changeAnswer = useCallback(
    (date: ApiDate, changes: Partial<AvailabilityDateAnswer>) => {
      const entry = availability[date]
      // A date outside the period has no entry in the answers, so a change to it starts from the
      // calendar alone.
      const before = answers[date] ?? firstAnswer(entry, undefined)
      const answer = giveAnswer({ ...before, ...changes, isOverruled: false }, entry)
      storeAnswer(owner, workerId, date, answer)
      // Builds on the current state, so that several changes made before the next render don't
      // undo each other's dates.
      setGiven((current) => ({ ...current, [date]: answer }))
    },
    [owner, workerId, answers, availability],
  )
  return { answers, readAnswers, changeAnswer }
}
