import type { User } from '@/core/auth/user'
import { getChannelAddress, getMessageChannelsForUser } from '@/domain/messages/channels'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import type { CommunicationPreference, MessageConfiguration } from '@/domain/records/templates'

/** Messages of which a worker may choose how they come. */
export interface OfferedMessages {
  title: string
  configuration: MessageConfiguration
  /** Those that reach the worker. */
  channels: CommunicationChannel[]
  /** On which the worker gets them now. */
  chosen: CommunicationChannel[]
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
    .map((configuration) => ({
      title: translate(configuration.communication_preference_title) || configuration.triggered_by_event,
      configuration,
      channels: configuration.channels.filter((channel) => getChannelAddress(user, channel) !== null),
      chosen: getMessageChannelsForUser({
        messageConfiguration: configuration,
        preference: preferences.find((one) => one.message_configuration_id === configuration.id),
        user,
      }),
    }))
    .sort((one, other) => (one.title < other.title ? -1 : Number(one.title > other.title)))
}
