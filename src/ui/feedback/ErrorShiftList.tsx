import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useSyncModels } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { modelIcons } from '../icons/modelIcons'
import { List } from '../lists/List'
import type { MetaItem } from '../lists/MetaList'
import type { ShiftOfError } from './shiftErrors'

export interface ErrorShiftListProps {
  shifts: readonly ShiftOfError[]
  /** Also says so when a shift's location or worker can't be found. */
  showUnknown?: boolean
}

/** The shifts that an error is about, with where and for whom they are. */
export default function ErrorShiftList({ shifts, showUnknown = false }: ErrorShiftListProps) {
  const { locale, formatDate } = useLocale()
  const locations = useSyncModels(
    'locations',
    shifts.map((shift) => shift.location_id),
  )
  const workers = useSyncModels(
    'workers',
    shifts.map((shift) => shift.worker_id),
  )

  function toMeta(key: 'location' | 'worker', records: readonly PlatformRecord[], id?: number | null) {
    const record = records.find((other) => other.id === id)
    // a shift that is still to be booked has no worker
    if (!record && !(showUnknown && id)) return
    return { key, label: getRecordTitle(record, locale, '{UNKNOWN}'), ...modelIcons[key] } satisfies MetaItem
  }

  return (
    <List
      asWindowSection
      items={shifts.map((shift) => ({
        key: showUnknown ? String(shift.id) : `shift-error-${shift.id}`,
        icon: modelIcons.shift.icon,
        color: 'danger' as const,
        title: `${formatDate(shift.date)} (${formatShiftTimes(shift)})`,
        meta: compact([
          toMeta('location', locations, shift.location_id),
          toMeta('worker', workers, shift.worker_id),
        ]),
      }))}
    />
  )
}
