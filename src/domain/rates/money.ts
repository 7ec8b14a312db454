import type { Rate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'

/** Far more than the noise that sums of amounts gather, in cents. */
const noise = 1e-6

/**
 * Rounds to whole cents as the amount is written, halves away from zero, so that a credit takes back what was
 * asked: 1.005 gives 1.01 and -2.675 gives -2.68. Noise doesn't count: 150% of 10.03 is stored as
 * 15.044999999999998 and gives 15.05.
 */
export const roundToCents = (amount: Money): Money =>
  // never the zero below zero
  (Math.sign(amount) * Math.floor(Math.abs(amount) * 100 + 0.5 + noise)) / 100 + 0

export const roundRate = ({ withoutVat, withVat }: Rate): Rate => ({
  withoutVat: roundToCents(withoutVat),
  withVat: roundToCents(withVat),
})

export const addRates = (a: Rate, b: Rate): Rate => ({
  withoutVat: a.withoutVat + b.withoutVat,
  withVat: a.withVat + b.withVat,
})

export const sumRates = (lines: readonly { rate: Rate }[]): Rate =>
  lines.reduce((sum, { rate }) => addRates(sum, rate), { withoutVat: 0, withVat: 0 })
