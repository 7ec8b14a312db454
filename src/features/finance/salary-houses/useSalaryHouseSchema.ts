import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SalaryHouse } from '@/domain/records/rates'

const step = z.number().nullish()

const missingNumber = (value: unknown) => ({
  code: z.ZodIssueCode.invalid_type,
  expected: z.ZodParsedType.number,
  received: value === null ? z.ZodParsedType.object : z.ZodParsedType.undefined,
})

/** The scales are on the screen, and count, for this rate type only. */
const withoutHiddenScales = (house: Partial<SalaryHouse>) =>
  house.rate_type === 'Scales' ? house : { ...house, scales: null }

/** The rules for a salary house: its title, and what is needed to lay out its scales. */
export function useSalaryHouseSchema() {
  const t = useBundleTranslator('modules.salary-houses.form')
  return useMemo(() => {
    const scale = z
      .object({
        key: z.string().min(1),
        title: z.string().min(1),
        has_steps: z.boolean(),
        min_step: step,
        max_step: step,
      })
      .superRefine(({ has_steps, min_step, max_step }, context) => {
        for (const [name, value] of Object.entries({ min_step, max_step })) {
          const isNumber = typeof value === 'number'
          if (has_steps && !isNumber) context.addIssue({ ...missingNumber(value), path: [name] })
          if (has_steps || !isNumber) continue
          context.addIssue({ code: 'custom', message: t('error.should-be-empty'), path: [name] })
        }
        if (!has_steps || typeof min_step !== 'number' || typeof max_step !== 'number') return
        if (max_step >= min_step) return
        const message = t('error.max-step-too-low', { min: min_step })
        context.addIssue({ code: 'custom', message, path: ['max_step'] })
      })
    const house = z.object({ title: z.string().min(3), scales: z.array(scale).nullish() })
    return z.preprocess((data) => withoutHiddenScales(data as Partial<SalaryHouse>), house)
  }, [t])
}
