/*
 * Describes the columns in which the schema table editor lets someone fill in salary scales,
 * rebuilt when the translator or the locale changes.
 */
import { useMemo } from 'react'
import type { TableAttribute } from '@/blocks/settings/SchemaTableEditor'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { stepLimits } from '../rates/ratesTable'

/** What there is to fill in of a scale, a column each. */
export function useSalaryScaleAttributes(): TableAttribute[] {
  const t = useBundleTranslator('modules.salary-houses.form.scales')
  const { locale } = useLocale()
  return useMemo(() => {
    // The editor takes labels per locale, so the translated text is filed under the current one
    // alone.
    const label = (text: string) => ({ label: { [locale]: text } })
    // Both step columns share these limits; null is allowed because a scale can go without steps.
    const step = {
      type: 'number',
      nullable: true,
      decimals: 0,
      minValue: stepLimits.min,
      maxValue: stepLimits.max,
      columnWidth: 100,
    } as const
    return [
      { name: 'title', type: 'text', ...label(t('scale')) },
      { name: 'comment', type: 'text', nullable: true, ...label(t('comment')) },
      { name: 'has_steps', type: 'boolean', columnWidth: 80, ...label(t('has-steps')) },
      { name: 'min_step', ...step, ...label(t('min-step')) },
      { name: 'max_step', ...step, ...label(t('max-step')) },
    ]
  }, [t, locale])
}
