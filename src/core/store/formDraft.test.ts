// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { findDraft, writeDraft } from './formDraft'

afterEach(() => vi.restoreAllMocks())

test('what the browser refuses to store is there until it is sent, in place of what was stored before', () => {
  const key = 'app:sync:1:7:declare:draft'
  writeDraft(key, { breaktime: 30 })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded', 'QuotaExceededError')
  })
  writeDraft(key, { breaktime: 45, comments: undefined })
  expect(findDraft(key)).toStrictEqual({ breaktime: 45 })

  refuse.mockRestore()
  writeDraft(key, { breaktime: 60 })
  expect(findDraft(key)).toEqual({ breaktime: 60 })
  writeDraft(key, undefined)
  expect(findDraft(key)).toBeUndefined()
})
