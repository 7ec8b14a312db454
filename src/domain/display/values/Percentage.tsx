import { formatNumber } from '@/core/numbers/format'

interface PercentageProps {
  value?: number
  /** Then the value is a part of this, else it is the percentage itself. */
  total?: number | null
  /** A pattern of `formatNumber`. */
  format?: string
  /** Writes a plus before what isn't negative. */
  showSign?: boolean
}

export function Percentage({ value = 0, total, format = '0.0', showSign }: PercentageProps) {
  const percentage = total ? (value / total) * 100 : value
  return `${showSign && percentage >= 0 ? '+' : ''}${formatNumber(percentage, format)}%`
}
