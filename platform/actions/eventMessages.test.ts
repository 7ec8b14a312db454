/*
 * Checks who gets a message when someone does something, by sending real requests to a small
 * seeded agency and comparing the rows that appear in the messages table. Each test starts a new
 * platform, so it may freely change profiles, preferences and message configurations in the
 * database first. The worker picked in the setup is the one who signs in as werker, and serves as
 * the recipient in some tests and the sender in another.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Worker } from '@/domain/records/people'
import { createAgencies } from '../data/agencies'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let worker: Worker
beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  const user = database.all('users').find(({ email }) => email === 'werker@vlot.example')
  worker = database.all('workers').find(({ user_id }) => user_id === user?.id)!
})
afterEach(() => platform.close())

/** Who gets a message while someone does this, and the page that it leads to. */
async function listTold(name: string, address: string, body: unknown): Promise<[number, unknown][]> {
  const credentials = { email: `${name}@vlot.example`, password: 'demo1234', device_uuid: 'test' }
  const { body: signedIn } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  // Counted after signing in and right before the action, so that the slice holds only what the
  // action itself added. This relies on new messages coming last in the table.
  const before = database.all('messages').length
  const { status } = await platform.send(`POST /v1/tenant/1${address}`, { token: signedIn.token, body })
  expect(status).toBe(200)
  const sent = database.all('messages').slice(before)
  return sent.map(({ user_id, call_to_action_uri }) => [user_id, call_to_action_uri])
}

test('workers hear of new shifts that they look for, unless staff keep it quiet', async () => {
  // Changes every profile of the worker, and does nothing for a worker who has none.
  const setProfile = (worker_id: number, fields: object) => {
    for (const one of database.all('workerSearchProfiles')) {
      if (one.worker_id === worker_id) database.update('workerSearchProfiles', one.id, fields)
    }
  }
  const off = { receive_shift_alerts: true, receive_new_shift_notifications: false, max_distance: null }
  const wish = { ...off, receive_new_shift_notifications: true }
  // All workers are silenced first, so that the expected lists can name this one worker. The
  // insert makes sure that there is a profile for the wish to land on.
  for (const { id } of database.all('workers')) setProfile(id, off)
  database.insert('workerSearchProfiles', { ...off, worker_id: worker.id })
  setProfile(worker.id, wish)
  // Each call creates a new shift at the same location, for the first role of the worker, so only
  // the profile and the communication settings differ between the calls.
  const create = (communication_settings?: object) =>
    listTold('staff', '/actions/create_shift_batch', {
      shift_attributes: {
        ...{ location_id: 1, role_id: worker.role_ids[0], link_to_job: 'None', audience: 'Everyone' },
        ...{ flow_configuration_id: 3, flow_preset: 'Default' },
      },
      shifts: [{ date: '2024-10-25', start_time: '09:00', end_time: '17:00', minutes_breaktime: 30 }],
      communication_settings,
    })
  expect(await create()).toEqual([[worker.user_id, '/zoek-werk']])
  expect(await create({ disable_new_shift_notifications_for_workers: true })).toEqual([])
  const otherRoleId = worker.role_ids[1]!
  // Another role, no distance at all and alerts switched off each have to be enough on their own.
  // Updates leave other fields as they were, so the second case sets role_ids to null; otherwise
  // the role from the first case would still explain the silence.
  for (const unwanted of [{ role_ids: [otherRoleId] }, { role_ids: null, max_distance: 0 }, off]) {
    setProfile(worker.id, { ...wish, ...unwanted })
    expect(await create()).toEqual([])
  }
  // a message that still has no text is none
  setProfile(worker.id, wish)
  // It is the missing text that stops the message. Having no channels wouldn't, because a message
  // without channels is still inserted for the inbox.
  const unwritten = { subject_templates: {}, short_message_templates: {}, full_message_templates: {} }
  for (const { id } of database.all('messageConfigurations')) {
    database.update('messageConfigurations', id, { ...unwritten, channels: [] })
  }
  expect(await create()).toEqual([])
})

test('who is asked for availability, and who has to approve hours, gets a message', async () => {
  const request = { worker_ids: [worker.id], from_date: '2024-06-11', through_date: '2024-06-16' }
  const asked = await listTold('staff', '/actions/create_availability_request', request)
  // The request that was just created is the last one, and the link must carry its id.
  const { id } = database.all('availabilityRequests').at(-1)!
  expect(asked).toEqual([[worker.user_id, `/beschikbaarheid/opgeven?aanvraag=${id}`]])

  const shift = database
    .all('shifts')
    .find(({ worker_id, status, on_call_shift_type, ends_at, flow_configuration_id }) => {
      // The date is compared as text: an end on 9 June sorts before 2024-06-10, while an end with
      // a time on 10 June itself is longer and sorts after it. What remains is a booked shift that
      // is over, so its hours can be declared.
      const isPlain = !on_call_shift_type && flow_configuration_id !== 2
      return worker_id === worker.id && status === 'Booked' && isPlain && ends_at < '2024-06-10'
    })!
  // Roles are kept per location, so a contact who approves hours elsewhere only is not expected
  // here.
  const approvers = database
    .all('clientContacts')
    .filter(({ location_roles }) => location_roles?.[shift.location_id]?.includes('DeclarationApproval'))
  const { starts_at, ends_at, hours_breaktime } = shift
  const declared = { shift_id: shift.id, starts_at, ends_at, hours_breaktime, expenses: [] }
  const told = await listTold('werker', '/actions/declare_shifts', { shifts: [declared] })
  expect(told).toEqual(approvers.map(({ user_id }) => [user_id, '/uren/goedkeuren']))
  // Without approvers both lists would be empty and the comparison above would prove nothing.
  expect(told).not.toEqual([])
})

test('people choose how a message comes for as long as the agency lets them', async () => {
  const configuration = database
    .all('messageConfigurations')
    .find(({ triggered_by_event }) => triggered_by_event.endsWith('AvailabilityRequestRecipientCreated'))!
  const { user_id } = worker
  // An empty list is a choice too: this worker wants the message through no channel at all.
  const none = { user_id, message_configuration_id: configuration.id, channels: [] }
  database.insert('communicationPreferences', none)
  const ask = async () => {
    const request = { worker_ids: [worker.id], from_date: '2024-06-11', through_date: '2024-06-16' }
    await listTold('staff', '/actions/create_availability_request', request)
    return database
      .all('messages')
      .at(-1)
      ?.channels.map(({ channel }) => channel)
  }
  expect(await ask()).toEqual([])
  // The preference stays in the database, but no longer counts once the configuration stops
  // offering the choice, so the channel of the agency returns.
  database.update('messageConfigurations', configuration.id, { enable_communication_preference: false })
  expect(await ask()).toEqual(['Email'])
})

test('a message without e-mail leaves out the texts that it had for e-mails', async () => {
  for (const { id } of database.all('messageConfigurations')) {
    database.update('messageConfigurations', id, { channels: ['SMS'] })
  }
  const request = { worker_ids: [worker.id], from_date: '2024-06-11', through_date: '2024-06-16' }
  const [told] = await listTold('staff', '/actions/create_availability_request', request)
  // With no full text there is no button address in the texts either, so the link is the page of
  // the event itself.
  expect(told?.[1]).toMatch(/^\/beschikbaarheid/)
  const { subject, short_message, full_message_html } = database.all('messages').at(-1)!
  expect([subject, full_message_html]).toEqual([undefined, undefined])
  expect(short_message).toBe('Vul je beschikbaarheid voor de komende weken in.')
})

test('planners who still work here hear of who has signed up, once', async () => {
  const told = await listTold('inschrijving-welkom', '/signup/complete_signup', {})
  // Accounts that can't log in any more are left out, and the messages are expected in the order
  // of the users table.
  const staff = database
    .all('users')
    .filter(({ login_disabled, type }) => type === 'Staff' && !login_disabled)
  expect(told).toEqual(staff.map(({ id }) => [id, '/kandidaten/nieuwe-inschrijvingen']))
  // The same person completing the signup again is still answered with 200, but must not add a
  // second round of messages.
  expect(await listTold('inschrijving-welkom', '/signup/complete_signup', {})).toEqual([])
})
