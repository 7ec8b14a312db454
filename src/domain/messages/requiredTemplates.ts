import { uniq } from 'es-toolkit'
import { CommunicationChannel } from '@/domain/enums/communication'
import type { MessageConfiguration } from '@/domain/records/templates'

/** The texts without which a message says nothing; one that is for the inbox alone needs its line there. */
export function listRequiredTemplates({
  channels,
  hide_from_inbox,
}: Partial<Pick<MessageConfiguration, 'channels' | 'hide_from_inbox'>>) {
  const ofChannels = uniq(
    (channels ?? []).flatMap((channel) => CommunicationChannel.enum[channel].requiredTemplates),
  )
  return ofChannels.length || hide_from_inbox ? ofChannels : (['short_message_templates'] as const)
}
