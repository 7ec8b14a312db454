/*
 * Checks two pure rules by table: how long the app waits before locking itself, and which unlock
 * method is preselected.
 */
import { expect, test } from 'vitest'
import { preselectUnlockMethod } from './methods'
import { getAutoLockDelay } from './tokenState'

// '300' gives (300 - 5) * 1000; '5' would give 0 and is raised to 1000.
test.each([
  ['300', 295_000],
  ['5', 1000],
  ['0', 1000],
  ['12 seconds', 7000],
  ['abc', null],
  [null, null],
  // longer than a browser's timer can wait: without a limit it would fire at once
  ['2592000', 2 ** 31 - 1],
])('the app locks itself in time for a server that allows %s seconds', (allowed, delay) => {
  expect(getAutoLockDelay(allowed)).toBe(delay)
})

// A sole method wins whatever was used last.
test.each([
  [['Password'], 'PinCode', 'Password'],
  [['Password', 'PinCode', 'WebAuthn'], 'Password', 'WebAuthn'],
  [['Password', 'PinCode'], 'Password', 'PinCode'],
  [[], 'Password', null],
] as const)(
  'of the unlock methods %j, with %s used last, %s is preselected',
  (offered, previous, expected) => {
    expect(preselectUnlockMethod(offered, previous)).toBe(expected)
  },
)
