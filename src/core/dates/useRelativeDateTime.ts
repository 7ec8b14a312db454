import { isThisWeek } from 'date-fns/isThisWeek'
import { isToday } from 'date-fns/isToday'
import { isTomorrow } from 'date-fns/isTomorrow'
import { isYesterday } from 'date-fns/isYesterday'
import { useCallback } from 'react'
import { useLocale } from '../i18n/locale'
import { useBundleTranslator } from '../i18n/useI18n'
import { AmsterdamDate } from './amsterdamDate'
import { dateFormats, formatTime } from './format'
import { type DateValue, parseDate } from './parse'

const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()

/** Gives the text of a time in lists and messages: "vandaag om 08:30", "Maandag om 08:30" or the whole date. */
export function useRelativeDateTime(): (
  value: DateValue | null | undefined,
  mode?: 'both' | 'past' | 'future',
) => string {
  const word = useBundleTranslator('words')
  const { formatDate, formatDateTime } = useLocale()
  return useCallback(
    (value, mode = 'both') => {
      if (!value) return '-'
      const date = new AmsterdamDate(parseDate(value))
      const time = formatTime(date)
      if (isToday(date)) return word('today-at', { time })
      if (isYesterday(date)) return word('yesterday-at', { time })
      if (isTomorrow(date)) return word('tomorrow-at', { time })
      if (mode !== 'both' && isThisWeek(date, { weekStartsOn: 1 })) {
        return word('weekday-at', { day: capitalize(formatDate(date, dateFormats.weekDay)), time })
      }
      return formatDateTime(date)
    },
    [word, formatDate, formatDateTime],
  )
}
