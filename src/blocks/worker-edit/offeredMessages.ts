import { difference, intersection, xor } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { WorkerPreferences } from '@/domain/actions/workerProfile'
import { getChannelAddress, getMessageChannelsForUser } from '@/domain/messages/channels'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import type { CommunicationPreference, MessageConfiguration } from '@/domain/records/templates'
import { listRows, type RecordRows } from '@/ui/forms/recordRows'

/** Messages of which a worker may choose how they come. */
export interface OfferedMessages {
  title: string
  configuration: MessageConfiguration
  /** Those that reach the worker. */
  channels: CommunicationChannel[]
  /** On which the worker gets them now. */
  chosen: CommunicationChannel[]
  /** What the worker has chosen once; some of it may not reach them now. */
  preference: CommunicationPreference | undefined
}

interface OfferedMessagesInput {
  configurations: readonly MessageConfiguration[]
  preferences: readonly CommunicationPreference[]
  user: User
  translate: (text: MessageConfiguration['communication_preference_title']) => string
}

/** What a worker can set for each kind of message, by title. */
export function listOfferedMessages(input: OfferedMessagesInput): OfferedMessages[] {
  const { configurations, preferences, user, translate } = input
  return configurations
    .filter(
      ({ target_group, enable_communication_preference, channels }) =>
        target_group === 'Worker' && enable_communication_preference && channels.length > 0,
    )
    .map((configuration) => {
      const preference = preferences.find((one) => one.message_configuration_id === configuration.id)
      return {
        title: translate(configuration.communication_preference_title) || configuration.triggered_by_event,
        configuration,
        channels: configuration.channels.filter((channel) => getChannelAddress(user, channel) !== null),
        chosen: getMessageChannelsForUser({ messageConfiguration: configuration, preference, user }),
        preference,
      }
    })
    .sort((one, other) => (one.title < other.title ? -1 : Number(one.title > other.title)))
}

type Choice = WorkerPreferences['communication_preferences'][number]

/**
 * Leaves out the messages that the worker left as they were. Saved as a choice, the channels of today would
 * keep a message from the app that is installed tomorrow. One that was chosen and is out of reach stays chosen.
 */
export const pickChoices = (messages: readonly OfferedMessages[], rows: RecordRows<Choice>): Choice[] =>
  messages.flatMap(({ configuration, channels: offered, preference, chosen }) => {
    const outOfReach = difference(preference?.channels ?? [], offered)
    return listRows([configuration], rows)
      .filter(({ channels }) => preference || xor(channels, chosen).length > 0)
      .map((row) => ({
        ...row,
        channels: intersection(configuration.channels, [...row.channels, ...outOfReach]),
      }))
  })
