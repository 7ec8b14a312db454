// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { createStore, getDefaultStore, Provider } from 'jotai'
import { createElement, type ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { isTranslation } from '@/core/i18n/translationValue'
import { keyRecords } from '@/core/store/resource'
import { isMessageExpired } from '@/domain/messages/context'
import { useEnrichedModels } from './enrichedModels'
import { readInStore } from './readInStore'
import { useDefaultWorkerHoursVatRate, useLaborRelations, useTenantSettings } from './tenantSettings'
import { createTestStore } from './testStore'
import { buildTranslationSchema } from './translationValue'
import { useRandomModel } from './useRandomModel'
import { isActiveUser, isSignupIncomplete } from './userState'
import { useSyncFilteredModels } from './useSyncFilteredModels'

const shifts = [
  { id: 1, status: 'Open' },
  { id: 2, status: 'Booked' },
  { id: 3, status: 'Declared' },
]

// An array in a filter matches any of its values, an undefined value sets no condition, and `q`
// takes conditions with an operator of their own.
test.each<[filter: Parameters<typeof useSyncFilteredModels>[1], ids: number[]]>([
  [{ status: 'Open' }, [1]],
  [{ status: ['Booked', 'Declared'], id: undefined }, [2, 3]],
  [{ q: [{ key: 'id', type: 'Number', operator: '>', value: 1 }] }, [2, 3]],
])('the records that match %j', (filter, ids) => {
  const found = readInStore(() => useSyncFilteredModels('shifts', filter), { shifts })
  expect(found.map(({ id }) => id)).toEqual(ids)
})

test('a resource that the store lacks is an error, not an empty list', () => {
  // React logs an error thrown while rendering; the mock keeps the expected one out of the test
  // output.
  vi.spyOn(console, 'error').mockReturnValue()
  expect(() => readInStore(() => useSyncFilteredModels('roles', {}), { shifts })).toThrow(
    'The roles resource is not loaded!',
  )
})

test('settings that were never saved give the defaults', () => {
  // `Invoices` has the empty list of settings never saved, while `Communication` and `Contract`
  // have no record at all; both cases come down to the defaults. In `Matching`, null stays null
  // for `max_distance` but gives way to true for `receive_shift_alerts`, and the missing field
  // becomes false.
  const tenantSettings = [
    { id: 1, type: 'Invoices', settings: [] },
    { id: 2, type: 'Matching', settings: { max_distance: null, receive_shift_alerts: null } },
  ]
  const records = { tenantSettings }
  expect(readInStore(() => useTenantSettings('Communication').channels, records)).toEqual([
    'PushNotification',
    'Email',
  ])
  // workers may look at any distance
  expect(readInStore(() => useTenantSettings('Matching'), records)).toEqual({
    ...{ max_distance: null, receive_shift_alerts: true, receive_new_shift_notifications: false },
  })
  expect(readInStore(useDefaultWorkerHoursVatRate, records)).toBe('High')
  expect(readInStore(useLaborRelations, records)).toEqual(['Salaried', 'SelfEmployed'])
})

// An archived message is expired even with an end date years ahead. Otherwise the end must lie
// strictly before the moment asked about: 12:00:00 still holds at noon, 11:59:59 doesn't, and a
// message without dates doesn't expire.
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
  // The second argument replaces the states that count as finished: with only `Complete`, waiting
  // for staff is unfinished again.
  expect(isSignupIncomplete({ signup_state: 'PendingStaffValidation' }, ['Complete'])).toBe(true)
  expect(isSignupIncomplete({ signup_state: null })).toBe(false)
  // A user without a signup state counts as active, while `login_disabled` overrules a completed
  // signup.
  expect(isActiveUser({ user: { signup_state: 'PendingStaffValidation' } })).toBe(false)
  expect(isActiveUser({ user: { signup_state: 'Complete', login_disabled: true } })).toBe(false)
  expect(isActiveUser({ user: {} })).toBe(true)
})

test('translated texts are told from other values, and the needed languages are asked for', () => {
  // One other language, `es`, is enough to make an object no translation; an empty object still is
  // one.
  expect([{}, { nl: 'a' }, { nl: 'a', es: 'a' }, 'a', null].map(isTranslation)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
  const accepts = (schema: ReturnType<typeof buildTranslationSchema>, value: unknown) =>
    schema.safeParse(value).success
  // a text that isn't there may be stored as null
  expect(accepts(buildTranslationSchema(), { nl: 'a', fr: 'b', de: null })).toBe(true)
  // Without an argument `nl` is required, so `en` alone is refused; `null` as argument requires no
  // language.
  expect(accepts(buildTranslationSchema(), { en: 'a' })).toBe(false)
  expect(accepts(buildTranslationSchema(['nl', 'en']), { nl: 'a' })).toBe(false)
  expect(accepts(buildTranslationSchema(null), {})).toBe(true)
})

test('a random record stays until records come or go', () => {
  const { atoms, wrapper: Surroundings } = createTestStore({ roles: [] })
  // The hook must read from the store that the test writes to, so the same `store` goes into the
  // `Provider` and takes the `store.set` below.
  const store = createStore()
  const { result, rerender } = renderHook(() => useRandomModel('roles'), {
    wrapper: ({ children }: { children: ReactNode }) =>
      createElement(Provider, { store }, createElement(Surroundings, null, children)),
  })
  expect(result.current).toBeNull()
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.99)
  act(() => store.set(atoms.roles!, keyRecords([{ id: 1 }, { id: 2 }])))
  expect(result.current?.id).toBe(2)
  // A new draw would now favour the first record, so id 2 after the rerender shows that none was
  // made.
  random.mockReturnValue(0)
  rerender()
  expect(result.current?.id).toBe(2)
  random.mockRestore()
})

test('records from elsewhere are joined with those of the store, and follow them', () => {
  const { atoms, wrapper } = createTestStore({ workers: [{ id: 3, gender: 'Male' }] })
  // A function, so that each render passes a new but equal list, which `useEnrichedModels`
  // steadies before it builds its atom.
  const models = () => [
    { id: 1, worker_id: 3, worker_ids: [3, 99] },
    { id: 2, worker_id: null, worker_ids: [] },
  ]
  const readTeams = (require?: boolean) =>
    renderHook(
      () => useEnrichedModels(models(), { worker: 'workers', team: ['worker_ids', 'workers'] }, require),
      { wrapper },
    ).result
  // Record 2 has no worker and drops out, since relations are required by default. In record 1 the
  // unknown id 99 vanishes from `team` without making the record incomplete.
  const complete = readTeams()
  expect(complete.current).toMatchObject([{ id: 1, worker: { id: 3 }, team: [{ id: 3 }] }])
  expect(readTeams(false).current).toMatchObject([{ id: 1 }, { id: 2, worker: null, team: [] }])

  const workers = atoms.workers
  if (!workers) throw new Error('No workers')
  // No `Provider` surrounds the hook here, so its atoms live in the default store.
  act(() => getDefaultStore().set(workers, keyRecords([{ id: 3, gender: 'Female' } as { id: number }])))
  expect(complete.current).toMatchObject([{ worker: { gender: 'Female' } }])
})
