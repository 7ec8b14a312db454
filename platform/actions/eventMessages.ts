import type { User } from '@/core/auth/user'
import { getChannelAddress, getMessageChannelsForUser } from '@/domain/messages/channels'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { MessageConfiguration } from '@/domain/records/templates'
import type { RecordId } from '@/domain/records/values'
import type { CommunicableEventName } from '../data/settings/communicableEvents'
import { addWords, writeMessage } from '../messageTemplates'
import { modelClassOf, type TableName } from '../tables'
import { settingsOf } from '../tenantSettings'
import type { ActionContext } from './action'
import { describeRecipient, describeShifts, listShifts } from './shiftAlerts'

export type MessageContext = Pick<ActionContext, 'database' | 'now' | 'user'>

export interface Recipient {
  userId: RecordId
  /** Whom the message is about. */
  record: readonly [table: TableName, id: RecordId]
  /** Which the message may list. */
  shifts?: readonly Shift[]
  /** Which it may tell of them. */
  rate?: 'worker_rate' | 'client_rate'
}

export interface Telling {
  recipients: readonly Recipient[]
  /** The page that the message leads to. */
  url: string
  notes?: string | null
}

interface MessageEvent {
  name: CommunicableEventName
  about: readonly [table: TableName, id: RecordId]
  /** What a group of people hears of it. */
  findTelling: (group: CommunicationTargetGroup | null | undefined) => Telling | undefined
}

/** All others who plan, or those whom the agency has named as its administrators. */
export function listColleagues(
  { database, user }: MessageContext,
  group: 'Planner' | 'TenantAdmin',
): Recipient[] {
  const { tenant_admin_user_ids: administrators } = settingsOf(database, 'Communication')
  return database
    .all('users')
    .filter(({ id, login_disabled, type }) => type === 'Staff' && id !== user.id && !login_disabled)
    .filter(({ id }) => group === 'Planner' || administrators.includes(id))
    .map(({ id }) => ({ userId: id, record: ['users', id], rate: 'client_rate' }))
}

/** With the notes, also where the agency's own text has no place for them. */
function writeTexts(
  configuration: MessageConfiguration,
  { notes, url }: Telling,
  recipient: User,
  { rate, shifts = [] }: Recipient,
) {
  const texts = writeMessage(configuration, {
    fields: {
      notes,
      url,
      recipient: describeRecipient(recipient),
      shifts: shifts.length ? describeShifts(shifts) : undefined,
    },
    widgets: { 'shift-list': ({ show_rate }) => listShifts(shifts, show_rate ? rate : undefined) },
  })
  return notes ? addWords(texts, configuration, 'notes', notes) : texts
}

/** Sends the messages that the agency has set up for an event. */
export function tellOfEvent(context: MessageContext, { name, about, findTelling }: MessageEvent): void {
  const { database, now, user: sender } = context
  const configurations = database
    .all('messageConfigurations')
    .filter(({ triggered_by_event }) => triggered_by_event === name)
  for (const configuration of configurations) {
    const telling = findTelling(configuration.target_group)
    for (const recipient of telling?.recipients ?? []) {
      const { userId, record } = recipient
      const user = database.find('users', userId)
      const texts = telling && user && writeTexts(configuration, telling, user, recipient)
      // one without a channel may have no text yet
      if (!texts || !Object.values(texts).some(Boolean)) continue
      // who chose before the agency took the choice away gets what the agency says
      const preference = configuration.enable_communication_preference
        ? database
            .all('communicationPreferences')
            .find((one) => one.user_id === userId && one.message_configuration_id === configuration.id)
        : undefined
      // who once chose a channel that the message has no longer finds it in the inbox
      const channels = getMessageChannelsForUser({
        messageConfiguration: configuration,
        preference,
        user,
      }).filter((channel) => configuration.channels.includes(channel))
      database.insert('messages', {
        ...texts,
        // a short text has no button of its own
        call_to_action_uri: texts.full_message_html ? texts.call_to_action_uri : telling.url,
        user_id: userId,
        recipient_type: modelClassOf(record[0]),
        recipient_id: record[1],
        category: configuration.category,
        related_model_type: modelClassOf(about[0]),
        related_model_id: about[1],
        message_configuration_id: configuration.id,
        triggered_by_user_id: sender.id,
        hide_from_inbox: configuration.hide_from_inbox,
        has_priority: false,
        attached_file_ids: [],
        channels: channels.map((channel) => ({
          channel,
          address: getChannelAddress(user, channel),
          sent_at: now,
        })),
      })
    }
  }
}
