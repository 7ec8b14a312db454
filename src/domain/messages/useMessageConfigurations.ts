import { useOptionalSyncResource, useSyncResource } from '@/core/store/readers'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { MessageConfiguration } from '@/domain/records/templates'
import { findShiftAlertConfiguration, reachesAnyone } from './channels'

/** Whether a message is set up that tells a group of people of an event. */
export const useIsTold = (event: string, group: CommunicationTargetGroup): boolean =>
  useOptionalSyncResource('messageConfigurations').some(
    (configuration) =>
      configuration.triggered_by_event === event &&
      configuration.target_group === group &&
      reachesAnyone(configuration),
  )

/** Whether workers can hear of new shifts that suit them. */
export const useNewShiftNotificationsEnabled = (): boolean =>
  useIsTold('Planning\\ShiftsCreatedForWorkerSearchProfile', 'Worker')

/** How workers hear of urgent shifts; undefined when they don't. */
export const useShiftAlertsConfigured = (): MessageConfiguration | undefined =>
  findShiftAlertConfiguration(useSyncResource('messageConfigurations'))

/** Whether workers hear that they are booked. */
export const useWorkersHearOfBookings = (): boolean => useIsTold('Planning\\ShiftsBooked', 'Worker')

/** Whether contacts can hear that someone is booked at their place. */
export const useClientsHearOfBookings = (): boolean => useIsTold('Planning\\ShiftsBooked', 'Client')

/** Who hears of a booking, as the texts name them. */
export function useBookingAudience({ hasContacts = true } = {}): 'everyone' | 'worker' | 'client' | 'nobody' {
  const isWorkerTold = useWorkersHearOfBookings()
  const isClientTold = useClientsHearOfBookings() && hasContacts
  if (isWorkerTold) return isClientTold ? 'everyone' : 'worker'
  return isClientTold ? 'client' : 'nobody'
}
