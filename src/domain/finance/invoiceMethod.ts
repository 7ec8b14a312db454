import { findFirstMatchingRule } from '@/domain/rates/rules/priority'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { Shift } from '@/domain/records/shifts'

/**
 * How a shift is invoiced: by its own method, or while it has none that exists, by the first whose conditions it
 * meets. Those look at the records that belong to the shift.
 */
export const findInvoiceMethod = (
  methods: readonly InvoiceMethod[],
  shift: Pick<Shift, 'invoice_method_id'>,
): InvoiceMethod | undefined =>
  methods.find(({ id }) => id === shift.invoice_method_id) ?? findFirstMatchingRule(methods, shift)
