// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { CommunicationTargetGroup } from '@/domain/records/enumKeys'
import { readInStore } from '@/domain/store/readInStore'
import { useBookingAudience } from './useMessageConfigurations'

/**
 * The given fields come last, so a row can replace the event or the channels; without
 * hide_from_inbox a message counts as shown in the inbox.
 */
const message = (target_group: CommunicationTargetGroup, fields: object = {}) => ({
  ...{ triggered_by_event: 'Planning\\ShiftsBooked', target_group, channels: ['Email'] },
  ...fields,
})

// A group that isn't told differs from an event without messages. In the third row the client's
// message is still about the booking, so workers give false and the answer is client; in the last
// no message is, which gives undefined and so unknown.
test.each([
  [[message('Worker'), message('Client')], true, 'everyone'],
  [[message('Worker'), message('Client')], false, 'worker'],
  [[message('Client'), message('Worker', { triggered_by_event: 'Other' })], true, 'client'],
  // in the inbox only
  [[message('Worker', { channels: [] })], true, 'worker'],
  [[message('Worker', { channels: [], hide_from_inbox: true })], true, 'nobody'],
  // the platform may have another name for the event
  [[message('Worker', { triggered_by_event: 'Other' })], true, 'unknown'],
])('with the messages %j and contacts: %s, a booking is told to %s', (messages, hasContacts, audience) => {
  const messageConfigurations = messages.map((one, index) => ({ id: index + 1, ...one }))
  expect(readInStore(() => useBookingAudience({ hasContacts }), { messageConfigurations })).toBe(audience)
})
