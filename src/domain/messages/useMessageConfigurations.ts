import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { MessageConfiguration } from '@/domain/records/templates'

/** The messages that an event gives, to one target group or to all. */
export function useMessageConfigurations(
  event: string,
  targetGroup?: MessageConfiguration['target_group'],
): MessageConfiguration[] {
  const configurations = useSyncResource('messageConfigurations')
  return useMemo(
    () =>
      configurations.filter(
        ({ triggered_by_event, target_group }) =>
          triggered_by_event === event && (!targetGroup || target_group === targetGroup),
      ),
    [configurations, event, targetGroup],
  )
}

/** Whether workers can hear of new shifts that suit them. */
export const useNewShiftNotificationsEnabled = (): boolean =>
  useMessageConfigurations('Planning\\ShiftsCreatedForWorkerSearchProfile', 'Worker').length > 0

/** How workers hear of urgent shifts; undefined when they don't. */
export const useShiftAlertsConfigured = (): MessageConfiguration | undefined =>
  useMessageConfigurations('Planning\\ShiftAlertRecipientCreated')[0]
