/*
 * Drives the shift alert and answer actions through the platform's own requests, then checks the
 * status, the body or the rows left in the database. Each test starts from a new platform, so
 * fixed ids such as shift 1 or message 1 mean the same thing every time. The setup turns alerts on
 * and adds a message configuration; a test then edits rows directly to reach the state it needs
 * before it sends a request. Wim acts as worker 1 and Wilma as worker 2, while Sanne, the default
 * sender, is staff.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Database } from '../database'
import { plainShift, shiftOn, startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeEach(async () => {
  platform = await startTestPlatform()
  database = platform.databases[0]!
  // Recipients are judged by the settings of type Matching, so the switch has to be in that row.
  database.insert('tenantSettings', { type: 'Matching', settings: { receive_shift_alerts: true } } as never)
  database.insert('messageConfigurations', {
    triggered_by_event: 'Planning\\ShiftAlertRecipientCreated',
    channels: ['PushNotification', 'Email'],
    always_use_channels: [],
    hide_from_inbox: false,
    category: 'ShiftAlert',
    enable_communication_preference: false,
    subject_templates: {},
    short_message_templates: {},
    full_message_templates: {},
  })
})
afterEach(() => platform.close())

/**
 * Signs in anew for each call, so one test can switch between users without keeping tokens.
 */
const act = async (action: string, body: unknown, name = 'sanne') =>
  platform.send(`POST /actions/${action}`, { token: await platform.signIn(name), body })

const alert = { shift_ids: [1], worker_ids: [1, 2], message: { nl: 'Kun jij werken?' } }

test('an alert reaches its recipients, and tells who read and answered it', async () => {
  const { body } = await act('create_shift_alert', alert)
  const alertId = Number(body.data.id)
  // Messages follow the order of worker_ids, so the first is Wim's and the second Wilma's. The
  // configuration lists two channels, yet Wilma's message must carry Email alone.
  expect(database.all('messages')).toMatchObject([
    {
      short_message: 'Kun jij werken?',
      call_to_action_uri: `/urgente-oproep/${alertId}`,
      has_priority: true,
    },
    { channels: [{ channel: 'Email', address: 'wilma@vlot.example' }] },
  ])
  await act('mark_messages_as_read', { message_ids: [1] }, 'wim')
  const answer = { worker_id: 2, add_shift_ids: [1], shift_alert_id: alertId }
  // Wim may not answer for worker 2. Only failure matters here, so any status from 400 up will do.
  expect((await act('optate', answer, 'wim')).status).toBeGreaterThanOrEqual(400)
  await act('optate', answer, 'wilma')
  // The same answer twice must still leave one optation, which the exact array length at the end
  // checks.
  await act('optate', answer, 'wilma')
  const [wim, wilma] = database.all('shiftAlertRecipients')
  // Wim read his message, and his refused answer must leave no trace on his own recipient row.
  expect([Boolean(wim?.read_at), Boolean(wim?.optated_at)]).toEqual([true, false])
  // Wilma never marked her message as read, so her read_at shows that answering counts as reading.
  expect([Boolean(wilma?.read_at), Boolean(wilma?.optated_at)]).toEqual([true, true])
  expect(database.all('optations')).toMatchObject([{ worker_id: 2, shift_id: 1, status: 'Active' }])
})

test('a message has the whole last name of its reader, and lists shifts by time with the rates that are known', async () => {
  const named = (fieldName: string) => ({ type: 'dataField', attrs: { fieldName } })
  const [configuration] = database.all('messageConfigurations')
  const content = [
    { type: 'paragraph', content: [named('recipient.first_name'), named('recipient.last_name')] },
    { type: 'widget', attrs: { id: 'shift-list', options: { show_rate: true } } },
  ]
  database.update('messageConfigurations', configuration!.id, {
    full_message_templates: { nl: { type: 'doc', content } },
  })
  database.update('users', database.find('workers', 1)!.user_id, { last_name_prefix: 'van der' })
  // The later shift is inserted first and also named first in shift_ids, so neither order can pass
  // for sorting by time.
  const [later, earlier] = ['2024-06-21', '2024-06-20'].map((date) =>
    database.insert('shifts', { ...plainShift, ...shiftOn(date) }),
  )
  database.update('shifts', later!.id, { worker_rate: 20 })
  await act('create_shift_alert', { ...alert, worker_ids: [1], shift_ids: [later!.id, earlier!.id] })
  const [message] = database.all('messages')
  // The two name fields stand side by side without a space, hence "Wimvan der". The row for 20
  // June must close right after its times, which proves that a shift without a rate gets no third
  // cell.
  expect(message?.full_message_html).toMatch(
    /^<p>Wimvan der .+<\/p>.+20 juni 2024<\/td><td>[\d: -]+<\/td><\/tr>.+21 juni 2024.+€ 20,00/,
  )
  // the agency's text has no place for what the planner wrote
  expect(message?.full_message_html).toMatch(/<p>Kun jij werken\?<\/p>$/)
})

test('an alert is refused when it makes no sense', async () => {
  const add = (fields: object) =>
    database.insert('shifts', { ...plainShift, ...shiftOn('2024-06-20'), ...fields }).id
  database.insert('workerSearchProfiles', {
    worker_id: 2,
    receive_shift_alerts: false,
    receive_new_shift_notifications: false,
  })
  // Each case spoils one part of a valid alert and has to pass the checks that run before the one
  // it aims at. The blank text goes to worker 1 alone, because worker 2 now has alerts off and
  // would be refused first.
  const refusals = [
    [{ shift_ids: [2] }, 'staat niet meer open'],
    [{ shift_ids: [add({ flow_preset: 'Planner' })] }, 'niet in hun app'],
    [{ shift_ids: [1, 3] }, 'één locatie'],
    [{ shift_ids: [1, add({ audience: 'Pool', audience_pool_id: 1 })] }, 'dezelfde kandidaten'],
    [{ worker_ids: [2] }, 'Wilma Jansen krijgt geen urgente oproepen'],
    [{ worker_ids: [1], message: { nl: ' ' } }, 'Schrijf een bericht'],
    [{ worker_ids: [1], message: {} }, 'Schrijf een bericht'],
    [{ worker_ids: [] }, 'Kies wie je wilt oproepen'],
  ] as const
  for (const [fields, reason] of refusals) {
    const { status, body } = await act('create_shift_alert', { ...alert, ...fields })
    expect([status, JSON.stringify(body)]).toEqual([422, expect.stringContaining(reason)])
  }
  // Worker 2 would make this alert fail with 422 for staff, so 403 shows that the role is checked
  // before the content.
  expect((await act('create_shift_alert', alert, 'wim')).status).toBe(403)
  expect(database.all('messages')).toEqual([])
})

test('staff answer for a worker what the worker is asked', async () => {
  const { id } = database.insert('pools', { pool_type: 'Workers' })
  database.update('shifts', 1, { audience: 'Pool', audience_pool_id: id })
  const respond = () => act('optate', { worker_id: 2, add_shift_ids: [1] })
  // The pool has no members yet, so even staff cannot sign worker 2 up until the membership row
  // exists.
  expect((await respond()).status).toBe(422)
  database.insert('poolMembers', { pool_id: id, worker_id: 2 })
  expect((await respond()).status).toBe(200)
})

test('nobody confirms a shift whose role has become one that they lack', async () => {
  await act('optate', { worker_id: 1, add_shift_ids: [1] }, 'wim')
  database.update('shifts', 1, { role_id: 2 })
  const confirm = { worker_id: 1, confirm_shift_ids: [1] }
  expect((await act('optate', confirm, 'wim')).status).toBe(422)
  // Withdrawing stays possible after the role changed, so the worker is not stuck with the shift.
  expect((await act('optate', { worker_id: 1, delete_shift_ids: [1] }, 'wim')).status).toBe(200)
})

test.each([
  ['Full', 200],
  ['ReadOnly', 422],
] as const)('who is still signing up responds only where a flow lets them: %s', async (access, status) => {
  const settings = { newWorkerShiftAccess: access } as FlowConfiguration['settings']
  const flow = { title: 'Zorg', filter: { q: [] }, sort_order: 1, is_system_configuration: false, settings }
  database.update('shifts', 1, { flow_configuration_id: database.insert('flowConfigurations', flow).id })
  const worker = database.find('workers', 1)
  // This state makes Wim someone still signing up; the shift's flow then decides between 200 and
  // 422.
  database.update('users', worker!.user_id, { signup_state: 'PendingStaffValidation' })
  expect((await act('optate', { worker_id: 1, add_shift_ids: [1] }, 'wim')).status).toBe(status)
})
