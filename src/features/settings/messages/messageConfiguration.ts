import { CommunicationChannel, CommunicationTargetGroup } from '@/domain/enums/communication'
import { listRequiredTemplates } from '@/domain/messages/requiredTemplates'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { modelToFormData } from '@/ui/forms/modelToFormData'

type TargetGroup = MessageConfiguration['target_group']

/** Messages to nobody in particular are for users. */
export const readTargetGroup = (group: TargetGroup): CommunicationTargetGroup => group ?? 'User'

/** Workers switch these on and off in their search profile. */
const eventsOfSearchProfile = [
  'Planning\\ShiftAlertRecipientCreated',
  'Planning\\ShiftsCreatedForWorkerSearchProfile',
]

/** Whether the people of a target group may choose how they hear of an event. */
export const allowsCommunicationPreference = (eventName: string, targetGroup: TargetGroup): boolean =>
  readTargetGroup(targetGroup) !== 'Worker' || !eventsOfSearchProfile.includes(eventName)

export const hasCommunicationPreferences = (group: TargetGroup): boolean =>
  Boolean(CommunicationTargetGroup.enum[readTargetGroup(group)].hasCommunicationPreferences)

/** The channels that are used whatever happens: the first one is used already. */
export const pruneAlwaysUsed = (
  alwaysUsed: readonly CommunicationChannel[] | null | undefined,
  channels: readonly CommunicationChannel[],
): CommunicationChannel[] => (alwaysUsed ?? []).filter((channel) => channels.indexOf(channel) > 0)

/** The texts that a message needs, each with the channels that need it. */
export const listNeededTemplates = (
  configuration: Pick<MessageConfiguration, 'channels'> & Partial<MessageConfiguration>,
) =>
  listRequiredTemplates(configuration).map((name) => ({
    name,
    channels: configuration.channels.filter((channel) =>
      CommunicationChannel.enum[channel].requiredTemplates.includes(name),
    ),
  }))

interface FormDataInput {
  event: Pick<CommunicableEvent, 'id' | 'name'>
  targetGroup?: TargetGroup
  configuration?: MessageConfiguration
  availableChannels: readonly CommunicationChannel[]
}

/** What the form starts from; channels that the tenant no longer offers are gone at the next save. */
export function buildFormData(input: FormDataInput): Partial<MessageConfiguration> {
  const { event, configuration, availableChannels } = input
  const targetGroup = configuration?.target_group ?? input.targetGroup
  const channels = (configuration?.channels ?? []).filter((channel) => availableChannels.includes(channel))
  return {
    triggered_by_event: event.id,
    hide_from_inbox: false,
    category: 'Default',
    ...(configuration && modelToFormData(configuration)),
    target_group: targetGroup,
    channels,
    always_use_channels: pruneAlwaysUsed(configuration?.always_use_channels, channels),
    enable_communication_preference:
      allowsCommunicationPreference(event.name, targetGroup) &&
      Boolean(configuration?.enable_communication_preference),
  }
}
