/*
 * Puts a time into words by its distance in days from today in Amsterdam. The day comes from
 * useToday and is a dependency of the callback, so after midnight callers get a new function and
 * their texts follow.
 */
import { useCallback } from 'react'
import { useLocale } from '../i18n/locale'
import { useBundleTranslator } from '../i18n/useI18n'
import { isSameISOWeek } from './calendar'
import { daysBetween } from './days'
import { dateFormats, formatTime } from './format'
import { type DateValue, toApiDate } from './parse'
import { useToday } from './useToday'

const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()

/** Gives the text of a time in lists and messages: "vandaag om 08:30", "Maandag om 08:30" or the whole date. */
export function useRelativeDateTime(): (
  value: DateValue | null | undefined,
  mode?: 'both' | 'past' | 'future',
) => string {
  const word = useBundleTranslator('words')
  const { formatDate, formatDateTime } = useLocale()
  const today = useToday()
  return useCallback(
    (date, mode = 'both') => {
      if (!date) return '-'
      const days = daysBetween(today, toApiDate(date))
      const time = formatTime(date)
      if (days === 0) return word('today-at', { time })
      if (days === -1) return word('yesterday-at', { time })
      if (days === 1) return word('tomorrow-at', { time })
      // A weekday needs a mode with a direction and a date in the same Monday-to-Sunday week: on
      // Wednesday 1 May, Sunday 5 May gets its name and Monday 6 May the whole date.
      if (mode !== 'both' && isSameISOWeek(date, today)) {
        return word('weekday-at', { day: capitalize(formatDate(date, dateFormats.weekDay)), time })
      }
      return formatDateTime(date)
    },
    [word, formatDate, formatDateTime, today],
  )
}
