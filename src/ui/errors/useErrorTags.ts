/*
 * Turns an error of unknown shape into the tags that go with its message. The error can carry
 * whole records, which are labelled as they stand, or mere ids, which are looked up in the store.
 * The list is built from both and again when a looked-up record changes.
 */
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { modelIcons } from '../icons/modelIcons'
import type { TagDescriptor } from '../primitives/Tags'
import { readErrorDetails } from './errorDetails'

/**
 * Sets apart the tags made from records inside the error; those found by id in the store go
 * without it.
 */
const asideLook = { plain: true, color: 'muted' } as const

/** Tags that say whom and what an error concerns; records that arrive later add theirs. */
export function useErrorTags(error: unknown): TagDescriptor[] {
  const { word, tt } = useI18n()
  const { formatDate } = useLocale()
  // The reader returns a new object on each call, so without this memo the one below would build
  // the tags on every render.
  const details = useMemo(() => readErrorDetails(error), [error])
  const worker = useSyncModel('workers', details.workerId)
  const client = useSyncModel('clients', details.clientId)
  const location = useSyncModel('locations', details.locationId)

  return useMemo(() => {
    const { shift, rowNumber, date } = details
    const role = shift?.role?.title
    // The order here is the order on screen, and compact drops the entries whose condition fails.
    // Row 0 still gets its tag, as the check is against undefined. Keys can repeat, as when an
    // error has both a worker and a worker_id; ErrorMessage adds the index to them.
    return compact<TagDescriptor>([
      ...details.tags.map((tag) => ({ key: tag, icon: 'tag' as const, label: tag })),
      details.worker && {
        key: 'worker_id',
        icon: modelIcons.worker.icon,
        label: getWorkerName(details.worker),
        ...asideLook,
      },
      shift && {
        key: 'shift_id',
        icon: 'calendar',
        label: `${formatDate(shift.date)} (#${shift.id})`,
        ...asideLook,
      },
      shift?.location && {
        key: 'location_id',
        icon: modelIcons.location.icon,
        label: getLocationTitle(shift.location),
        ...asideLook,
      },
      role && { key: 'role_id', icon: 'user-tag', label: tt(role), ...asideLook },
      rowNumber !== undefined && {
        key: 'row_index',
        icon: 'table-rows',
        label: word('row-x', { row: rowNumber }),
        color: 'primary',
      },
      worker && { key: 'worker_id', icon: modelIcons.worker.icon, label: getWorkerName(worker) },
      client && { key: 'client_id', icon: modelIcons.client.icon, label: client.name },
      location && { key: 'location_id', icon: modelIcons.location.icon, label: getLocationTitle(location) },
      date && { key: 'date', icon: 'calendar', label: formatDate(date) },
    ])
  }, [details, worker, client, location, word, tt, formatDate])
}
