import { useCallback } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import type { RateAgreement, SalaryHouse, SalaryScale } from '@/domain/records/rates'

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

/** Gives the function that names the scale and the step of a rate: "FWG 35: Trede 2". */
export function useAgreedScaleTitle() {
  const word = useBundleTranslator('words')
  const findScale = useSalaryScaleLookup()
  return (
    salaryHouse: Pick<SalaryHouse, 'scales'> | undefined,
    { scale_key, scale_step: step }: RateAgreement,
  ): string => {
    const title = findScale(salaryHouse, scale_key)?.title
    // a step of a scale that was taken away says nothing
    if (!title) return ''
    return typeof step === 'number' ? labelled(title, word('salary-step-x', { step })) : title
  }
}
