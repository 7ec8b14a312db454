import { useLocale } from '@/core/i18n/locale'
import { formatNumber } from '@/core/numbers/format'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import type { ImportCell } from '../importTypes'

export const isEmptyCell = (value: ImportCell): value is null | undefined | '' =>
  value === undefined || value === null || value === ''

/** A value of the source, as the user knows it from the sheet. */
export function ImportCellValue({ value }: { value: ImportCell }) {
  const { formatDate } = useLocale()
  if (isEmptyCell(value)) return <EmptyValue />
  if (value instanceof Date) return <>{writeMoment(value, formatDate)}</>
  return <>{typeof value === 'number' ? formatNumber(value, '#.[#######]') : String(value)}</>
}

/** Sheets keep a time of day as a moment on one of the first days that they know. */
const firstRealYear = 1905

function writeMoment(moment: Date, formatDate: (date: string) => string): string {
  if (Number.isNaN(moment.getTime())) return String(moment)
  const [date = '', clock = ''] = moment.toISOString().split('T')
  const time = clock.slice(0, 5)
  if (moment.getUTCFullYear() < firstRealYear) return time
  return time === '00:00' ? formatDate(date) : `${formatDate(date)} ${time}`
}
