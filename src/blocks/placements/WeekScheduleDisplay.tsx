/*
 * Turns a week schedule into short lines of text and shows one below the other. The text is made
 * apart from the component, so that it can be had without rendering.
 */
import { groupBy } from 'es-toolkit'
import { getWeekDayName } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import type { Locale } from '@/core/i18n/translationValue'
import { labelled } from '@/core/text/labelled'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'

const writeTimes = ({ start_time, end_time }: WeekScheduleDay) => `${start_time ?? ''} - ${end_time ?? ''}`

/** A line for each pair of times, with the days that have them. */
export function describeSchedule({ same_for_all_days, days }: WeekSchedule, locale: Locale): string[] {
  // The first day speaks for all of them; without days there is no line.
  if (same_for_all_days) return days.slice(0, 1).map(writeTimes)
  // One time is enough to keep a day; the missing one is left blank.
  const worked = days.filter(({ start_time, end_time }) => start_time || end_time)
  // Grouping by the written times makes each line unique, which the display relies on for its
  // keys.
  return Object.entries(groupBy(worked, writeTimes)).map(([times, sameDays]) =>
    labelled(sameDays.map(({ day_of_week }) => getWeekDayName(day_of_week, locale, true)).join(', '), times),
  )
}

/** The usual times of a week. */
export function WeekScheduleDisplay({ schedule }: { schedule: WeekSchedule }) {
  const { locale } = useLocale()
  return (
    <div>
      {describeSchedule(schedule, locale).map((line) => (
        <div key={line}>{line}</div>
      ))}
    </div>
  )
}
