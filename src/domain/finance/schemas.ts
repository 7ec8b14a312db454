/*
 * Checks the forms for cost components, invoice methods and payout methods before they are saved.
 * Each schema first checks the shape of the values, then `superRefine` adds the rules that depend
 * on the type or adapter chosen. A value of the wrong type keeps those later rules from running,
 * whereas a title that is too short doesn't. Every issue they add carries the path of a field, so
 * that the message can be shown there.
 */
import { z } from 'zod/v3'
import { CostComponentType, isExpenseComponent } from '@/domain/enums/costs'
import { endsAfterStart } from '@/domain/validity'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { readsAsIban } from '@/ui/validators/iban'

/**
 * Null and a missing key both pass, so the rules further down have to deal with either.
 */
const optionalNumber = z.number().nullish()
const optionalText = z.string().nullish()

const requiredText: ValidationMessageKey = '@too_small.string'
const endsTooEarly: ValidationMessageKey = '@ends_before_start'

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
        valid_from: optionalText,
        valid_through: optionalText,
      })
      .nullable(),
  })
  .superRefine(({ type, expense_settings }, context) => {
    // Other types may leave the settings null; their shape has been checked by then all the same.
    if (!isExpenseComponent(type)) return
    const refuse = (field: string, message: ValidationMessageKey) =>
      context.addIssue({ code: 'custom', message, path: ['expense_settings', field] })
    const require = (field: string) => refuse(field, requiredText)
    // Null settings are read as empty ones, so a missing `expense_type` is still reported on its
    // own field.
    const { expense_type, unit_label, amount_per_unit, min_value, max_value } = expense_settings ?? {}
    if (!expense_type) require('expense_type')
    // nobody could declare it
    if (!endsAfterStart(expense_settings ?? {})) refuse('valid_through', endsTooEarly)
    // A minimum of 0 or null sets no bound, but a maximum of 0 does count: 5 with 0 is refused, 5
    // with 5 passes.
    if (min_value && typeof max_value === 'number' && min_value > max_value) {
      const path = ['expense_settings', 'max_value']
      context.addIssue({ code: 'too_small', type: 'number', minimum: min_value, inclusive: true, path })
    }
    // The label and the amount per unit are asked for no other expense type.
    if (expense_type !== 'Units') return
    if (!unit_label) require('unit_label')
    // Tested by type and not by truth, so that an amount of 0 is accepted while null isn't.
    if (typeof amount_per_unit !== 'number') require('amount_per_unit')
  })

/** Without these an invoice can't be paid, nor booked by who gets it. */
const senderFields = [
  ...(['name', 'address', 'iban'] as const),
  ...(['vat_registration_number', 'chamber_of_commerce_number'] as const),
]

/**
 * Gives at most one problem per field: an IBAN that is blank is reported as missing, not as
 * invalid.
 */
function findSenderProblem(field: string, value: unknown): ValidationMessageKey | undefined {
  if (typeof value !== 'string' || !value.trim()) return requiredText
  return field === 'iban' && !readsAsIban(value) ? '@invalid_iban' : undefined
}

/** The platform writes what was never filled in as an empty list. */
const senderSchema = z.record(z.unknown()).nullish().catch(null)

/** Without a term the platform would have its invoices paid on the day that it sends them. */
function requirePaymentTerm(
  settings: { due_after_days?: number | null } | null | undefined,
  context: z.RefinementCtx,
) {
  // A term of 0 days is a term and passes; null, a missing key and missing settings don't.
  if (typeof settings?.due_after_days === 'number') return
  const path = ['private_adapter_settings', 'due_after_days']
  context.addIssue({ code: 'custom', message: requiredText, path })
}

export const invoiceMethodSchema = z
  .object({
    title: z.string().min(5),
    adapter: z.string(),
    private_adapter_settings: z
      .object({ due_after_days: optionalNumber, tenant_sender_information: senderSchema })
      .nullish(),
  })
  .superRefine(({ adapter, private_adapter_settings }, context) => {
    // With another adapter neither the term nor the sender is required.
    if (adapter !== 'Dovrania') return
    requirePaymentTerm(private_adapter_settings, context)
    // An empty list has become null through the `catch` of `senderSchema`, so each sender field
    // then reads as undefined and gets its own message.
    const sender = private_adapter_settings?.tenant_sender_information
    for (const field of senderFields) {
      const message = findSenderProblem(field, sender?.[field])
      // Goes on to the next field instead of stopping, so that one attempt shows all that is
      // missing.
      if (!message) continue
      const path = ['private_adapter_settings', 'tenant_sender_information', field]
      context.addIssue({ code: 'custom', message, path })
    }
  })

export const payoutMethodSchema = z
  .object({
    title: z.string().min(5),
    adapter: z.string().min(1),
    labor_relation: z.string().min(1),
    private_adapter_settings: z.object({ due_after_days: optionalNumber }).nullish(),
    // without a method or an amount nobody would ever be charged
    payout_fees: z.array(z.object({ invoice_method_id: z.number(), value: z.number() })).nullish(),
  })
  .superRefine(({ adapter, private_adapter_settings }, context) => {
    if (adapter === 'SelfBilling') requirePaymentTerm(private_adapter_settings, context)
  })
