/*
 * Checks on which channels a person gets a message, and whether shift alerts are on for a worker.
 * Each row goes through getMessageChannelsForUser with its preference handed over, then through
 * getShiftAlertSettings, which has to find that preference by the configuration's id. Both must
 * give the same channels.
 */
import { expect, test } from 'vitest'
import type { CommunicationChannel } from '@/domain/records/enumKeys'
import { type Addressee, getMessageChannelsForUser, getShiftAlertSettings } from './channels'

const anna: Addressee = { email: 'anna@vlot.example', fcm_tokens: [{ token: 'phone' }] }

// Without a preference the first reachable channel of the configuration counts: anna has no
// number, so SMS is passed over for Email, and the push message is added. An empty preference is a
// choice too, and leaves just the channels that are always used.
test.each<[preferred: CommunicationChannel[] | undefined, user: Addressee, channels: CommunicationChannel[]]>(
  [
    [['SMS', 'Email'], anna, ['Email', 'PushNotification']],
    [undefined, anna, ['Email', 'PushNotification']],
    [undefined, { ...anna, fcm_tokens: [] }, ['Email']],
    [undefined, { phone_number: '+31612345678' }, ['SMS']],
    [[], anna, ['PushNotification']],
    [[], { email: 'anna@vlot.example' }, []],
  ],
)('with the preference %j, %j gets messages by %j', (channels, user, expected) => {
  const messageConfiguration = {
    id: 4,
    triggered_by_event: 'Planning\\ShiftAlertRecipientCreated',
    channels: ['SMS' as const, 'Email' as const],
    always_use_channels: ['PushNotification' as const],
    hide_from_inbox: false,
  }
  expect(getMessageChannelsForUser({ messageConfiguration, preference: { channels }, user })).toEqual(
    expected,
  )

  const communication_preferences = channels && [{ message_configuration_id: 4, channels }]
  const worker = { user: { ...user, communication_preferences } }
  const resources = { messageConfigurations: [messageConfiguration] }
  const settings = { receive_shift_alerts: true }
  // Holds even for the last row, which has no channels: the message can still be found in the
  // inbox.
  expect(getShiftAlertSettings({ worker, settings, resources })).toEqual({
    isEnabled: true,
    channels: expected,
  })
  const off = { isEnabled: false, channels: [] }
  const refusing = { ...worker, searchProfiles: [{ receive_shift_alerts: false }] }
  expect(getShiftAlertSettings({ worker: refusing, settings, resources })).toEqual(off)
  expect(getShiftAlertSettings({ worker, settings, resources: { messageConfigurations: [] } })).toEqual(off)
  // outside the inbox only those with an address are reached
  const hidden = { messageConfigurations: [{ ...messageConfiguration, hide_from_inbox: true }] }
  expect(getShiftAlertSettings({ worker, settings, resources: hidden }).isEnabled).toBe(expected.length > 0)
})
