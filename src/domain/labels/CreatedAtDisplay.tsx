/*
 * Shows a moment, together with its creator when one is known. The fields of the model go before
 * the loose `at` and `user`.
 */
import type { User } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import type { PlatformRecord } from '@/core/store/record'
import type { ApiDateTime } from '@/domain/records/values'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { UserLabel } from './UserLabel'

interface CreatedAtDisplayProps {
  model?: Pick<PlatformRecord, 'created_at'> & { created_by_user?: User | null }
  /** For what the record doesn't tell. */
  at?: ApiDateTime | null
  user?: User | null
}

/** When a record was made, and by whom. */
export function CreatedAtDisplay({ model, at, user }: CreatedAtDisplayProps) {
  const { formatDateTime } = useLocale()
  // Moment and creator fall back separately, so a model with a date but no creator can be
  // completed with `user`.
  const moment = model?.created_at ?? at
  const creator = model?.created_by_user ?? user
  // Without a creator the bare date remains, or an empty value if that is missing too.
  if (!creator) return moment ? formatDateTime(moment) : <EmptyValue />
  return (
    <UserLabel user={creator}>{moment && <SmallText muted>{formatDateTime(moment)}</SmallText>}</UserLabel>
  )
}
