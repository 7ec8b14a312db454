/*
 * Fills the messages table of the demo: alerts about open shifts, with a row for each recipient,
 * and then the booking, availability, approval and signup messages. Both exported functions
 * describe a message as a Delivery and pass it to addMessage, which settles the read time, has
 * writeMessage fill in the template and inserts the row. They also read tables that have to be
 * filled before they run: optations for the alerts and availabilityRequestRecipients for the
 * requests. Times are computed from the demo's today and now.
 */
import { groupBy } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { Message } from '@/domain/records/messages'
import type { ApiDateTime, RecordId } from '@/domain/records/values'
import { writeMessage } from '../../messageTemplates'
import { modelClassOf, type TableName } from '../../tables'
import { addDays, addHours, atTime, earliest } from '../calendar'
import { type Demo, dutch } from '../demo'
import type { DemoClient } from '../people/clients'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import type { DemoMessageConfiguration, MessageTopic } from '../settings/messageConfigurations'
import type { DemoShift } from '../shifts/shifts'

type Configurations = Record<MessageTopic, DemoMessageConfiguration>

/**
 * What differs from one message to the next. The moment in at serves as creation and sending time
 * alike; about and sender may be left out and then end up as null columns.
 */
interface Delivery {
  user: User
  recipient: [table: TableName, id: RecordId]
  at: ApiDateTime
  uri: string
  isRead: boolean
  about?: [table: TableName, id: RecordId]
  sender?: User
  /** Of the event; each message knows its recipient and address. */
  fields?: object
}

/**
 * The link and the recipient are spread in after the caller's fields, so a caller can't replace
 * them. What writeMessage returns lands in the middle of the row: it would override the columns
 * above it, while those below it win.
 */
function addMessage(
  { database, now }: Demo,
  { record, template }: DemoMessageConfiguration,
  { user, recipient, at, uri, isRead, about, sender, fields }: Delivery,
): Message {
  // Reading happens an hour after sending but not later than now: sent at 10:40 with now at 11:00,
  // the message is read at 11:00. An unread one keeps null, and updated_at then falls back to the
  // sending time.
  const readAt = isRead ? earliest(addHours(at, 1), now) : null
  return database.insert('messages', {
    created_at: at,
    updated_at: readAt ?? at,
    user_id: user.id,
    recipient_type: modelClassOf(recipient[0]),
    recipient_id: recipient[1],
    category: template.category,
    ...writeMessage(record, { fields: { ...fields, url: uri, recipient: user } }),
    related_model_type: about ? modelClassOf(about[0]) : null,
    related_model_id: about?.[1] ?? null,
    message_configuration_id: record.id,
    triggered_by_user_id: sender?.id ?? null,
    read_at: readAt,
    archived_at: null,
    expires_at: null,
    hide_from_inbox: false,
    has_priority: template.category === 'ShiftAlert',
    attached_file_ids: [],
    channels: [{ channel: 'Email', address: user.email, sent_at: at, read_at: readAt }],
  })
}

/** Alerts about open shifts, each to some workers of the region; a few have answered. */
export function addShiftAlerts(
  demo: Demo,
  configurations: Configurations,
  shifts: readonly DemoShift[],
  workers: readonly DemoWorker[],
  { planner }: DemoStaff,
): void {
  const { database, random, today } = demo
  // The comparison is strict, so open shifts of today get no alert.
  const open = shifts.filter(({ record }) => record.status === 'Open' && record.date > today)
  // An alert names one role and one city, so shifts are grouped by both before any text is
  // written.
  const byPlace = groupBy(open, ({ location, role }) => `${location.id}/${role.id}`)
  for (const [index, group] of Object.values(byPlace).slice(0, 15).entries()) {
    const [first] = group
    if (!first) continue
    const able = workers.filter(
      ({ isActive, pay, region }) =>
        isActive && pay.has(first.role.id) && region === first.location.client.region,
    )
    // The remainder spreads the alerts over four days: group 0 went out yesterday, group 3 four
    // days ago, and group 4 yesterday again.
    const at = atTime(addDays(today, -1 - (index % 4)), '10:40')
    const alert = database.insert('shiftAlerts', {
      created_at: at,
      updated_at: at,
      message: dutch(
        `We zoeken een ${first.role.template.title.toLowerCase()} in ${first.location.address.city}.`,
      ),
      shift_ids: group.slice(0, 3).map(({ record }) => record.id),
      created_by_user_id: planner.id,
    })
    // Looks at the first shift of the group only, though the alert can list three. Returning an
    // empty array from flatMap drops the optations for other shifts.
    const optated = new Set(
      database.all('optations').flatMap((each) => (each.shift_id === first.record.id ? each.worker_id : [])),
    )
    // The first able worker gets the alert without a draw, and is kept out of the sample so as not
    // to receive it twice.
    for (const worker of [...able.slice(0, 1), ...random.sample(able.slice(1), 5)]) {
      const hasReacted = optated.has(worker.id)
      // Whoever reacted must have read the alert, so chance decides only for the others. Reading
      // then comes one hour after sending and reacting two, which keeps the moments in order.
      const isRead = hasReacted || random.chance(0.4)
      const recipient = database.insert('shiftAlertRecipients', {
        created_at: at,
        shift_alert_id: alert.id,
        worker_id: worker.id,
        read_at: isRead ? addHours(at, 1) : null,
        optated_at: hasReacted ? addHours(at, 2) : null,
        read_through_channel: isRead ? 'Email' : null,
      })
      addMessage(demo, configurations.shiftAlert, {
        user: worker.user,
        recipient: ['workers', worker.id],
        at,
        uri: `/urgente-oproep/${alert.id}`,
        isRead,
        about: ['shiftAlertRecipients', recipient.id],
        sender: planner,
        fields: { message: alert.message.nl },
      })
    }
  }
}

/** The other messages in people's inboxes. */
export function addMessages(
  demo: Demo,
  configurations: Configurations,
  workers: readonly DemoWorker[],
  clients: readonly DemoClient[],
  { planner }: DemoStaff,
): void {
  const { database, today } = demo
  // Positions 0, 3, 6 and so on are left unread, so the first worker has an unread booking.
  for (const [index, worker] of workers.slice(0, 40).entries()) {
    addMessage(demo, configurations.booked, {
      user: worker.user,
      recipient: ['workers', worker.id],
      sender: planner,
      at: atTime(addDays(today, -6), '15:05'),
      uri: '/agenda',
      isRead: index % 3 !== 0,
    })
  }
  for (const request of database.all('availabilityRequestRecipients')) {
    // Relies on worker ids that count from 1 in the order of this array: id 5 sits at index 4. An
    // id beyond the array is skipped.
    const worker = workers[request.worker_id - 1]
    if (!worker) continue
    addMessage(demo, configurations.availability, {
      user: worker.user,
      recipient: ['workers', worker.id],
      at: request.created_at ?? demo.now,
      uri: `/beschikbaarheid/opgeven?aanvraag=${request.availability_request_id}`,
      isRead: Boolean(request.responded_at),
      about: ['availabilityRequestRecipients', request.id],
      sender: planner,
    })
  }
  // Reading alternates: the contact of the first client has hours waiting unread, that of the
  // second has read the message.
  for (const [index, { contact, contactUser }] of clients.slice(0, 20).entries()) {
    addMessage(demo, configurations.approval, {
      user: contactUser,
      recipient: ['clientContacts', contact.id],
      at: atTime(addDays(today, -1), '07:00'),
      uri: '/uren/goedkeuren',
      isRead: index % 2 === 1,
    })
  }
  addMessage(demo, configurations.signup, {
    user: planner,
    recipient: ['users', planner.id],
    at: atTime(addDays(today, -1), '17:25'),
    uri: '/kandidaten/nieuwe-inschrijvingen',
    isRead: false,
  })
}
