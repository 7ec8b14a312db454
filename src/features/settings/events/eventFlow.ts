import Fuse from 'fuse.js'
import { routeWithQuery } from '@/core/routes/paths'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { CommunicationTargetGroup } from '@/domain/enums/communication'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { readTargetGroup } from '../messages/messageConfiguration'

/** An event with the messages about it. */
export interface EventWithMessages extends CommunicableEvent {
  message_configurations: MessageConfiguration[]
}

/** The events in the order in which they happen. */
export const joinEvents = (
  events: readonly CommunicableEvent[],
  configurations: readonly MessageConfiguration[],
): EventWithMessages[] =>
  events
    .map((event) => ({
      ...event,
      message_configurations: configurations.filter(
        ({ triggered_by_event }) => triggered_by_event === event.id,
      ),
    }))
    .sort((one, other) => one.phase_order - other.phase_order)

/** The events that a text may mean, best first; all of them without a text. */
export function searchEvents(events: readonly EventWithMessages[], text: string) {
  const typed = text.trim()
  if (!typed) return events
  const search = new Fuse(events, {
    keys: ['description', 'title', 'name', 'phase'],
    threshold: 0.1,
    ignoreLocation: true,
    minMatchCharLength: 2,
  })
  return search.search(typed).map(({ item }) => item)
}

export const isForGroup = (event: CommunicableEvent, group: CommunicationTargetGroup): boolean =>
  Boolean(event.target_group_keys?.includes(group))

/** The groups that have a column of their own among these events. */
export const listShownGroups = (events: readonly CommunicableEvent[]): CommunicationTargetGroup[] =>
  (['Worker', 'Client'] as const).filter((group) => events.some((event) => isForGroup(event, group)))

/** Who hears nothing of an event yet, and has no column that offers it. */
export function listMissingGroups(
  { target_group_keys, message_configurations }: EventWithMessages,
  shownGroups: readonly CommunicationTargetGroup[],
): CommunicationTargetGroup[] {
  const told = message_configurations.map(({ target_group }) => readTargetGroup(target_group))
  const possible = target_group_keys?.length ? target_group_keys : ['User' as const]
  return [...new Set([...possible, 'TenantAdmin' as const])].filter(
    (group) => !shownGroups.includes(group) && !told.includes(group),
  )
}

/** Where a message about the event is made for a target group. */
export const messageConfigurationCreateUri = (
  event: Pick<CommunicableEvent, 'id'> | undefined,
  target: CommunicationTargetGroup | undefined,
): string =>
  routeWithQuery(staffRoutes.settings('messageConfigurations').create)({ event: event?.id, target })
