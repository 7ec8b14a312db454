import { formatNumber } from '@/core/numbers/format'
import { compact } from '@/core/util/lists'

function parsePercentage(entry: unknown): number | null {
  const digits = typeof entry === 'string' && /^\s*(-?\d+(?:[.,]\d+)?)\s*%?\s*$/.exec(entry)?.[1]
  return digits ? Number(digits.replace(',', '.')) : null
}

/** Lets an input for a list of texts edit percentages. */
export const percentageListTransform = {
  /** Texts that aren't a number are dropped. */
  uncast: (texts: readonly unknown[] | null | undefined): number[] =>
    compact((texts ?? []).map(parsePercentage)),
  cast: (percentages: readonly number[] | null | undefined): string[] =>
    (percentages ?? []).map((percentage) => `${formatNumber(percentage, '0.[000]')}%`),
}
