import { useLocale } from '@/core/i18n/locale'
import { formatNumber } from '@/core/numbers/format'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import type { ImportCell } from '../importTypes'
import { isTimeOnly } from '../source/worksheet'

export const isEmptyCell = (value: ImportCell): value is null | undefined | '' =>
  value === undefined || value === null || value === ''

/** A value of the source, as the user knows it from the sheet. */
export function ImportCellValue({ value }: { value: ImportCell }) {
  const { formatDate } = useLocale()
  if (isEmptyCell(value)) return <EmptyValue />
  if (value instanceof Date) return <>{writeMoment(value, formatDate)}</>
  return <>{typeof value === 'number' ? formatNumber(value, '#.[#######]') : String(value)}</>
}

function writeMoment(moment: Date, formatDate: (date: string) => string): string {
  if (Number.isNaN(moment.getTime())) return String(moment)
  const [date = '', clock = ''] = moment.toISOString().split('T')
  const time = clock.slice(0, 5)
  if (isTimeOnly(moment)) return time
  return time === '00:00' ? formatDate(date) : `${formatDate(date)} ${time}`
}
