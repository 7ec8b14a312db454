import { useCallback } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'

/** Writes a number of hours as people say it: "minder dan 2 uur", "9 uur", "3 dagen". */
export function useHoursDurationText(): (hours: number, preferMinutes?: boolean) => string {
  const word = useBundleTranslator('words')
  return useCallback(
    (hours, preferMinutes = false) => {
      const length = Math.abs(hours)
      if (length > 48) return word('x-days', { count: Math.round(length / 24) })
      if (length >= 2) return word('x-hours', { hours: Math.round(length) })
      if (preferMinutes) return word('x-minutes', { count: Math.round(length * 60) })
      return word('less-than-hours', { count: Math.floor(length) + 1 })
    },
    [word],
  )
}
