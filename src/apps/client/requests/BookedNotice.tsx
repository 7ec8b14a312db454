import { uniq } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { isSameWork } from '@/domain/shifts/rules'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Callout } from '@/ui/primitives/notices/Callout'
import type { ClientRequest } from './model/clientRequest'

interface BookedNoticeProps {
  request: ClientRequest
  /** What the form is for. */
  deed: 'edit' | 'cancel'
}

/** Of a shift for several workers a form holds the places that are left, and does nothing to the others. */
export function BookedNotice({ request: { shifts, location, role }, deed }: BookedNoticeProps) {
  const { t } = useI18n(`client.requests.${deed}`)
  const jobId = shifts[0]?.job_id ?? null
  const bookedHere = useSyncResource('shifts').filter(
    (shift) =>
      shift.status === 'Booked' &&
      shift.location_id === location.id &&
      shift.role_id === role.id &&
      (shift.job_id ?? null) === jobId,
  )
  const copies = bookedHere.filter(
    ({ date, reason_for_copy }) =>
      reason_for_copy === 'MultipleWorkersRequired' && shifts.some((open) => open.date === date),
  )
  // who took the last place has the shift itself, at the times of the copies
  const booked = bookedHere.filter((shift) => [...shifts, ...copies].some((each) => isSameWork(each, shift)))
  const count = uniq(booked.map(({ worker_id }) => worker_id)).length
  if (!count) return null
  return <Callout icon={modelIcons.booking.icon} variant="warning" message={t('booked', { count })} />
}
