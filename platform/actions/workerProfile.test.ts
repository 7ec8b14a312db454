/*
 * Tests what may be changed on a worker's profile and what comes back when it may not. The first
 * test edits personal details as the worker and as staff, with fields that must be ignored among
 * them; the second saves message preferences twice and then sends values that are out of bounds.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

/**
 * Requests are sent by sanne, who is staff, unless a test names the worker wim.
 */
const act = (action: string, body: unknown, name = 'sanne') => platform.act(name, action, body)

const address = {
  ...{ street: 'Dorpsstraat', house_number: 10, postal_code: '3531AB', city: 'Utrecht' },
  ...{ province: 'UT', country_code: 'nl', source: 'PDOK' },
}

/**
 * The role is sent along on purpose: it is not among the fields that this action may change.
 */
const edit = (workerId: number) => {
  const user = platform.database.find('users', platform.database.find('workers', workerId)?.user_id)
  return {
    user: { ...user, first_name: 'Willem' },
    worker: { id: workerId, date_of_birth: '1990-05-01', gender: 'Male', address, role_ids: [99] },
  }
}

test('workers edit their own details, and nothing that is for staff', async () => {
  // Wim is found by his first name, which has to happen before the edit below renames him.
  const own = platform.database
    .all('workers')
    .find(({ user_id }) => platform.database.find('users', user_id)?.first_name === 'Wim')!
  const other = platform.database.all('workers').find(({ id }) => id !== own.id)!
  // Two fields of the agency's own: the size is open to the worker, the grade can only be read.
  platform.database.insert('attributeConfigurations', {
    model: 'Worker',
    model_attributes: [
      { type: 'text', name: 'custom_size', label: { nl: 'Maat' } },
      { type: 'text', name: 'custom_grade', label: { nl: 'Cijfer' }, policyWorker: 'ReadOnly' },
    ],
  })
  const body = edit(own.id)
  const sent = { ...body, worker: { ...body.worker, custom_size: 'M', custom_grade: '10' } }
  expect((await act('edit_worker', sent, 'wim')).status).toBe(200)
  const saved = platform.database.find('workers', own.id)
  // The role that was sent is gone and the old ones are still there, while the size did get
  // through.
  expect(saved).toMatchObject({ date_of_birth: '1990-05-01', role_ids: own.role_ids, custom_size: 'M' })
  expect(saved).not.toHaveProperty('custom_grade')
  // The address is a record of its own, reached through the worker.
  expect(platform.database.find('addresses', saved?.address_id)).toMatchObject(address)
  expect(platform.database.find('users', own.user_id)?.first_name).toBe('Willem')

  // Any refusal from 403 up will do, whether the other worker is forbidden or not found.
  expect((await act('edit_worker', edit(other.id), 'wim')).status).toBeGreaterThanOrEqual(403)
  const taken = { ...body, user: { ...body.user, email: platform.database.find('users', 1)?.email } }
  // The path is in an array because the key itself contains dots; as a bare string it would be
  // read as nested properties.
  expect((await act('edit_worker', taken, 'wim')).body.errors).toHaveProperty(['user.email'])
  // A mistake deep in the address is told under its full path in the form.
  const incomplete = { ...body, worker: { ...body.worker, address: { ...address, city: '' } } }
  expect((await act('edit_worker', incomplete)).body.errors).toHaveProperty(['worker.address.city'])
})

test('preferences are kept for the messages that leave a choice', async () => {
  const [worker] = platform.database.all('workers')
  // This message leaves a choice between e-mail and SMS, so a push notification is not on offer.
  const { id } = platform.database.insert('messageConfigurations', {
    triggered_by_event: 'Planning\\ShiftsBooked',
    target_group: 'Worker',
    channels: ['Email', 'SMS'],
    always_use_channels: [],
    hide_from_inbox: false,
    category: 'Default',
    enable_communication_preference: true,
    ...{ subject_templates: {}, short_message_templates: {}, full_message_templates: {} },
  })
  const save = (channels: string[], max_distance = 25) =>
    act('change_worker_preferences', {
      worker_id: worker?.id,
      search_profile: { max_distance },
      communication_preferences: [{ message_configuration_id: id, channels }],
    })
  await save(['Email'])
  expect((await save(['SMS'], 30)).status).toBe(200)
  // One entry is left after two saves: the second replaced the channels of the first instead of
  // adding a record.
  expect(platform.database.all('communicationPreferences').map(({ channels }) => channels)).toEqual([['SMS']])
  expect(platform.database.all('workerSearchProfiles').map((one) => one.max_distance)).toEqual([30])
  expect((await save(['PushNotification'])).status).toBe(422)
  // An empty choice of channels is allowed, so it is the distance, just over the limit of 350,
  // that is refused.
  expect((await save([], 351)).status).toBe(422)
})
