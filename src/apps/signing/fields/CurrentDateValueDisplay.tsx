/*
 * Shows the field's value as a date in the format of the current locale, parsing the stored text
 * first, or an empty mark while there is no value.
 */
import styled from '@emotion/styled'
import { parseDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import type { ValueDisplayProps } from './valueDisplay'

/** The date of signing. */
export function CurrentDateValueDisplay({ field }: ValueDisplayProps) {
  const { formatDate } = useLocale()
  return <Line>{field.value ? formatDate(parseDate(field.value)) : <EmptyValue />}</Line>
}

const Line = styled.div`
  font-size: 10px;
  line-height: 1.1;
`
