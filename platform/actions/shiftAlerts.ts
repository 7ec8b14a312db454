/*
 * Lets staff call workers to shifts and records when such a call is read. Creating an alert first
 * checks the shifts, then each recipient, then the texts, and writes only after all of them pass,
 * so a refusal leaves no rows behind. It then stores one alert and, for each worker, a recipient
 * row with a message that points to it. Through that link a message that is read leads back to the
 * right recipient row. The exported helpers turn shifts and users into the words and HTML that
 * message templates use.
 */
import { sortBy, uniq } from 'es-toolkit'
import { z } from 'zod'
import type { User } from '@/core/auth/user'
import { formatDate } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { localeKeys, translateValue } from '@/core/i18n/translationValue'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import {
  findShiftAlertConfiguration,
  getChannelAddress,
  getShiftAlertSettings,
} from '@/domain/messages/channels'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import type { Message } from '@/domain/records/messages'
import type { Shift, ShiftAlert } from '@/domain/records/shifts'
import { isVisibleToWorkers, needsWorkers } from '@/domain/shifts/alertableShifts'
import { getAudiencePoolId } from '@/domain/shifts/rules'
import { isActiveUser } from '@/domain/store/userState'
import { formatCurrency } from '@/ui/money'
import { addWords, writeMessage } from '../messageTemplates'
import { invalidFields, refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { modelClassOf } from '../tables'
import { settingsOf } from '../tenantSettings'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

/** Refuses shifts for which calling workers makes no sense. */
function checkShifts({ now }: ActionContext, shifts: readonly Shift[]): void {
  // Shifts are judged one by one before they are compared, so the first one that fails gives the
  // reason and its date.
  for (const shift of shifts) {
    const date = formatDate(shift.date, 'nl')
    if (!needsWorkers(shift, now)) throw refuse(422, `De dienst van ${date} staat niet meer open.`)
    if (!isVisibleToWorkers(shift, toApiDate(now))) {
      throw refuse(422, `Kandidaten zien de dienst van ${date} niet in hun app.`)
    }
  }
  // Locations 4 and 4 leave one value and pass; 4 and 7 leave two and are refused.
  if (uniq(shifts.map(({ location_id }) => location_id)).length > 1) {
    throw refuse(422, 'Een urgente oproep gaat over diensten van één locatie.')
  }
  // Compares pool ids and not their members, so two pools holding the same workers still count as
  // different.
  if (uniq(shifts.map(getAudiencePoolId)).length > 1) {
    throw refuse(422, 'Deze diensten worden niet aan dezelfde kandidaten aangeboden.')
  }
}

/** A worker with all that tells on which channels an alert reaches them. */
function readRecipient(context: ActionContext, workerId: number) {
  const { database } = context
  const worker = requireRecord(context, 'workers', workerId)
  const user = database.find('users', worker.user_id)
  // Communication preferences hang on the user, while search profiles hang on the worker, so the
  // two filters use different ids.
  const isOwn = ({ user_id }: { user_id: number }) => user_id === worker.user_id
  const communication_preferences = database.all('communicationPreferences').filter(isOwn)
  const searchProfiles = database
    .all('workerSearchProfiles')
    .filter(({ worker_id }) => worker_id === workerId)
  const { isEnabled, channels } = getShiftAlertSettings({
    worker: { searchProfiles, user: user && { ...user, communication_preferences } },
    settings: settingsOf(database, 'Matching'),
    resources: { messageConfigurations: database.all('messageConfigurations') },
  })
  // The user is tested first, so the later check and the returned value can rely on one. Throwing
  // here refuses the whole alert, not just this worker, and the name in the reason tells the
  // planner whom to leave out.
  if (!user || !isEnabled || !isActiveUser({ user })) {
    throw refuse(422, `${getWorkerName({ id: workerId, user })} krijgt geen urgente oproepen.`)
  }
  return { worker, user, channels }
}

/**
 * Dates sort as text, which is also their order in time because the year comes first: 2024-06-21
 * and 2024-06-20 give a first_date of "20 juni 2024". The map makes a new array, so sorting leaves
 * the caller's shifts as they were.
 */
export const describeShifts = (shifts: readonly Shift[]) => ({
  count: shifts.length,
  first_date: formatDate(shifts.map(({ date }) => date).sort()[0], 'nl'),
})

/** How a message calls its reader: what stands before a last name belongs to it. */
export const describeRecipient = ({ first_name, last_name_prefix, last_name }: User) => ({
  first_name,
  last_name: compact([last_name_prefix, last_name]).join(' '),
})

/** A table of shifts by time, with a rate where one is wanted and known. */
export function listShifts(shifts: readonly Shift[], rate?: 'worker_rate' | 'client_rate'): string {
  const rows = sortBy(shifts, ['starts_at']).map(({ date, starts_at, ends_at, ...shift }) => {
    // Characters 11 to 16 of an ISO date-time are its hours and minutes, so "2024-06-20T07:00"
    // gives "07:00". The text is cut and not converted, so no time zone shift takes place.
    const times = `${starts_at.slice(11, 16)} - ${ends_at.slice(11, 16)}`
    // A rate of 0 is known and gets a cell; only null or undefined leaves it out. Rows of one
    // table can therefore have two or three cells.
    const cells = [
      formatDate(date, 'nl'),
      times,
      ...(rate && shift[rate] != null ? [formatCurrency(shift[rate])] : []),
    ]
    return `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`
  })
  return `<table><tbody>${rows.join('')}</tbody></table>`
}

/**
 * Expects a recipient that readRecipient has already accepted, since it checks nothing itself. The
 * recipient row goes in first because the message needs its id.
 */
function callWorker(context: ActionContext, alert: ShiftAlert, recipient: ReturnType<typeof readRecipient>) {
  const { database, now, user: sender } = context
  const { worker, user, channels } = recipient
  const { id } = database.insert('shiftAlertRecipients', { shift_alert_id: alert.id, worker_id: worker.id })
  const message = translateValue(alert.message, 'nl')
  const url = workerAppRoutes.shiftAlerts.show(alert.id)
  const configuration = findShiftAlertConfiguration(database.all('messageConfigurations'))
  // A shift that cannot be found drops out here, so the count and the table cover only shifts that
  // exist.
  const shifts = compact(alert.shift_ids.map((shiftId) => database.find('shifts', shiftId)))
  // Stays undefined without a configuration, and the message below then falls back on its own
  // words. The planner's text is passed twice: as a field that a template may place, and to
  // addWords for a template that has no place for it.
  const texts =
    configuration &&
    addWords(
      writeMessage(configuration, {
        fields: { message, url, recipient: describeRecipient(user), shifts: describeShifts(shifts) },
        widgets: {
          'shift-list': ({ show_rate }) => listShifts(shifts, show_rate ? 'worker_rate' : undefined),
        },
      }),
      configuration,
      'message',
      message,
    )
  // The fallbacks apply to null and undefined only, so an empty subject from a template is kept.
  // Without a configuration the planner's text becomes the short message and the link goes to the
  // alert. The related model is the recipient row and not the alert, which is what markAlertAsRead
  // looks for.
  database.insert('messages', {
    user_id: user.id,
    recipient_type: modelClassOf('workers'),
    recipient_id: worker.id,
    category: configuration?.category ?? 'ShiftAlert',
    subject: texts?.subject ?? 'Er is werk dat bij je past',
    short_message: texts?.short_message ?? message,
    full_message_html: texts?.full_message_html,
    call_to_action_uri: texts?.call_to_action_uri ?? url,
    related_model_type: modelClassOf('shiftAlertRecipients'),
    related_model_id: id,
    message_configuration_id: configuration?.id,
    triggered_by_user_id: sender.id,
    hide_from_inbox: configuration?.hide_from_inbox ?? false,
    has_priority: true,
    attached_file_ids: [],
    channels: channels.map((channel) => ({
      channel,
      address: getChannelAddress(user, channel),
      sent_at: now,
    })),
  })
}

/** Tells the sender of an alert that its recipient has opened it. */
export function markAlertAsRead(
  { database, now }: ActionContext,
  { related_model_type, related_model_id }: Pick<Message, 'related_model_type' | 'related_model_id'>,
  read_through_channel: CommunicationChannel,
): void {
  // Messages about anything else pass through untouched, so a caller need not sort them first.
  if (related_model_type !== modelClassOf('shiftAlertRecipients')) return
  const recipient = database.find('shiftAlertRecipients', related_model_id)
  // The first reading counts: opening the message again, or through another channel, keeps the
  // earlier time and channel.
  if (!recipient || recipient.read_at) return
  database.update('shiftAlertRecipients', recipient.id, { read_at: now, read_through_channel })
}

export const shiftAlertActions: ActionTable = {
  create_shift_alert: defineAction(
    ['Staff'],
    z.object({
      shift_ids: z.array(z.number()).min(1, 'Kies een dienst.'),
      worker_ids: z.array(z.number()).min(1, 'Kies wie je wilt oproepen.'),
      message: z
        .partialRecord(z.enum(localeKeys), z.string().nullish())
        .refine((texts) => Object.keys(texts).length > 0, 'Schrijf een bericht.'),
    }),
    ({ shift_ids, worker_ids, message }, context) => {
      // Duplicates go before anything is checked or stored, so shifts 1, 1 and 2 are saved as 1
      // and 2. Workers are treated likewise below, so one named twice gets a single message.
      const shiftIds = uniq(shift_ids)
      checkShifts(
        context,
        shiftIds.map((id) => requireRecord(context, 'shifts', id)),
      )
      // Reads all recipients before the first insert. Doing this inside the loop that sends would
      // leave some workers called when a later one is refused.
      const recipients = uniq(worker_ids).map((id) => readRecipient(context, id))
      // The schema only asks for at least one language and lets null or blank text through. Here
      // each language given must have real text: { nl: ' ' } trims to nothing and is refused under
      // the key message.nl.
      for (const [locale, text] of Object.entries(message)) {
        if (!text?.trim()) throw invalidFields({ [`message.${locale}`]: 'Schrijf een bericht.' })
      }
      const alert = context.database.insert('shiftAlerts', {
        message,
        shift_ids: shiftIds,
        created_by_user_id: context.user.id,
      })
      // Runs after the alert is stored, because its id goes into each recipient row and link.
      for (const recipient of recipients) callWorker(context, alert, recipient)
      return answerRecord(sourceOf(context), 'shiftAlerts', alert)
    },
  ),
}
