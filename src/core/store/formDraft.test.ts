// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { findDraft, hasDrafts, writeDraft } from './formDraft'

afterEach(() => vi.restoreAllMocks())

test('what the browser refuses to store is there until it is sent, in place of what was stored before', () => {
  const key = 'app:sync:1:7:declare:draft'
  const hasOwn = () => hasDrafts({ tenantId: 1, userId: 7 })
  // Stored normally, so that an older draft stands in the storage when the next write is refused.
  writeDraft(key, { breaktime: 30 })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // The methods of `localStorage` live on the prototype of Storage, so that is where the spy has
  // to go.
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded', 'QuotaExceededError')
  })
  // The undefined field is lost on the way through JSON, which the strict comparison below makes
  // sure of.
  writeDraft(key, { breaktime: 45, comments: undefined })
  expect(findDraft(key)).toStrictEqual({ breaktime: 45 })
  // who logs out is asked about it, also when nothing of it could be stored
  localStorage.clear()
  expect(hasOwn()).toBe(true)
  expect(hasDrafts({ tenantId: 1, userId: 8 })).toBe(false)

  refuse.mockRestore()
  // Once the browser stores the draft again, the one held in memory is dropped.
  writeDraft(key, { breaktime: 60 })
  expect(findDraft(key)).toEqual({ breaktime: 60 })
  writeDraft(key, undefined)
  expect(findDraft(key)).toBeUndefined()
  expect(hasOwn()).toBe(false)
})
