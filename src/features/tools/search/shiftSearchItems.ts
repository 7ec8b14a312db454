/*
 * Describes shifts as search items, with the location as label and the day, times, status, role,
 * worker and id as facts to find them by. describeShifts is a plain function that gets records and
 * texts handed to it; useShiftSearchItems feeds it from the store, and the search through all
 * records calls it directly with texts from useShiftTexts.
 */
import { memoize } from 'es-toolkit/function'
import { useMemo } from 'react'
import { formatDate, formatTime } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import type { Locale } from '@/core/i18n/translationValue'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncResources } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { OnCallShiftType, ShiftStatus } from '@/domain/enums/shifts'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Location, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { SearchItemMeta, StaffSearchItem } from './searchItem'

/** The records that shifts refer to: shifts that hold their own are slow to come by in great numbers. */
export interface ShiftRelations {
  locations: readonly Location[]
  workers: readonly Worker[]
  roles: readonly Role[]
}

/**
 * What describing needs from hooks, gathered in one object so that describeShifts can run outside
 * of React.
 */
export interface ShiftTexts {
  locale: Locale
  titleOfStatus: (status: string) => string
  titleOfOnCallType: (type: string) => string
  titleOfRole: (role: Role, internal: boolean) => string
  nameOfWorker: ReturnType<typeof useNameOfWorker>
}

export function useShiftTexts(): ShiftTexts {
  const { locale } = useLocale()
  const titleOfStatus = useEnumLabel(ShiftStatus)
  const titleOfOnCallType = useEnumLabel(OnCallShiftType)
  const titleOfRole = useTitleOfRole()
  const nameOfWorker = useNameOfWorker()
  // The object is a dependency of the memos that describe the shifts. A new one on each render
  // would describe all of them again each time.
  return useMemo(
    () => ({ locale, titleOfStatus, titleOfOnCallType, titleOfRole, nameOfWorker }),
    [locale, titleOfStatus, titleOfOnCallType, titleOfRole, nameOfWorker],
  )
}

/**
 * Where two records have the same id, the last one stays.
 */
const keyById = <Model extends { id: RecordId }>(records: readonly Model[]) =>
  new Map(records.map((record) => [record.id, record]))

/** Describes shifts for the search; many share their day, times and location. */
export function describeShifts(
  shifts: readonly Shift[],
  relations: ShiftRelations,
  texts: ShiftTexts,
  hideDate = false,
): StaffSearchItem[] {
  // Built once per call, so that each shift takes a lookup and not a search through all records.
  const locations = keyById(relations.locations)
  const workers = keyById(relations.workers)
  const roles = keyById(relations.roles)
  // The caches live as long as this call. The locale therefore needs no place in the key: another
  // locale means another call.
  const writeDate = memoize((date: string) => formatDate(date, texts.locale))
  const writeTime = memoize((time: string) => formatTime(time))

  function describeStatus({ status, worker_id }: Shift): SearchItemMeta | false {
    const { icon, color } = ShiftStatus.enum[status]
    // Told only where a worker is set and the status isn't "Booked": a cancelled shift of worker 5
    // gets the fact, an open one without a worker doesn't. The false is dropped by compact below.
    const isTelling = Boolean(worker_id) && status !== 'Booked'
    return isTelling && { key: 'status', icon, color, label: texts.titleOfStatus(status) }
  }

  function describeOnCallType({ on_call_shift_type: type }: Shift): SearchItemMeta | undefined {
    if (!type) return
    const { icon, color } = OnCallShiftType.enum[type]
    return { key: 'on-call', icon, color, label: texts.titleOfOnCallType(type) }
  }

  return shifts.map((shift) => {
    const { id, date, starts_at, ends_at, status } = shift
    // Undefined both for a shift without a worker and for one whose worker isn't in the list; the
    // avatar and the worker's fact are then left out.
    const worker = shift.worker_id ? workers.get(shift.worker_id) : undefined
    const role = roles.get(shift.role_id)
    // The status must be a key of ShiftStatus, since taking fields from undefined would throw and
    // no shift would be described.
    const { icon, color } = ShiftStatus.enum[status]
    // compact takes out the facts that don't apply, and the others keep this order. The worker is
    // found by the plain name but shown by the one from nameOfWorker, which can tell namesakes
    // apart.
    return {
      key: `shift-${id}`,
      type: 'Shift',
      id,
      label: getLocationTitle(locations.get(shift.location_id)),
      icon,
      color,
      avatarForUser: worker?.user,
      meta: compact<SearchItemMeta>([
        !hideDate && { key: 'date', icon: 'calendar', label: writeDate(date) },
        { key: 'times', icon: 'clock', label: `${writeTime(starts_at)} - ${writeTime(ends_at)}` },
        describeStatus(shift),
        role && {
          key: 'role',
          icon: toIconName(role.icon ?? undefined) ?? 'tag',
          label: texts.titleOfRole(role, true),
        },
        worker && {
          key: 'worker',
          icon: modelIcons.worker.icon,
          label: getWorkerName(worker),
          displayLabel: texts.nameOfWorker(worker),
        },
        describeOnCallType(shift),
        { key: 'id', icon: 'hashtag', label: String(id) },
      ]),
    }
  })
}

/** The shifts as staff can find them; `hideDate` where all are of one day. */
export function useShiftSearchItems(shifts: readonly Shift[], hideDate = false): StaffSearchItem[] {
  const relations = useSyncResources('locations', 'workers', 'roles')
  const texts = useShiftTexts()
  // Describes again when any of the four changes, so a caller should pass the same array of shifts
  // while its content is the same.
  return useMemo(
    () => describeShifts(shifts, relations, texts, hideDate),
    [shifts, relations, texts, hideDate],
  )
}
