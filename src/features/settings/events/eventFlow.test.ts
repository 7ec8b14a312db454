/*
 * Tests the functions behind the events table: which target groups can still get a message, how a
 * search orders and matches events, and how the address of a new message is written. The builders
 * cast partial records, so a function that starts to read another field needs it added here too.
 */
import { expect, test } from 'vitest'
import type { CommunicationTargetGroup } from '@/domain/enums/communication'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { joinEvents, listMissingGroups, messageConfigurationCreateUri, searchEvents } from './eventFlow'

/**
 * The id doubles as name and title, so a search for words from the id finds the event.
 */
const event = (id: string, fields: Partial<CommunicableEvent> = {}) =>
  ({
    id,
    name: id,
    title: id,
    description: '',
    phase: 'Other',
    phase_order: 1,
    ...fields,
  }) as CommunicableEvent

/**
 * Tied to event 'a', the id that the joined event below must have.
 */
const messageTo = (target_group: CommunicationTargetGroup | null) =>
  ({ triggered_by_event: 'a', target_group }) as MessageConfiguration

// Worker counts as shown in each row, so it is never missing. The second row pins that a message
// with target group null counts as one to User.
test.each<
  [CommunicationTargetGroup[] | null, (CommunicationTargetGroup | null)[], CommunicationTargetGroup[]]
>([
  [null, [], ['User', 'TenantAdmin']],
  [null, [null], ['TenantAdmin']],
  [['Worker', 'Planner', 'TenantAdmin'], ['Worker'], ['Planner', 'TenantAdmin']],
  [['Client', 'Planner'], ['Planner'], ['Client', 'TenantAdmin']],
])('an event for %j that tells %j can also tell %j', (target_group_keys, told, missing) => {
  const [joined] = joinEvents([event('a', { target_group_keys })], told.map(messageTo))
  expect(listMissingGroups(joined!, ['Worker'])).toEqual(missing)
})

test('events come in their order, or by how well they fit what is searched', () => {
  const events = joinEvents(
    [event('Later', { phase_order: 2 }), event('Contract getekend', { phase_order: 1 })],
    [],
  )
  const search = (text: string) => searchEvents(events, text).map(({ id }) => id)
  expect(search('  ')).toEqual(['Contract getekend', 'Later'])
  expect(search('getekend')).toEqual(['Contract getekend'])
  expect(search('getekend ')).toEqual(['Contract getekend'])
  expect(search('geheel iets anders')).toEqual([])
})

test('the address of a new message names its event and target group', () => {
  const create = '/instellingen/bericht-configuraties/nieuw'
  expect(messageConfigurationCreateUri(event('Planning\\A'), 'Worker')).toBe(
    `${create}?event=Planning%5CA&target=Worker`,
  )
  // An undefined event must leave the parameter out altogether.
  expect(messageConfigurationCreateUri(undefined, 'Worker')).toBe(`${create}?target=Worker`)
})
