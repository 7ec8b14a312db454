import { formatHours } from '@/core/dates/format'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Figures } from './Figures'

/** Decimal hours as a clock writes them; none are a dash. */
export const HoursValue = ({ value }: { value?: number | null }) =>
  value ? <Figures>{formatHours(value)}</Figures> : <EmptyValue />
