/*
 * Writes a number of bytes in a readable unit, up to GB.
 */
import { formatNumber } from '@/core/numbers/format'

const units = ['B', 'kB', 'MB', 'GB']

export const bytesPerMegabyte = 1024 ** 2

/** "340 kB", "1,2 MB" */
export function formatFileSize(bytes: number): string {
  // For 1,258,291 bytes log2 is about 20.3, so step is 2: MB. Zero counts as 1 here.
  const step = Math.min(Math.floor(Math.log2(Math.max(bytes, 1)) / 10), units.length - 1)
  return `${formatNumber(bytes / 1024 ** step, step > 1 ? '0,0.[0]' : '0,0')} ${units[step]}`
}
