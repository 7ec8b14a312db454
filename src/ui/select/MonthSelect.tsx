/*
 * Offers the twelve months by name in the user's locale, with their numbers as values.
 */
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Select } from './Select'
import type { SelectProps } from './selectProps'

/** A month of the year, from 1 to 12. */
export function MonthSelect<Value>(props: Omit<SelectProps<Value>, 'options'>) {
  const t = useBundleTranslator('components.select.month')
  const { formatDate } = useLocale()
  // The fifteenth stays in its month whatever the time zone; index 0 becomes value 1.
  const options = useMemo(
    () =>
      Array.from({ length: 12 }, (_, index) => ({
        value: index + 1,
        label: formatDate(new Date(2024, index, 15), 'MMMM'),
      })),
    [formatDate],
  )
  // A placeholder in the props replaces this one.
  return <Select placeholder={t('placeholder')} {...props} options={options} />
}
