import { useMemo } from 'react'
import { canSeeClientDetails, listConnectedClients } from '@/blocks/find-work/clientDetails'
import { daysFrom } from '@/core/dates/days'
import { formatTime } from '@/core/dates/format'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isUnconfirmedOptation } from '@/domain/shifts/rules'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import type { Card } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import { formatAvailability } from '../availability/formatAvailability'
import { useOpenAvailabilityRequests } from '../availability/openRequests'
import { useAvailabilityPaths } from '../availability/useAvailabilityPaths'
import { useWorkerCalendar } from './context'
import { listShiftDates } from './dayStates'
import { usePhoneEvents } from './usePhoneEvents'
import { useShiftDescription, useWorkerShiftListItems } from './useWorkerShiftListItems'

const namespace = 'modules.worker-calendar.event-list'

/** All that the calendar has on one date, as cards. */
export function useDateEventListItems(date: ApiDate): Card[] {
  const { bookedShifts } = useWorkerCalendar()
  const shifts = useMemo(
    () => bookedShifts.filter((shift) => listShiftDates(shift).includes(date)),
    [bookedShifts, date],
  )
  return [
    ...useWorkerShiftListItems({ shifts, showStatus: true, forDate: date }),
    ...useOptatedShiftItems(date),
    ...useAvailabilityItems(date),
    ...usePhoneEventItems(date),
  ]
}

function useOptatedShiftItems(date: ApiDate): Card[] {
  const { tt, word } = useI18n()
  // staff have this calendar too, and the texts for workers speak to them
  const ofPlanning = useBundleTranslator('modules.planning.cell-details')
  const { worker, optatedShifts } = useWorkerCalendar()
  const { isStaff } = useAvailabilityPaths(worker)
  const describe = useShiftDescription(date)
  const today = useToday()
  const connectedClientIds = listConnectedClients(
    useSyncFilteredModels('relationships', { worker_id: worker.id }),
  )
  const namesPlace = ({ client_id, flow_configuration }: Shift) =>
    isStaff || canSeeClientDetails(flow_configuration, connectedClientIds.has(client_id))
  return optatedShifts
    .filter((shift) => listShiftDates(shift).includes(date))
    .map((shift) => {
      const { times, tags, facts, ...card } = describe(shift)
      return {
        ...card,
        // a response alone doesn't tell for whom the work is
        ...(!namesPlace(shift) && { title: shift.location_city || tt(shift.role?.title) }),
        ...modelIcons.optation,
        subTitle: times,
        // a response to what has gone by can't be changed any more
        linkTo: isStaff || shift.date < today ? undefined : workerAppRoutes.findWork.forShift(shift.id),
        tags: compact<TagDescriptor>([
          { key: 'optated', color: modelIcons.optation.color, label: word('optated') },
          // nobody can be booked on what they said yes to before
          isUnconfirmedOptation(shift.optation) && {
            key: 'changed',
            icon: 'exclamation-triangle',
            color: 'attention',
            label: ofPlanning('shift-changed-after-optation'),
          },
          ...tags,
        ]),
        meta: Object.values(facts),
      }
    })
}

/** What was filled in for the date, or else who asks for it. */
function useAvailabilityItems(date: ApiDate): Card[] {
  const { t, word } = useI18n(namespace)
  const { formatDateTime } = useLocale()
  const { worker, availability, showEditAvailabilityModal } = useWorkerCalendar()
  const { isStaff, update } = useAvailabilityPaths(worker)
  const today = useToday()
  const request = useOpenAvailabilityRequests(worker).find(
    ({ from_date, through_date }) => from_date <= date && date <= through_date,
  )
  const entry = availability[date]
  if (entry) {
    const isAvailable = entry.type === 'Available'
    const { updated_at } = entry
    return [
      {
        key: 'availability',
        icon: isAvailable ? 'thumbs-up' : 'thumbs-down',
        color: isAvailable ? 'success' : 'danger',
        title: isAvailable ? t('available', { times: formatAvailability(entry) }) : t('unavailable'),
        meta: [
          updated_at && { key: 'entered', label: labelled(word('entered'), formatDateTime(updated_at)) },
        ],
        actions: [
          {
            key: 'edit',
            icon: 'pencil',
            label: word('edit'),
            onAction: () => showEditAvailabilityModal(date),
          },
        ],
      },
    ]
  }
  // what has gone by isn't asked any more
  if (!request || date < today) return []
  return [
    {
      key: 'availability-request',
      icon: modelIcons.availabilityRequest.icon,
      title: t('availability-request'),
      linkTo: isStaff ? update : workerAppRoutes.availability.update({ aanvraag: request.id }),
    },
  ]
}

function usePhoneEventItems(date: ApiDate): Card[] {
  const { word } = useI18n()
  const phone = usePhoneEvents(date, daysFrom(date, 1))
  if (phone.status !== 'success') return []
  return phone.events.map((event) => ({
    key: `phone-${event.id}`,
    icon: 'mobile-iphone',
    title: event.title,
    meta: [
      event.isAllDay
        ? { key: 'times', icon: 'calendar-day', label: word('all-day') }
        : {
            key: 'times',
            icon: 'clock',
            label: `${formatTime(event.startsAt, date)} - ${formatTime(event.endsAt, date)}`,
          },
      event.location && { key: 'location', icon: 'map-marker-alt', label: event.location },
      !event.isDefaultCalendar &&
        event.calendarTitle && { key: 'calendar', icon: 'tag', label: event.calendarTitle },
    ],
  }))
}
