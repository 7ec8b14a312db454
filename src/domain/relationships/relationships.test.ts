// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { expect, test } from 'vitest'
import { keyRecords } from '@/core/store/resource'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import type { Relationship } from '@/domain/records/people'
import { createTestStore } from '@/domain/store/testStore'
import { useEnrichedModels } from './enrichedModels'
import { type Addressee, getMessageChannelsForUser, getShiftAlertSettings } from './messageChannels'
import { mergeRelationships, withHumanStatuses } from './relationships'
import { useRelationships } from './useRelationships'

const relationship = (fields: Partial<Relationship> = {}): Relationship => ({
  id: 1,
  worker_id: 5,
  client_id: 7,
  location_id: 3,
  status: 'Stale',
  number_of_worked_shifts: 2,
  number_of_worked_hours: 16,
  number_of_booked_shifts: 1,
  number_of_active_manual_placements: 0,
  ...fields,
})

test.each<[fields: Partial<Relationship>, statuses: string[]]>([
  // Thursday 12 March 2026; the week runs from the 9th
  [
    { last_worked_shift_date: '2026-03-08', next_booked_shift_date: '2026-03-15' },
    ['WorkingThisWeek', 'WorkedLastWeek'],
  ],
  [{ next_booked_shift_date: '2026-03-16' }, ['WorkingNextWeek']],
  [{ last_worked_shift_date: '2026-03-09' }, ['WorkingThisWeek']],
  [{ last_worked_shift_date: '2026-03-01', next_booked_shift_date: '2026-03-23' }, []],
  [{ status: 'Introduced' }, ['New']],
])('%j is called %j', (fields, statuses) => {
  expect(withHumanStatuses(relationship(fields), '2026-03-12').human_statuses).toEqual(statuses)
})

test('relationships with several locations are summed up', () => {
  const merged = mergeRelationships([
    relationship({ last_worked_shift_date: '2026-03-01', next_booked_shift_date: '2026-03-20' }),
    relationship({
      id: 2,
      status: 'Booked',
      last_worked_shift_date: null,
      next_booked_shift_date: '2026-03-14',
    }),
  ])
  expect(merged).toMatchObject({
    id: 1,
    status: 'Booked',
    number_of_worked_shifts: 4,
    last_worked_shift_date: '2026-03-01',
    next_booked_shift_date: '2026-03-14',
  })
})

test('client contacts never learn of locations that are not theirs', () => {
  const { wrapper } = createTestStore(
    {
      relationships: [relationship(), relationship({ id: 2, location_id: 4 })].map((one) => ({ ...one })),
      clientContacts: [
        { id: 1, user_id: 9, client_id: 7, location_roles: { 3: ['Edit'], 4: ['PrimaryContact'] } },
      ],
      locations: [{ id: 3 }, { id: 4 }],
      workers: [{ id: 5 }],
      clients: [],
    },
    { id: 9, type: 'Client' },
  )
  const { result } = renderHook(() => useRelationships(), { wrapper })
  expect(result.current).toMatchObject([{ id: 1, worker: { id: 5 }, client: null }])
})

const anna: Addressee = { email: 'anna@vlot.example', fcm_tokens: [{ token: 'phone' }] }

test.each<[preferred: CommunicationChannel[] | undefined, user: Addressee, channels: CommunicationChannel[]]>(
  [
    [['SMS', 'Email'], anna, ['Email']],
    [undefined, anna, ['Email', 'PushNotification']],
    [undefined, { ...anna, fcm_tokens: [] }, ['Email']],
    [undefined, { phone_number: '+31612345678' }, ['SMS']],
    [[], anna, []],
  ],
)('with the preference %j, %j gets messages by %j', (channels, user, expected) => {
  const messageConfiguration = {
    id: 4,
    triggered_by_event: 'Planning\\ShiftAlertRecipientCreated',
    channels: ['SMS' as const, 'Email' as const],
    always_use_channels: ['PushNotification' as const],
  }
  expect(getMessageChannelsForUser({ messageConfiguration, preference: { channels }, user })).toEqual(
    expected,
  )

  const communication_preferences = channels && [{ message_configuration_id: 4, channels }]
  const worker = { user: { ...user, communication_preferences } }
  const resources = { messageConfigurations: [messageConfiguration] }
  const settings = { receive_shift_alerts: true }
  expect(getShiftAlertSettings({ worker, settings, resources })).toEqual({
    isEnabled: true,
    channels: expected,
  })
  const off = { isEnabled: false, channels: [] }
  const refusing = { ...worker, searchProfiles: [{ receive_shift_alerts: false }] }
  expect(getShiftAlertSettings({ worker: refusing, settings, resources })).toEqual(off)
  expect(getShiftAlertSettings({ worker, settings, resources: { messageConfigurations: [] } })).toEqual(off)
})

test('records from elsewhere are joined with those of the store, and follow them', () => {
  const { atoms, wrapper } = createTestStore({ workers: [{ id: 3, gender: 'Male' }] })
  const models = () => [
    { id: 1, worker_id: 3, worker_ids: [3, 99] },
    { id: 2, worker_id: null, worker_ids: [] },
  ]
  const read = (require?: boolean) =>
    renderHook(
      () => useEnrichedModels(models(), { worker: 'workers', team: ['worker_ids', 'workers'] }, require),
      { wrapper },
    ).result
  const complete = read()
  expect(complete.current).toMatchObject([{ id: 1, worker: { id: 3 }, team: [{ id: 3 }] }])
  expect(read(false).current).toMatchObject([{ id: 1 }, { id: 2, worker: null, team: [] }])

  const workers = atoms.workers
  if (!workers) throw new Error('No workers')
  act(() => getDefaultStore().set(workers, keyRecords([{ id: 3, gender: 'Female' } as { id: number }])))
  expect(complete.current).toMatchObject([{ worker: { gender: 'Female' } }])
})
