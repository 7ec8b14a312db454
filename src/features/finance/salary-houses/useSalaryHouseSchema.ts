import { useMemo } from 'react'
import { z } from 'zod/v3'
import { agreedRateSchema } from '@/blocks/rates/rateAgreementSchema'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SalaryHouse } from '@/domain/records/rates'
import { dayOf, endsAfterStart } from '@/domain/validity'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const step = z.number().nullish()

const day = z.string().nullish()

/** One that ends before it begins would never count: the wages of before would go on. */
const version = z
  .object({ rate_agreement: agreedRateSchema.nullish(), valid_from: day, valid_through: day })
  .refine(endsAfterStart, {
    path: ['valid_through'],
    message: '@ends_before_start' satisfies ValidationMessageKey,
  })

const missingNumber = (value: unknown) => ({
  code: z.ZodIssueCode.invalid_type,
  expected: z.ZodParsedType.number,
  received: value === null ? z.ZodParsedType.object : z.ZodParsedType.undefined,
})

/** What is on the screen, and counts, for the chosen rate type; a version that is over needs no rate any more. */
function pickWhatCounts({ title, rate_type, scales, versions = [] }: Partial<SalaryHouse>) {
  const setsRate = rate_type === 'Fixed' || rate_type === 'ShiftTypeSet'
  const today = toApiDate(new Date())
  return {
    title,
    scales: rate_type === 'Scales' ? scales : null,
    versions: versions.map(({ valid_from, valid_through, rate_agreement }) => ({
      valid_from,
      valid_through,
      ...(setsRate && !(valid_through && dayOf(valid_through) < today) && { rate_agreement }),
    })),
  }
}

/** The rules for a salary house: its title, what is needed to lay out its scales, its periods, and the rate that it sets. */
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
    const house = z.object({
      title: z.string().min(3),
      scales: z.array(scale).nullish(),
      versions: z.array(version),
    })
    return z.preprocess((data) => pickWhatCounts(data as Partial<SalaryHouse>), house)
  }, [t])
}
