/*
 * Changes messages on behalf of the user they belong to: archiving them, marking them as read, and
 * registering that a call to action was used. The bulk actions share one helper, which narrows the
 * table to the user's own messages before the requested ids are compared, so ids of someone else
 * are passed over without an error. Reading a message, or using its call to action, also marks the
 * shift alert that goes with it as read.
 */
import { z } from 'zod'
import { userTypeKeys } from '@/core/auth/user'
import type { Message } from '@/domain/records/messages'
import { invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction } from './action'
import { markAlertAsRead } from './shiftAlerts'

const selection = z.object({ message_ids: z.array(z.number()) })

function updateOwnMessages(
  context: ActionContext,
  isMeant: (message: Message) => boolean,
  changes: Partial<Message>,
): void {
  const { database, user } = context
  const messages = database.all('messages').filter(({ user_id }) => user_id === user.id)
  for (const message of messages.filter(isMeant)) {
    database.update('messages', message.id, changes)
    // Archiving passes no read_at, so it leaves the alert alone.
    if (changes.read_at) markAlertAsRead(context, message, 'SiteNotification')
  }
}

export const messageActions: ActionTable = {
  archive_messages: defineAction(userTypeKeys, selection, ({ message_ids }, context) => {
    updateOwnMessages(context, ({ id }) => message_ids.includes(id), { archived_at: context.now })
  }),
  mark_messages_as_read: defineAction(userTypeKeys, selection, ({ message_ids }, context) => {
    // Messages that were read before are left out, so they keep the time at which they were first
    // read.
    const isMeant = ({ id, read_at }: Message) => !read_at && message_ids.includes(id)
    updateOwnMessages(context, isMeant, { read_at: context.now })
  }),
  mark_all_messages_as_read: defineAction(userTypeKeys, z.unknown(), (_, context) => {
    updateOwnMessages(context, ({ read_at }) => !read_at, { read_at: context.now })
  }),
  register_message_call_to_action: defineAction(
    userTypeKeys,
    z.object({ code: z.string() }),
    ({ code }, context) => {
      // The decoded code looks like "PushNotification:12", which gives that channel and the id
      // "12". Anything else gives an empty list, so id is undefined and the code is refused.
      const [, channel, id] =
        /^(SiteNotification|PushNotification):(\d+)$/.exec(Buffer.from(code, 'base64').toString('utf8')) ?? []
      if (!id) throw invalidFields({ code: 'Deze code klopt niet.' })
      const { database, now, user } = context
      const message = database.find('messages', id)
      if (!message || message.user_id !== user.id) return
      database.update('messages', message.id, {
        call_to_action_used_at: now,
        channels: message.channels.map((delivery) =>
          delivery.channel === channel ? { ...delivery, call_to_action_used_at: now } : delivery,
        ),
      })
      markAlertAsRead(
        context,
        message,
        channel === 'PushNotification' ? 'PushNotification' : 'SiteNotification',
      )
    },
  ),
}
