/*
 * Runs the queue against a fresh jotai store without rendering anything. Actions change the queue
 * from within their own run, by removing, skipping or stopping, and the tests then compare which
 * keys were really done with the summary given to onActionsCompleted.
 */
import { createStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { type ActionQueueOptions, createActionQueue } from './createActionQueue'

function createTestQueue(options: ActionQueueOptions = {}) {
  const store = createStore()
  const queue = createActionQueue(store, () => options)
  const done: string[] = []
  // The key is noted only after the action has succeeded, so a failed action leaves no trace in
  // the list.
  const add = (key: string, action?: () => unknown) =>
    queue.registerAction(key, async () => {
      await action?.()
      done.push(key)
    })
  return { ...queue, store, add, done, isExecuting: () => store.get(queue.atoms.isExecuting) }
}

const fail = () => {
  throw new Error('nee')
}

test('it stops at a failure, tells what was really done, and goes on from there without doing anything twice', async () => {
  const onActionsCompleted = vi.fn()
  const queue = createTestQueue({ onActionsCompleted })
  let isBroken = true
  queue.add('2', () => isBroken && fail())
  queue.add('3')
  queue.add('1')
  await queue.startQueue()
  // Keys are run in sorted order, not in order of registration: 1 succeeds, 2 fails, and 3 is
  // never begun.
  expect(queue.done).toEqual(['1'])
  expect(queue.store.get(queue.atoms.itemState('2')).error).toEqual(new Error('nee'))
  expect(onActionsCompleted).toHaveBeenLastCalledWith({ completed: 1, isBroken: true, gone: 0 })

  isBroken = false
  // a form that is drawn anew registers again
  queue.add('1')
  await queue.startQueue()
  expect(queue.done).toEqual(['1', '2', '3'])
  // Registering 1 again keeps its completed state, so this run counts only 2 and 3.
  expect(onActionsCompleted).toHaveBeenLastCalledWith({ completed: 2, isBroken: false, gone: 0 })
})

test('rows that go or are skipped during a run are left out of it', async () => {
  const onActionsCompleted = vi.fn()
  const queue = createTestQueue({ onActionsCompleted })
  queue.add('1', () => {
    queue.unregisterAction('2')
    queue.store.set(queue.atoms.itemState('3'), { skip: true })
  })
  for (const key of ['2', '3', '4']) queue.add(key)
  await queue.startQueue()
  expect(queue.done).toEqual(['1', '4'])
  // Row 2 is counted as gone at its turn, but the start of row 4 sets that count back to 0. Row 3
  // is skipped and does not count as gone.
  expect(onActionsCompleted).toHaveBeenCalledWith({ completed: 2, isBroken: false, gone: 0 })

  // A single run disregards the skip mark; it only leaves out what is already completed.
  await queue.executeSingleAction('3')
  expect(queue.done).toEqual(['1', '4', '3'])
  await expect(queue.executeSingleAction('2')).rejects.toThrow('Action with key "2" not found')
})

test('rows that are gone hold nothing up', async () => {
  vi.useFakeTimers()
  const onActionsCompleted = vi.fn()
  const queue = createTestQueue({ onActionsCompleted, actionDelayMs: 350 })
  const keys = Array.from({ length: 30 }, (_, index) => String(index))
  for (const key of keys) queue.add(key, () => keys.forEach(queue.unregisterAction))
  void queue.startQueue()
  // The pause is taken only if the next action still exists. Pausing for all 29 missing rows would
  // take 10150 ms, yet the run must be over within 350.
  await vi.advanceTimersByTimeAsync(350)
  expect(onActionsCompleted).toHaveBeenCalledWith({ completed: 1, isBroken: false, gone: 29 })
  vi.useRealTimers()
})

test('what went before its page was left is not counted with what went then', async () => {
  const onActionsCompleted = vi.fn()
  const queue = createTestQueue({ onActionsCompleted })
  const keys = ['1', '2', '3', '4', '5']
  queue.add('1', () => queue.unregisterAction('3'))
  queue.add('2', () => keys.forEach(queue.unregisterAction))
  for (const key of keys.slice(2)) queue.add(key)
  await queue.startQueue()
  // Row 3 left during action 1, before action 2 began, so it is not among those still waiting
  // then. Only 4 and 5 went during action 2, which gives 2.
  expect(onActionsCompleted).toHaveBeenCalledWith({ completed: 2, isBroken: false, gone: 2 })
})

test('it stops after the present action, and runs one at a time', async () => {
  const queue = createTestQueue()
  queue.add('1', () => {
    // Both nested calls return at once because a run is already going on, and they do so before
    // they could reset the stop mark.
    void queue.startQueue()
    void queue.executeSingleAction('2')
    queue.stopQueue()
  })
  queue.add('2')
  await queue.startQueue()
  expect(queue.done).toEqual(['1'])
  // A new run clears the stop mark and picks up what is still waiting.
  await queue.startQueue()
  expect(queue.done).toEqual(['1', '2'])
})

test('a failure in what follows a run leaves it free for the next', async () => {
  const queue = createTestQueue({ onActionsCompleted: fail })
  queue.add('1')
  // The callback's error reaches whoever started the run, while the executing flag is cleared
  // regardless.
  await expect(queue.startQueue()).rejects.toThrow('nee')
  expect(queue.isExecuting()).toBe(false)
})
