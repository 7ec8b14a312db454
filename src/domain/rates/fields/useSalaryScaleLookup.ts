import { useCallback } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SalaryHouse, SalaryScale } from '@/domain/records/rates'

/** Gives the function that names a scale: one that is only numbered says what it is. */
export function useSalaryScaleTitle(): (title: string) => string {
  const word = useBundleTranslator('words')
  return useCallback(
    (title) => (/^\d+$/.test(title) ? word('salary-scale-x', { scale: title }) : title),
    [word],
  )
}

type SalaryScaleLookup = (
  salaryHouse: Pick<SalaryHouse, 'scales'> | null | undefined,
  scaleKey: string | null | undefined,
) => SalaryScale | undefined

/** Gives the function that finds a scale of a salary house, with the title that it shows with. */
export function useSalaryScaleLookup(): SalaryScaleLookup {
  const nameScale = useSalaryScaleTitle()
  return useCallback(
    (salaryHouse, scaleKey) => {
      const scale = salaryHouse?.scales?.find(({ key }) => key === scaleKey)
      return scale && { ...scale, title: nameScale(scale.title) }
    },
    [nameScale],
  )
}
