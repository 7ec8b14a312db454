/*
 * Guards the index behind allWith: it must follow updates, inserts and removals, and a transaction
 * that throws must leave it as it was.
 */
import { expect, test } from 'vitest'
import { Database } from './database'
import { plainShift, shiftOn } from './testPlatform'

const fields = { ...plainShift, ...shiftOn('2024-06-05', '08:00') }

test('records are found by a field as it is now, also after a write that was undone', () => {
  const database = new Database(() => '2024-06-05 12:00:00')
  const ofWorker = (id: number) => database.allWith('shifts', 'worker_id', id).map((shift) => shift.id)
  const [first, second] = [1, 1].map((worker_id) => database.insert('shifts', { ...fields, worker_id }).id)
  // This first lookup builds the index, so the writes below have to keep it up to date.
  expect(ofWorker(1)).toEqual([first, second])
  expect(() =>
    database.transaction(() => {
      database.update('shifts', first!, { worker_id: 2 })
      database.insert('shifts', { ...fields, worker_id: 2 })
      expect(ofWorker(2)).toHaveLength(2)
      throw new Error('refused')
    }),
  ).toThrow('refused')
  // Sorted because undoing the update puts the first id back behind the second.
  expect([ofWorker(1).sort(), ofWorker(2)]).toEqual([[first, second], []])
  database.remove('shifts', second!)
  expect(ofWorker(1)).toEqual([first])
})
