import { formatNumber } from '@/core/numbers/format'

/** "1,50"; a dash for what is no number. */
export const formatDecimalAmount = (value: unknown): string =>
  typeof value === 'number' ? formatNumber(value, '0.00') : '-'
