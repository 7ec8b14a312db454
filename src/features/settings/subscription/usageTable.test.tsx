// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { MonthlyUsage } from '@/domain/records/usage'
import { UsageTable } from './UsageTable'

/**
 * All counts and the discount are 0, so their cells should be empty, and 100 makes the VAT easy to
 * follow: 21, and 121 in all.
 */
const month: MonthlyUsage = {
  ...{ id: 1, month: '2026-11-01', number_of_hours: 1200, shift_costs: 100 },
  ...{ number_of_invoices: 0, invoice_costs: 0, number_of_worker_invoices: 0, worker_invoice_costs: 0 },
  ...{ number_of_signed_contracts: 0, signed_contract_costs: 0 },
  ...{ costs: 100, discount: 0, discount_percentage: 0, costs_after_discount: 100 },
}

// The empty text in the second list is the discount of this month.
test.each([
  [false, ['€ 100,00', '€ 21,00', '€ 121,00']],
  // another month has one
  [true, ['€ 100,00', '', '€ 100,00', '€ 21,00', '€ 121,00']],
])('a month without invoices; with a column for discounts: %s', (hasDiscounts, costs) => {
  const { container } = renderForUser(<UsageTable months={[month]} hasDiscounts={hasDiscounts} />)
  // Amounts may hold non-breaking spaces, which wouldn't equal the plain ones typed above.
  const cells = [...container.querySelectorAll('td')].map((cell) => readText(cell).replaceAll('\u00a0', ' '))
  // Skips month and hours; the three empty cells are the counts.
  expect(cells.slice(2)).toEqual(['', '', '', ...costs])
})
