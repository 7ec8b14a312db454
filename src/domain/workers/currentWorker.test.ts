// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { readInStore } from '@/domain/store/readInStore'
import { useCurrentWorker } from './currentWorker'

// The worker is found by `user_id` 4, not by its own id 7. The staff user has the same id, so only
// the type differs.
test('only a worker user is a worker', () => {
  const workers = [{ id: 7, user_id: 4 }]
  expect(readInStore(useCurrentWorker, { workers }, { id: 4, type: 'Worker' })?.id).toBe(7)
  expect(readInStore(useCurrentWorker, { workers }, { id: 4, type: 'Staff' })).toBeUndefined()
})
