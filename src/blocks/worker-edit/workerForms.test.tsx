// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { toApiDate } from '@/core/dates/parse'
import type { MessageConfiguration } from '@/domain/records/templates'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { listOfferedMessages, pickChoices } from './offeredMessages'
import { birthDateSchema } from './useWorkerDetailsSchema'

// Objects that have an id of their own count as related records and go, such as client, shifts and
// address. Settings and the tokens have no id and stay, as do empty lists and nulls. The
// timestamps and created_by_user_id go as well.
test('a form starts from a record without its related records, but for those it edits', () => {
  const kept = { id: 4, roles: [], fcm_tokens: [{ token: 'a' }], settings: { a: 1 }, email: null }
  const client = { id: 2 }
  const record = {
    ...{ ...kept, client, shifts: [{ id: 1 }], created_at: 'x', updated_at: 'x', deleted_at: null },
    ...{ created_by_user_id: 1, address: { id: 3, city: 'Utrecht', created_at: 'x', client } },
  }
  expect(modelToFormData(record)).toEqual(kept)
  // A list gives a list back. The address that is asked for stays, but the same stripping is done
  // inside it, so its created_at and its client are gone.
  expect(modelToFormData([record], { includeRelations: ['address'] })).toEqual([
    { ...kept, address: { id: 3, city: 'Utrecht' } },
  ])
})

const person = { first_name: 'Anna', last_name: 'Bos', email: 'anna@vlot.example' }

test.each([
  [{ last_name_prefix: null, phone_number: null }, []],
  // emptied again
  [{ phone_number: '', password: '' }, []],
  [{ last_name: 'B', phone_number: '12' }, ['last_name', 'phone_number']],
  [{ email: 'anna', password: 'short' }, ['email', 'password']],
])('of a person with %j these are wrong: %j', (changes, wrong) => {
  // When everything is right, safeParse gives no error at all, hence the empty list. Otherwise the
  // paths are compared in the order in which the issues come.
  const result = personalDetailsSchema().safeParse({ ...person, ...changes })
  expect(result.error?.issues.map(({ path }) => path.join()) ?? []).toEqual(wrong)
})

/**
 * The changes are spread last, so that a test can override any of the defaults.
 */
const configuration = (id: number, changes: Partial<MessageConfiguration>) =>
  ({
    ...{
      id,
      triggered_by_event: `Event${id}`,
      target_group: 'Worker',
      enable_communication_preference: true,
    },
    ...{ channels: ['PushNotification', 'Email'], always_use_channels: ['Email'], ...changes },
  }) as MessageConfiguration

test('workers choose among the channels that reach them', () => {
  const configurations = [
    configuration(1, { communication_preference_title: { nl: 'b' } }),
    configuration(2, { channels: ['SMS'], always_use_channels: [] }),
    configuration(3, { channels: [] }),
    configuration(4, { target_group: 'Client' }),
    configuration(5, { enable_communication_preference: false }),
    configuration(6, { communication_preference_title: { nl: 'a' } }),
  ]
  // Reduces each offered message to title, channels and chosen, for a worker with the given phone
  // tokens.
  const list = (fcm_tokens: { device_uuid: string; token: string }[]) =>
    listOfferedMessages({
      configurations,
      preferences: [{ id: 1, user_id: 1, message_configuration_id: 6, channels: [] }],
      user: { id: 1, type: 'Worker', ...person, fcm_tokens },
      translate: (text) => text?.nl ?? '',
    }).map(({ title, channels, chosen }) => [title, channels, chosen])
  // Configuration 3 has no channels, 4 is for clients and 5 lets nobody choose, so 1, 2 and 6 are
  // left, sorted by title. Number 2 has no title and shows its event, and it stays although no
  // channel is left to choose. The stored preference for 6 is empty, yet Email is chosen because
  // it is always used.
  expect(list([])).toEqual([
    ['Event2', [], []],
    ['a', ['Email'], ['Email']],
    ['b', ['Email'], ['Email']],
  ])
  const both = ['PushNotification', 'Email']
  // With a token the push channel is offered too, and it is chosen as long as no preference says
  // otherwise.
  expect(list([{ device_uuid: 'd', token: 't' }])[2]).toEqual(['b', both, both])
})

test('only what workers choose is saved as their choice of channels', () => {
  // This worker has no tokens, so only Email can be offered here.
  const messages = listOfferedMessages({
    configurations: [1, 2, 3].map((id) => configuration(id, { always_use_channels: [] })),
    preferences: [
      { id: 1, user_id: 1, message_configuration_id: 3, channels: ['PushNotification', 'Email'] },
    ],
    user: { id: 1, type: 'Worker', ...person },
    translate: () => '',
  })
  // The rows are keyed by configuration. Row 1 equals what holds without a preference, so it isn't
  // saved; row 2 differs from that and is. Row 4 belongs to no offered message and is dropped.
  const untouched = { message_configuration_id: 1, channels: ['Email' as const] }
  const switchedOff = { message_configuration_id: 2, channels: [] }
  const chosenBefore = { message_configuration_id: 3, channels: ['Email' as const] }
  const withdrawn = { message_configuration_id: 4, channels: [] }
  const rows = { 1: untouched, 2: switchedOff, 3: chosenBefore, 4: withdrawn }
  // the phone has signed out
  const keptPush = { ...chosenBefore, channels: ['PushNotification', 'Email'] }
  // Push was chosen before but can't be shown now, so saving row 3 has to put it back beside
  // Email.
  expect(pickChoices(messages, rows)).toEqual([switchedOff, keptPush])
})

test('nobody is born this year or later', () => {
  const isBirthDate = (date: string) => birthDateSchema.safeParse(date).success
  // Today fails because its year is this year, and an empty text isn't a date.
  const dates = ['1960-04-12', '2960-04-12', toApiDate(new Date()), '']
  expect(dates.map(isBirthDate)).toEqual([true, false, false, false])
})
