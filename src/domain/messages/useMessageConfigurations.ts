import { useOptionalSyncResource, useSyncResource } from '@/core/store/readers'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { MessageConfiguration } from '@/domain/records/templates'
import { findShiftAlertConfiguration, reachesAnyone } from './channels'

/**
 * Whether a message is set up that tells a group of people of an event. Undefined without any message about
 * it: the platform may know what happens by another name, and tell them all the same.
 */
export function useIsTold(event: string, group: CommunicationTargetGroup): boolean | undefined {
  const messages = useOptionalSyncResource('messageConfigurations').filter(
    ({ triggered_by_event }) => triggered_by_event === event,
  )
  if (!messages.length) return undefined
  return messages.some((message) => message.target_group === group && reachesAnyone(message))
}

/** Whether workers can hear of new shifts that suit them. */
export const useNewShiftNotificationsEnabled = (): boolean =>
  useIsTold('Planning\\ShiftsCreatedForWorkerSearchProfile', 'Worker') ?? false

/** How workers hear of urgent shifts; undefined when they don't. */
export const useShiftAlertsConfigured = (): MessageConfiguration | undefined =>
  findShiftAlertConfiguration(useSyncResource('messageConfigurations'))

/** Whether workers hear that they are booked. */
export const useWorkersHearOfBookings = (): boolean | undefined =>
  useIsTold('Planning\\ShiftsBooked', 'Worker')

/** Whether contacts can hear that someone is booked at their place. */
export const useClientsHearOfBookings = (): boolean | undefined =>
  useIsTold('Planning\\ShiftsBooked', 'Client')

/** Who hears of a booking, as the texts name them. */
export function useBookingAudience({
  hasContacts = true,
} = {}): 'everyone' | 'worker' | 'client' | 'nobody' | 'unknown' {
  const isWorkerTold = useWorkersHearOfBookings()
  const isClientTold = useClientsHearOfBookings() && hasContacts
  if (isWorkerTold === undefined) return 'unknown'
  if (isWorkerTold) return isClientTold ? 'everyone' : 'worker'
  return isClientTold ? 'client' : 'nobody'
}
