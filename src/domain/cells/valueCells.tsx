// The cells of plain values. Tables draw thousands of them: each is as little as its value allows.
import type { DateValue } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Distance } from '@/domain/display/values/Distance'
import { EmailLink } from '@/domain/display/values/EmailLink'
import { Figures } from '@/domain/display/values/Figures'
import { HoursValue } from '@/domain/display/values/HoursValue'
import { Percentage } from '@/domain/display/values/Percentage'
import { PhoneLink } from '@/domain/display/values/PhoneLink'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'

/**
 * The value is unknown because a column can read anything, so the cells below mostly test its type
 * before they format it.
 */
export interface CellProps {
  /** What the column reads from the row. */
  value?: unknown
}

/**
 * This goes by truthiness: null, undefined, 0 and '' all read as "no", so a missing value can't be
 * told from false.
 */
export function BooleanCell({ value }: CellProps) {
  const word = useBundleTranslator('words')
  return value ? (
    <IconLabel icon="check-circle" color="success" label={word('yes')} />
  ) : (
    <IconLabel icon="ban" color="muted" label={word('no')} />
  )
}

/**
 * Zero is a number and gets drawn; a numeric string such as '12' is not.
 */
const isNumber = (value: unknown): value is number => typeof value === 'number'

/**
 * The length is tested because every() is true for an empty list. One wrong item refuses the whole
 * list: [5, null] is drawn as empty.
 */
const isAmount = (value: unknown): value is number | number[] =>
  isNumber(value) || (Array.isArray(value) && value.length > 0 && value.every(isNumber))

export const CurrencyCell = ({ value }: CellProps) =>
  isAmount(value) ? <Figures>{formatCurrency(value)}</Figures> : <EmptyValue />

export const PercentageCell = ({ value }: CellProps) =>
  isNumber(value) ? (
    <Figures>
      <Percentage value={value} format="0.0[0]" />
    </Figures>
  ) : (
    <EmptyValue />
  )

/**
 * For anything but a number this yields false, which React draws as nothing.
 */
export const HoursCell = ({ value }: CellProps) => isNumber(value) && <HoursValue value={value} />

/**
 * A string only has to be non-empty; whether it holds a date is not checked here.
 */
const isDate = (value: unknown): value is DateValue =>
  value instanceof Date || (typeof value === 'string' && value !== '')

/**
 * The hook comes before the test of the value, so that it runs on every render.
 */
export function DateCell({ value }: CellProps) {
  const { formatDate } = useLocale()
  return isDate(value) && <Figures>{formatDate(value)}</Figures>
}

export function DateTimeCell({ value }: CellProps) {
  const { formatDateTime } = useLocale()
  return isDate(value) && <Figures>{formatDateTime(value)}</Figures>
}

export const DistanceCell = ({ value }: CellProps) => (
  <Figures>
    <Distance km={value} />
  </Figures>
)

export const EmailCell = ({ value }: CellProps) =>
  typeof value === 'string' && value !== '' && <EmailLink address={value} truncate />

/**
 * The double negation turns 0 and '' into false; a bare 0 would be drawn by React as the digit.
 */
export const PhoneCell = ({ value }: CellProps) =>
  (isNumber(value) || typeof value === 'string') && !!value && <PhoneLink number={value} />
