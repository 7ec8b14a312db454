/*
 * Checks what the form of a message opens with, and which texts its channels call for. The first
 * table varies the event and the target group over one stored configuration; the second varies the
 * channels and the inbox setting.
 */
import { expect, test } from 'vitest'
import type { CommunicationChannel } from '@/domain/enums/communication'
import type { MessageConfiguration } from '@/domain/records/templates'
import { buildFormData, listNeededTemplates } from './messageConfiguration'

const alert = 'Planning\\ShiftAlertRecipientCreated'
const stored = {
  id: 3,
  triggered_by_event: alert,
  channels: ['SMS', 'PushNotification', 'Email'],
  always_use_channels: ['PushNotification', 'Email'],
  enable_communication_preference: true,
} as MessageConfiguration

// Only the alert for a Worker switches the preference off: a target group of null is read as User,
// and ShiftsBooked is not an event of the search profile.
test.each<[string, Partial<MessageConfiguration>, Partial<MessageConfiguration>]>([
  [alert, { target_group: 'Worker' }, { enable_communication_preference: false }],
  [alert, { target_group: null }, { enable_communication_preference: true }],
  ['Planning\\ShiftsBooked', { target_group: 'Worker' }, { enable_communication_preference: true }],
])('a message about %s with %j opens with %j', (event, fields, expected) => {
  // Once SMS is filtered out, PushNotification has index 0 and Email index 1, and pruneAlwaysUsed
  // keeps what is above 0.
  const data = buildFormData({
    event: { id: event, name: event },
    configuration: { ...stored, ...fields },
    availableChannels: ['PushNotification', 'Email'],
  })
  // sms is no longer offered, so the channel that is first now has to be used anyway
  expect(data).toMatchObject({
    channels: ['PushNotification', 'Email'],
    always_use_channels: ['Email'],
    ...expected,
  })
})

test.each<[Partial<MessageConfiguration>, Record<string, CommunicationChannel[]>]>([
  [{ channels: [] }, { short_message_templates: [] }],
  [{ channels: ['SiteNotification'], hide_from_inbox: true }, {}],
  [
    { channels: ['SMS', 'Email', 'PushNotification'] },
    {
      short_message_templates: ['SMS', 'PushNotification'],
      subject_templates: ['Email'],
      full_message_templates: ['Email'],
    },
  ],
])('a message with %j needs the texts %j', (fields, expected) => {
  const needed = listNeededTemplates({ channels: [], ...fields })
  expect(Object.fromEntries(needed.map((each) => [each.name, each.channels]))).toEqual(expected)
  // Comparing objects ignores the order of keys and would hide a name that comes twice, so the
  // names are compared as a list too.
  expect(needed.map(({ name }) => name)).toEqual(Object.keys(expected))
})
