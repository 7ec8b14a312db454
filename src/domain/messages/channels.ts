import { uniq } from 'es-toolkit/array'
import type { PushToken } from '@/core/auth/user'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import type { WorkerSearchProfile } from '@/domain/records/people'
import type { CommunicationPreference, MessageConfiguration } from '@/domain/records/templates'
import type { MatchingSettings } from '@/domain/records/tenantSettings'
import type { RecordId } from '@/domain/records/values'

/** What tells how a person can be reached. */
export interface Addressee {
  email?: string | null
  phone_number?: string | null
  fcm_tokens?: readonly Pick<PushToken, 'token'>[] | null
}

/** Where a channel reaches someone: an address, a number or the tokens of devices; null when it can't. */
export function getChannelAddress(user: Addressee, channel: CommunicationChannel): string | string[] | null {
  switch (channel) {
    case 'Email':
      return user.email || null
    case 'SMS':
      return user.phone_number || null
    case 'PushNotification':
      return user.fcm_tokens?.length ? user.fcm_tokens.map(({ token }) => token) : null
    default:
      return null
  }
}

/** Whether a message is to be found anywhere once it is sent. */
export const reachesAnyone = ({
  channels,
  hide_from_inbox,
}: Partial<Pick<MessageConfiguration, 'channels' | 'hide_from_inbox'>>): boolean =>
  Boolean(channels?.length) || !hide_from_inbox

/** The channels on which a user gets the messages of one configuration. */
export function getMessageChannelsForUser({
  messageConfiguration,
  preference,
  user,
  validateChannelAddresses = true,
}: {
  messageConfiguration: Pick<MessageConfiguration, 'channels' | 'always_use_channels'>
  preference?: { channels?: readonly CommunicationChannel[] | null } | null
  user: Addressee
  validateChannelAddresses?: boolean
}): CommunicationChannel[] {
  const isReachable = (channel: CommunicationChannel) => getChannelAddress(user, channel) !== null
  const { channels, always_use_channels } = messageConfiguration
  const preferred = preference?.channels
    ? preference.channels.filter((channel) => !validateChannelAddresses || isReachable(channel))
    : channels.filter(isReachable).slice(0, 1)
  return uniq([...preferred, ...always_use_channels.filter(isReachable)])
}

export interface ShiftAlertSettings {
  isEnabled: boolean
  channels: CommunicationChannel[]
}

/** What tells whether and how a worker hears of shifts. */
export interface ShiftAlertReceiver {
  searchProfiles?: readonly Pick<WorkerSearchProfile, 'receive_shift_alerts'>[] | null
  user?:
    | (Addressee & {
        communication_preferences?:
          | readonly Pick<CommunicationPreference, 'message_configuration_id' | 'channels'>[]
          | null
      })
    | null
}

export type ShiftAlertConfiguration = Pick<
  MessageConfiguration,
  'id' | 'triggered_by_event' | 'channels' | 'always_use_channels' | 'hide_from_inbox'
>

/** What a message about an alert is sent upon. */
export const shiftAlertEvent = 'Planning\\ShiftAlertRecipientCreated'

/** None when alerts would reach nobody. */
export const findShiftAlertConfiguration = <Configuration extends ShiftAlertConfiguration>(
  configurations: readonly Configuration[],
): Configuration | undefined =>
  configurations.find(
    (configuration) => configuration.triggered_by_event === shiftAlertEvent && reachesAnyone(configuration),
  )

const findPreference = (worker: ShiftAlertReceiver, configurationId: RecordId) =>
  worker.user?.communication_preferences?.find(
    ({ message_configuration_id }) => message_configuration_id === configurationId,
  )

/** Whether a worker gets shift alerts, and on which channels. */
export function getShiftAlertSettings({
  worker,
  settings,
  resources,
  messageConfiguration = findShiftAlertConfiguration(resources.messageConfigurations),
}: {
  worker: ShiftAlertReceiver
  /** Count for workers without a search profile. */
  settings: Partial<Pick<MatchingSettings, 'receive_shift_alerts'>>
  resources: { messageConfigurations: readonly ShiftAlertConfiguration[] }
  messageConfiguration?: ShiftAlertConfiguration
}): ShiftAlertSettings {
  const isWanted = !!(worker.searchProfiles?.[0] ?? settings).receive_shift_alerts
  if (!messageConfiguration || !isWanted) return { isEnabled: false, channels: [] }
  const preference = findPreference(worker, messageConfiguration.id)
  const channels = worker.user
    ? getMessageChannelsForUser({ messageConfiguration, preference, user: worker.user })
    : []
  const { hide_from_inbox } = messageConfiguration
  return { isEnabled: reachesAnyone({ channels, hide_from_inbox }), channels }
}
