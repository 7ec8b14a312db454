/*
 * Takes newer browser functions away, loads their replacements and checks that these behave like
 * the built-in ones. A second test searches the sources for expressions that look behind.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'

test('lists can be copied and a wait can end where the browser has no functions for it', async () => {
  const names = ['toSorted', 'toReversed', 'toSpliced', 'with'] as const
  for (const name of names) Reflect.deleteProperty(Array.prototype, name)
  Reflect.deleteProperty(AbortSignal, 'timeout')
  // The replacements are added while the module loads, and only for names that are missing, so it
  // must load afresh after the deletions.
  vi.resetModules()
  await import('./olderPhones')

  const list = [3, 10, 2]
  // Without a compare function numbers are sorted as text, so "10" comes before "2".
  expect(list.toSorted()).toEqual([10, 2, 3])
  expect(list.toSorted((first, second) => first - second)).toEqual([2, 3, 10])
  expect(list.toReversed()).toEqual([2, 10, 3])
  expect(list.toSpliced(1, 1, 7, 8)).toEqual([3, 7, 8, 2])
  expect(list.toSpliced(1)).toEqual([3])
  expect(list.with(-1, 5)).toEqual([3, 10, 5])
  expect(list).toEqual([3, 10, 2])
  expect(Object.keys(Array.prototype)).toEqual([])

  const signal = AbortSignal.timeout(1)
  await vi.waitFor(() => expect(signal.reason).toMatchObject({ name: 'TimeoutError' }))
})

test('no expression looks behind: a phone that can’t read one runs nothing of its file', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.tsx?$/.test(file) && !file.includes('.test.'),
  )
  // Finds both "(?<=" and "(?<!", and leaves named groups such as "(?<year>" alone.
  expect(files.filter((file) => /\(\?<[=!]/.test(readFileSync(join('src', file), 'utf8')))).toEqual([])
})
