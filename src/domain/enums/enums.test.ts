/*
 * Checks the enums of this folder as a whole against the Dutch titles, and pins the few that carry
 * logic: cancellation reasons, shift groupings, channel order and expense types. Modules are found
 * by pattern, so an enum in a new file here is covered without a change to the test.
 */
import { expect, test } from 'vitest'
import { isEnumDefinition } from '@/core/enums/registry'
import { CancellationReason } from './cancellations'
import { CommunicationChannel } from './communication'
import { isExpenseComponent } from './costs'
import { type GroupableShift, GroupShiftsBy } from './shiftGroups'

/**
 * Enum name, then key, then title. A nested record holds the titles of a variant, such as
 * "__for-worker".
 */
type Titles = Record<string, Record<string, string | Record<string, string>>>

const titles = import.meta.glob<Titles>('/locales/nl/enums.json', { import: 'default', eager: true })
/**
 * Test files are left out so that this one doesn't load itself, and names starting with "use"
 * because they hold hooks. The policies are added since they stand in another folder.
 */
const modules = import.meta.glob<object>(['./*.ts', '../attributes/policies.ts', '!./*.test.ts', '!./use*'], {
  eager: true,
})

const titlesOf = (name: string) => titles['/locales/nl/enums.json']?.[name] ?? {}

test('every key has a title', () => {
  // Modules also export plain functions, such as toMessageCategory, so the exports are filtered.
  const enums = Object.values(modules).flatMap((module) => Object.values(module).filter(isEnumDefinition))
  // Without this floor, a pattern that matches nothing would give an empty list of untitled keys
  // and the test would pass.
  expect(enums.length).toBeGreaterThan(30)
  // A nested variant record is no title, hence the check for a string. Failures read like
  // "FileType.PDF".
  const untitled = enums.flatMap(({ name, keys }) =>
    keys.filter((key) => typeof titlesOf(name)[key] !== 'string').map((key) => `${name}.${key}`),
  )
  expect(untitled).toEqual([])
})

test('workers and clients have their own words for the reasons that they can give', () => {
  const reasonsOf = (type: 'Worker' | 'Client') =>
    CancellationReason.keys.filter((key) => CancellationReason.enum[key].byUserTypes.includes(type))
  const ownTitles = titlesOf('CancellationReason')
  // Both sides are sorted because only the set of keys matters. An absent variant becomes an empty
  // list and fails.
  expect(Object.keys(ownTitles['__for-worker'] ?? {}).sort()).toEqual(reasonsOf('Worker').sort())
  expect(Object.keys(ownTitles['__for-client'] ?? {}).sort()).toEqual(reasonsOf('Client').sort())
})

const shift: GroupableShift = {
  id: 5,
  date: '2026-03-06',
  location_id: 3,
  role_id: 7,
  job_id: null,
  status: 'Open',
}

test('shifts are grouped by what they share', () => {
  const groupKeys = GroupShiftsBy.keys.map((key) => GroupShiftsBy.enum[key].groupBy(shift))
  // The texts follow the order of GroupShiftsBy.keys, so reordering those keys breaks this line
  // too. The third ends in X because the shift has no job.
  expect(groupKeys).toEqual(['5', '3-2026-03-06-7', '3/7/X', '7', '7@3', 'Open/7'])
  expect(GroupShiftsBy.enum.Location.groupBy({ ...shift, job_id: 9 })).toBe('3/7/9')
})

test('the order of channels is not that of their keys', () => {
  const orderOf = (key: CommunicationChannel) => CommunicationChannel.enum[key].sortOrder
  // toSorted returns a new array, which leaves the shared list of keys in its own order.
  expect(CommunicationChannel.keys.toSorted((a, b) => orderOf(a) - orderOf(b))).toEqual([
    'PushNotification',
    'Email',
    'SMS',
    'SiteNotification',
  ])
})

test('expenses are told from other costs', () => {
  expect(isExpenseComponent({ type: 'TravelExpenses' })).toBe(true)
  expect(isExpenseComponent('SalarySurcharge')).toBe(false)
})
