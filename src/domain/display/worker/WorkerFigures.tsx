/*
 * Reduces a worker's relationships to at most two items of a list: what has been worked, and what
 * holds now. The relationships, narrowed to a client or location where one is given, become one
 * summary, and two hooks each make an item of it, or undefined when there is nothing to tell. Both
 * hooks call their own hooks before any early return, so that React meets them in the same order
 * on each render.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import type { RecordId } from '@/domain/records/values'
import { HumanRelationshipStatus } from '@/domain/relationships/relationships'
import { type JoinedRelationship, useRelationships } from '@/domain/relationships/useRelationships'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { type MetaItem, MetaList } from '@/ui/lists/MetaList'
import { summarizeRelationships } from './relationshipSummary'

/**
 * Made for JoinedRelationship, so that latest keeps the joined location whose name is shown.
 */
type Summary = ReturnType<typeof summarizeRelationships<JoinedRelationship>>

export interface WorkerFiguresProps {
  workerId: RecordId
  /** Counts only the work for this client, or at this location. */
  clientId?: RecordId | null
  locationId?: RecordId | null
  /** On a location's own page it goes without saying where the work was. */
  forLocation?: boolean
}

/** How much the worker has worked and where, and when the next time is. */
export function WorkerFigures({ workerId, clientId, locationId, forLocation }: WorkerFiguresProps) {
  const relationships = useRelationships({
    worker: { id: workerId },
    client: clientId ? { id: clientId } : undefined,
    location: locationId ? { id: locationId } : undefined,
  })
  const summary = summarizeRelationships(relationships)
  const worked = useWorkedItem(summary, forLocation)
  // Only the wording of a status changes with this, as in "Werkte er vorige week" on a client's
  // page; the labels for a next or last shift stay the same.
  const current = useCurrentItem(summary, clientId || locationId ? 'there' : undefined)
  return <MetaList items={[worked, current]} gap={[1, 3]} />
}

function useWorkedItem(
  { hasStarted, workedShifts, locationCount, latest }: Summary,
  forLocation?: boolean,
): MetaItem | undefined {
  const { word } = useI18n()
  const nameOfLocation = useNameOfLocation()
  // One relationship past 'Introduced' is enough, so a worker with only a first booking still
  // reads as 0 shifts worked.
  if (!hasStarted) return undefined
  const shifts = word('x-shifts-worked', { count: workedShifts })
  if (forLocation || !workedShifts) return { key: 'worked', icon: 'history', label: shifts }
  // The count and latest come from the same relationships, those with a last worked date, so with
  // a count of 1 latest is at that one location.
  const places =
    locationCount === 1
      ? word('at-location', { location: nameOfLocation(latest?.location) })
      : word('at-x-locations', { count: locationCount })
  return { key: 'worked', icon: 'history', label: `${shifts} ${places}` }
}

/** The worker's most telling status; without one the next shift, or else the last. */
function useCurrentItem({ humanStatus, next, latest }: Summary, variant?: 'there'): MetaItem | undefined {
  const { t } = useI18n('modules.workers.profile-card')
  const { formatAgo, formatFuture } = useLocale()
  const translateEnum = useTranslateEnum()
  // A status wins even when a shift is booked.
  if (humanStatus) {
    const { icon, color } = HumanRelationshipStatus.enum[humanStatus]
    return {
      key: 'status',
      icon: toIconName(icon),
      color,
      label: translateEnum(HumanRelationshipStatus, humanStatus, {}, variant),
      useColorForText: true,
    }
  }
  if (next?.next_booked_shift_date) {
    const future = formatFuture(next.next_booked_shift_date)
    // A last worked date anywhere in the summary makes it "again": booked for 1 April after work
    // in January is a return, without that work a first time.
    const key = latest ? 'starts-working-again' : 'starts-working-first-time'
    return { ...modelIcons.booking, key: 'next', label: t(key, { future }) }
  }
  if (!latest?.last_worked_shift_date) return undefined
  const ago = formatAgo(latest.last_worked_shift_date)
  return { key: 'last', icon: 'calendar-day', color: 'muted', label: t('last-shift', { ago }) }
}
