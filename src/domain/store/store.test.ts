// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { isMessageExpired } from './messages'
import { useDefaultWorkerHoursVatRate, useLaborRelations, useTenantSettings } from './tenantSettings'
import { createTestStore, type TestRecords } from './testStore'
import { buildTranslationSchema, isTranslation } from './translationValue'
import { isActiveUser, isSignupIncomplete } from './userState'
import { useSyncFilteredModels } from './useSyncFilteredModels'

const read = <Result>(useReader: () => Result, records: TestRecords) =>
  renderHook(useReader, { wrapper: createTestStore(records).wrapper }).result

const shifts = [
  { id: 1, status: 'Open' },
  { id: 2, status: 'Booked' },
  { id: 3, status: 'Declared' },
]

test.each<[filter: Parameters<typeof useSyncFilteredModels>[1], ids: number[]]>([
  [{ status: 'Open' }, [1]],
  [{ status: ['Booked', 'Declared'], id: undefined }, [2, 3]],
  [{ q: [{ key: 'id', type: 'Number', operator: '>', value: 1 }] }, [2, 3]],
])('the records that match %j', (filter, ids) => {
  const found = read(() => useSyncFilteredModels('shifts', filter), { shifts }).current
  expect(found.map(({ id }) => id)).toEqual(ids)
})

test('a resource that the store lacks is an error, not an empty list', () => {
  vi.spyOn(console, 'error').mockReturnValue()
  expect(() => read(() => useSyncFilteredModels('roles', {}), { shifts })).toThrow(
    'The roles resource is not loaded!',
  )
})

test('settings that were never saved give the defaults', () => {
  const tenantSettings = [
    { id: 1, type: 'Invoices', settings: [] },
    { id: 2, type: 'Matching', settings: { max_distance: 40 } },
  ]
  const records = { tenantSettings }
  expect(read(() => useTenantSettings('Invoices'), records).current).toEqual({})
  expect(read(() => useTenantSettings('Matching'), records).current).toEqual({ max_distance: 40 })
  expect(read(useDefaultWorkerHoursVatRate, records).current).toBe('High')
  expect(read(useLaborRelations, records).current).toEqual(['Salaried', 'SelfEmployed'])
})

test.each([
  [{ archived_at: '2026-01-01 10:00:00', expires_at: '2030-01-01 00:00:00' }, true],
  [{ expires_at: '2026-03-06 12:00:00' }, false],
  [{ expires_at: '2026-03-06 11:59:59' }, true],
  [{}, false],
])('at noon the message %j is expired: %s', (message, isExpired) => {
  expect(isMessageExpired(message, parseDate('2026-03-06 12:00:00'))).toBe(isExpired)
})

test('how far a user is with the signup', () => {
  expect(isSignupIncomplete({ signup_state: 'PendingDocuments' })).toBe(true)
  expect(isSignupIncomplete({ signup_state: 'PendingStaffValidation' })).toBe(false)
  expect(isSignupIncomplete({ signup_state: 'PendingStaffValidation' }, ['Complete'])).toBe(true)
  expect(isSignupIncomplete({ signup_state: null })).toBe(false)
  expect(isActiveUser({ user: { signup_state: 'PendingStaffValidation' } })).toBe(false)
  expect(isActiveUser({ user: { signup_state: 'Complete', login_disabled: true } })).toBe(false)
  expect(isActiveUser({ user: {} })).toBe(true)
})

test('translated texts are told from other values, and the needed languages are asked for', () => {
  expect([{}, { nl: 'a' }, { nl: 'a', es: 'a' }, 'a', null].map(isTranslation)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
  const accepts = (schema: ReturnType<typeof buildTranslationSchema>, value: unknown) =>
    schema.safeParse(value).success
  expect(accepts(buildTranslationSchema(), { nl: 'a', fr: 'b' })).toBe(true)
  expect(accepts(buildTranslationSchema(), { en: 'a' })).toBe(false)
  expect(accepts(buildTranslationSchema(['nl', 'en']), { nl: 'a' })).toBe(false)
  expect(accepts(buildTranslationSchema(null), {})).toBe(true)
})
