/*
 * Offers a run of years, as numbers in rising order, through the general `Select`.
 */
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Select } from './Select'
import type { SelectProps } from './selectProps'

interface YearSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  minYear?: number
  /** The first year that isn't offered any more. */
  maxYear?: number
}

/**
 * 2020 and 2023 give 2020, 2021 and 2022; a `maxYear` at or below `minYear` gives no options.
 */
export function YearSelect<Value>({ minYear = 1900, maxYear = 2030, ...props }: YearSelectProps<Value>) {
  const t = useBundleTranslator('components.select.year')
  const options = useMemo(
    () =>
      Array.from({ length: Math.max(0, maxYear - minYear) }, (_, index) => ({
        value: minYear + index,
        label: String(minYear + index),
      })),
    [minYear, maxYear],
  )
  // A placeholder among the props replaces the translated one; the options come last, so nothing
  // replaces them.
  return <Select placeholder={t('placeholder')} {...props} options={options} />
}
