import type { User } from '@/core/auth/user'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { compact } from '@/core/util/lists'
import { getChannelAddress, getMessageChannelsForUser } from '@/domain/messages/channels'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { Booking, Shift } from '@/domain/records/shifts'
import type { MessageConfiguration } from '@/domain/records/templates'
import type { RecordId } from '@/domain/records/values'
import { escapeHtml, usesField, writeMessage } from '../messageTemplates'
import { modelClassOf, type TableName } from '../tables'
import type { ActionContext } from './action'
import { describeShifts, listShifts } from './shiftAlerts'

interface Recipient {
  userId: RecordId
  /** Whom the message is about. */
  record: [table: TableName, id: RecordId]
  /** Which the message may tell. */
  rate?: 'worker_rate' | 'client_rate'
}

interface Telling {
  recipients: Recipient[]
  /** The page that the message leads to. */
  url: string
  notes?: string | null
}

/** What a group of people hears of a booking. */
function findTelling(
  { database, user }: ActionContext,
  group: CommunicationTargetGroup | null | undefined,
  booking: Booking,
  shifts: readonly Shift[],
): Telling | undefined {
  const url = staffRoutes.shifts.bookingConfirmation([booking.id])
  switch (group) {
    case 'Worker': {
      const { calendar } = workerAppRoutes
      const worker = database.find('workers', booking.worker_id)
      return {
        recipients: worker
          ? [{ userId: worker.user_id, record: ['workers', worker.id], rate: 'worker_rate' }]
          : [],
        url: shifts[0] && shifts.length === 1 ? calendar.shift(shifts[0].id) : calendar.index,
        notes: booking.notes_for_worker,
      }
    }
    case 'Client': {
      const clientId = database.find('locations', booking.location_id)?.client_id
      const told = database
        .all('clientContacts')
        .filter((one) => one.client_id === clientId && booking.client_contact_user_ids.includes(one.user_id))
      return {
        recipients: told.map(({ id, user_id, flags }) => ({
          userId: user_id,
          record: ['clientContacts', id],
          rate: flags.hide_rates ? undefined : 'client_rate',
        })),
        url: clientRoutes.requests.bookingConfirmation([booking.id]),
        notes: booking.notes_for_client,
      }
    }
    case 'Planner': {
      const others = database.all('users').filter(({ id, type }) => type === 'Staff' && id !== user.id)
      return {
        recipients: others.map(({ id }) => ({ userId: id, record: ['users', id], rate: 'client_rate' })),
        url,
      }
    }
    default:
      return undefined
  }
}

/** With the notes, also where the agency's own text has no place for them. */
function writeTexts(
  configuration: MessageConfiguration,
  { notes, url }: Telling,
  recipient: User,
  rate: Recipient['rate'],
  shifts: readonly Shift[],
) {
  const texts = writeMessage(configuration, {
    fields: { notes, url, recipient, shifts: describeShifts(shifts) },
    widgets: { 'shift-list': ({ show_rate }) => listShifts(shifts, show_rate ? rate : undefined) },
  })
  const { short_message_templates: short, full_message_templates: full } = configuration
  if (!notes) return texts
  return {
    ...texts,
    short_message: usesField(short, 'notes')
      ? texts.short_message
      : compact([texts.short_message, notes]).join('\n'),
    full_message_html:
      texts.full_message_html && !usesField(full, 'notes')
        ? `${texts.full_message_html}<p>${escapeHtml(notes)}</p>`
        : texts.full_message_html,
  }
}

/** Sends the messages that the agency has set up for bookings. */
export function tellOfBooking(context: ActionContext, booking: Booking, shifts: readonly Shift[]): void {
  const { database, now, user: sender } = context
  const configurations = database
    .all('messageConfigurations')
    .filter(({ triggered_by_event }) => triggered_by_event === 'Planning\\ShiftsBooked')
  for (const configuration of configurations) {
    const telling = findTelling(context, configuration.target_group, booking, shifts)
    for (const { userId, record, rate } of telling?.recipients ?? []) {
      const user = database.find('users', userId)
      if (!telling || !user) continue
      const preference = database
        .all('communicationPreferences')
        .find((one) => one.user_id === userId && one.message_configuration_id === configuration.id)
      const channels = getMessageChannelsForUser({ messageConfiguration: configuration, preference, user })
      database.insert('messages', {
        ...writeTexts(configuration, telling, user, rate, shifts),
        user_id: userId,
        recipient_type: modelClassOf(record[0]),
        recipient_id: record[1],
        category: configuration.category,
        related_model_type: modelClassOf('bookings'),
        related_model_id: booking.id,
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
