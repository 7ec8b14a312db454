/*
 * Runs actions of several areas against a test platform and compares the records before and after.
 * Besides the direct result it follows what an action brings about elsewhere: copies,
 * cancellations, relationships and the log of changes. Records get their ids in the order of
 * insertion, and the tests count on that when they name an id outright.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform, shiftOn } from '../testPlatform'

const platform = setUpTestPlatform()

const { act } = platform

test('an action is refused when it is unknown, when the user may not, and when a part of it fails', async () => {
  expect(await act('sanne', 'fly', {})).toMatchObject({ status: 404, body: { message: /"fly"/ } })
  // Every plain object inherits a `constructor`, so looking up the name without care would find
  // something that is no action.
  expect((await act('sanne', 'constructor', {})).status).toBe(404)
  // The body is empty, yet the answer is 403: who may call is settled before the fields are looked
  // at.
  expect((await act('wim', 'cancel_shifts', {})).status).toBe(403)
  // Shift 1 exists and 999 doesn't. The action runs as a whole, so shift 1 has to remain open.
  const body = { shift_ids: [1, 999], by_user_type: 'Staff', reason: 'Mistake' }
  expect((await act('sanne', 'cancel_shifts', body)).status).toBe(404)
  expect(platform.database.find('shifts', 1)?.status).toBe('Open')
})

test('cancelled shifts open again as copies, and those who responded are let go', async () => {
  // Worker 2 has responded to the open shift 1, while shift 2 is booked by worker 1. The two show
  // what cancelling does in either case.
  platform.database.insert('optations', { shift_id: 1, worker_id: 2, status: 'Active' })
  const body = { shift_ids: [1, 2], by_user_type: 'Client', reason: 'Other', comments: '', copy_shifts: true }
  // The reason 'Other' needs an explanation, so empty comments are refused and the same request
  // passes once they are filled in.
  expect((await act('sanne', 'cancel_shifts', body)).body.errors).toHaveProperty('comments')
  expect((await act('sanne', 'cancel_shifts', { ...body, comments: 'Dicht' })).status).toBe(200)

  expect(platform.database.all('shifts').map(({ id, status }) => [id, status])).toEqual([
    ...[
      [1, 'Cancelled'],
      [2, 'Cancelled'],
      [3, 'Open'],
      [4, 'Open'],
    ],
  ])
  // Shift 4 is the copy of shift 2: the same date, but without the worker who was booked on it.
  expect(platform.database.find('shifts', 4)).toMatchObject({
    ...{ date: '2024-06-11', worker_id: null, copy_of_shift_id: 2 },
    reason_for_copy: 'OriginalShiftWasCancelled',
  })
  expect(platform.database.find('optations', 1)).toMatchObject({
    status: 'Cancelled',
    cancel_reason: 'ShiftCancelled',
  })
  // The open shift and the booked one are recorded apart, the first without a worker. The
  // platform's clock stands at 10:00 on 10 June, so 23 hours fits a start at 09:00 the next day.
  expect(platform.database.all('cancellations')).toMatchObject([
    { worker_id: undefined, number_of_shifts: 1, shifts_were_booked: false },
    { worker_id: 1, hours_before_first_shift: 23, shifts_were_booked: true, created_by_user: { id: 1 } },
  ])
  // Having responded is enough for worker 2 to be known at the location, even though the shift is
  // off. Worker 1 has no booked shifts left there.
  expect(platform.database.all('relationships')).toMatchObject([
    { worker_id: 2, location_id: 1, status: 'Introduced', latest_optation_shift_date: '2024-06-20' },
    { worker_id: 1, location_id: 1, number_of_booked_shifts: 0 },
  ])

  // Picked by the status change as well as the id, because other changes can carry the same
  // `model_id`. Each change holds the old value and then the new one.
  const change = platform.database
    .all('modelChanges')
    .find(({ changes, model_id }) => model_id === 2 && changes?.status)
  expect(change).toMatchObject({
    method: 'Update',
    by_user_id: 1,
    changes: { status: ['Booked', 'Cancelled'] },
  })
  expect(platform.database.find('actionLogs', change?.action_log_id)?.action_class).toBe(
    'App\\Actions\\CancelShifts',
  )

  // By now both shifts are cancelled, so the same request fails the second time.
  expect((await act('sanne', 'cancel_shifts', { ...body, comments: 'Dicht' })).status).toBe(422)
})

test('shifts join a job that suits them, and leave it', async () => {
  const [shift] = platform.database.all('shifts')
  // Inserted straight into the database, so that a job can have a role that no shift has, like
  // 999.
  const job = (role_id: number | undefined) =>
    platform.database.insert('jobs', { title: { nl: 'Kok' }, settings: {}, can_have_shifts: true, role_id })
      .id
  const link = (job_id: number) => act('sanne', 'add_shifts_to_job', { shift_ids: [shift?.id], job_id })
  expect((await link(job(999))).status).toBe(422)
  const suiting = job(shift?.role_id)
  expect((await link(suiting)).status).toBe(200)
  expect(platform.database.find('shifts', shift?.id)?.job_id).toBe(suiting)
  await act('sanne', 'remove_shifts_from_job', { shift_ids: [shift?.id] })
  expect(platform.database.find('shifts', shift?.id)?.job_id).toBeNull()
})

test('a job is made, shown and edited', async () => {
  const job = { title: { nl: 'Kok' }, can_have_shifts: true, location_id: 2 }
  // 'Kok' alone is not accepted as a title. The key holds a dot itself, so it is given in an
  // array; as plain text it would be read as `nl` within `title`.
  expect((await act('sanne', 'create_job', job)).body.errors).toHaveProperty(['title.nl'])
  const title = { nl: 'Kok in het weekend' }
  const created = await act('sanne', 'create_job', { ...job, title, custom_attributes: { custom_a: 'x' } })
  // The client wasn't sent: it follows from the location. The custom attribute comes back among
  // the ordinary ones.
  expect(created.body.data).toMatchObject({
    type: 'jobs',
    attributes: { title, client_id: 2, custom_a: 'x' },
  })
  const { id } = created.body.data
  // An explicit null clears the location, while the custom attribute, left out of this request, is
  // kept.
  expect((await act('sanne', 'edit_job', { ...job, title, job_id: id, location_id: null })).status).toBe(200)
  expect(platform.database.find('jobs', id)).toMatchObject({
    location_id: null,
    custom_a: 'x',
    created_by_user_id: 1,
  })
})

// The ids that are sent share out the places they already had. In the first row 4, 2 and 1 hold
// places 1, 2 and 4, so 4 gets 1, 2 keeps 2 and 1 gets 4, while 3 stays at 3. In the second all
// are equal and the list reads 4, 3, 2, 1; swapping its ends gives 1, 3, 2, 4, and the equal
// numbers are replaced by distinct ones.
test.each([
  ['', [1, 2, 3, 4], [4, 2, 1], [4, 2, 3, 1]],
  [' where the newest came first', [1, 1, 1, 1], [1, 4], [1, 3, 2, 4]],
])(
  'staff put a part of a list in order; the rest keeps its place%s',
  async (_, before, ordered_ids, after) => {
    for (const sort_order of before) {
      platform.database.insert('marginFormulas', {
        ...{ title: `Formule ${sort_order}`, source_rate: 'WorkerRate', sort_order },
        configuration: {
          mediation_is_visible_for_clients: false,
          display_client_rate_including_vat: false,
          client_rate_components: null,
          declaration_settings: { declarable_expenses: [] },
        },
      })
    }
    await act('sanne', 'store_model_order', { model_name: 'MarginFormula', ordered_ids })
    expect(platform.database.all('marginFormulas').map(({ sort_order }) => sort_order)).toEqual(after)
  },
)

test('people read, archive and answer their own messages only', async () => {
  const message = {
    ...{ recipient_type: 'App\\Models\\User', recipient_id: 4 },
    ...{ hide_from_inbox: false, has_priority: false, attached_file_ids: [] },
    channels: [{ channel: 'SiteNotification' as const }],
  }
  for (const user_id of [4, 5]) platform.database.insert('messages', { ...message, user_id })
  // The code names the channel and the id of the message, so the click is noted on both.
  const code = Buffer.from('SiteNotification:1').toString('base64')
  // Message 2 is another user's. It is sent along on purpose and must come out unread.
  await act('wim', 'mark_messages_as_read', { message_ids: [1, 2] })
  await act('wim', 'archive_messages', { message_ids: [1, 2] })
  await act('wim', 'register_message_call_to_action', { code })
  const now = '2024-06-10 10:00:00'
  expect(platform.database.find('messages', 1)).toMatchObject({
    ...{ read_at: now, archived_at: now, call_to_action_used_at: now },
    channels: [{ call_to_action_used_at: now }],
  })
  expect(platform.database.find('messages', 2)?.read_at).toBeUndefined()
})

test('only administrators delete a shift, and none whose hours are invoiced', async () => {
  const remove = (id: number) => act('sanne', 'force_delete_shift', { id })
  expect((await remove(2)).status).toBe(403)
  // Being an administrator is kept with the account, not in the user's record.
  platform.agencies[0]!.accounts.get(1)!.isAdministrator = true
  const declaration = platform.database.insert('declarations', {
    ...{ shift_id: 2, worker_id: 1, client_id: 1, components: [], is_correction: false, is_disputed: false },
    shift_attributes: {
      ...shiftOn('2024-06-11'),
      ...{ hours_breaktime: 0, on_call_active_periods: [], is_cancelled: false },
    },
    invoiced_client_at: '2024-06-12 10:00:00',
  })
  // An administrator is now held back only by the invoice; with `invoiced_client_at` cleared the
  // same call succeeds.
  expect((await remove(2)).status).toBe(422)
  platform.database.update('declarations', declaration.id, { invoiced_client_at: null })
  expect((await remove(2)).status).toBe(200)
  expect(platform.database.find('shifts', 2)).toBeUndefined()
  // The hours declared for the shift go with it, so no declaration is left pointing at a shift
  // that is gone.
  expect(platform.database.all('declarations')).toEqual([])
})
