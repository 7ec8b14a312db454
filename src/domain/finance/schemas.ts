import { z } from 'zod/v3'
import { CostComponentType, isExpenseComponent } from '@/domain/enums/costs'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const optionalNumber = z.number().nullish()
const optionalText = z.string().nullish()

/** The settings that an expense can't be declared without. */
export const costComponentSchema = z
  .object({
    title: z.string().min(2),
    type: CostComponentType.schema,
    expense_settings: z
      .object({
        expense_type: optionalText,
        unit_label: optionalText,
        min_value: optionalNumber,
        max_value: optionalNumber,
        amount_per_unit: optionalNumber,
      })
      .nullable(),
  })
  .superRefine(({ type, expense_settings }, context) => {
    if (!isExpenseComponent(type)) return
    const message: ValidationMessageKey = '@too_small.string'
    const require = (field: string) =>
      context.addIssue({ code: 'custom', message, path: ['expense_settings', field] })
    const { expense_type, unit_label, amount_per_unit, min_value, max_value } = expense_settings ?? {}
    if (!expense_type) require('expense_type')
    // nobody could declare it
    if (min_value && typeof max_value === 'number' && min_value > max_value) {
      const path = ['expense_settings', 'max_value']
      context.addIssue({ code: 'too_small', type: 'number', minimum: min_value, inclusive: true, path })
    }
    if (expense_type !== 'Units') return
    if (!unit_label) require('unit_label')
    if (typeof amount_per_unit !== 'number') require('amount_per_unit')
  })

export const invoiceMethodSchema = z.object({ title: z.string().min(5), adapter: z.string() })

export const payoutMethodSchema = z.object({
  title: z.string().min(5),
  adapter: z.string().min(1),
  labor_relation: z.string().min(1),
  // without a method nobody would ever be charged
  payout_fees: z.array(z.object({ invoice_method_id: z.number() })).nullish(),
})
