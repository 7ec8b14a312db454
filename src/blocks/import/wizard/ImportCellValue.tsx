import { useLocale } from '@/core/i18n/locale'
import { formatNumber } from '@/core/numbers/format'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import type { ImportCell } from '../importTypes'
import { writeCell } from '../mapping/readCell'
import { isEmptyCell } from '../source/worksheet'

/** A value of the source, as the user knows it from the sheet. */
export function ImportCellValue({ value }: { value: ImportCell }) {
  const { formatDate } = useLocale()
  if (isEmptyCell(value)) return <EmptyValue />
  return typeof value === 'number' ? formatNumber(value, '#.[#######]') : writeCell(value, formatDate)
}
