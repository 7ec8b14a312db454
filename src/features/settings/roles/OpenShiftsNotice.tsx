/*
 * Warns how many open shifts a role still has from today on, counted from the shifts in the store.
 */
import type { ComponentProps } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import type { Role } from '@/domain/records/settings'
import { isOpenShift } from '@/domain/shifts/rules'
import { useStoredShifts } from '@/domain/shifts/useStoredShifts'
import { InfoMessage } from '@/shell/page/InfoMessage'

interface OpenShiftsNoticeProps extends Pick<ComponentProps<typeof InfoMessage>, 'margin'> {
  roleId: Role['id']
}

/** Nobody can be booked on the shifts of a role that is put away or deleted. */
export function OpenShiftsNotice({ roleId, margin }: OpenShiftsNoticeProps) {
  const { t } = useI18n('settings.roles.form')
  const today = toApiDate(new Date())
  // Both dates are in the notation of the API, so they can be compared as they are. A shift of
  // today still counts, one of yesterday does not.
  const { length: count } = useStoredShifts().filter(
    (shift) => shift.role_id === roleId && isOpenShift(shift) && shift.date >= today,
  )
  // With a count of zero there is nothing to warn about, so no message is shown.
  if (!count) return null
  return <InfoMessage iconColor="warning" message={t('open-shifts', { count })} margin={margin} />
}
