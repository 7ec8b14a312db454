// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { useRelativeDateTime } from './useRelativeDateTime'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

// past midnight in Amsterdam, and still Tuesday in New York
test.each([
  [null, 'both', '-'],
  ['2024-05-01 08:30:00', 'future', '[today-at]'],
  ['2024-04-30 08:30:00', 'both', '[yesterday-at]'],
  ['2024-05-02 08:30:00', 'both', '[tomorrow-at]'],
  ['2024-04-29 08:30:00', 'past', '[weekday-at]'],
  ['2024-05-05 08:30:00', 'future', '[weekday-at]'],
  ['2024-05-05 08:30:00', 'both', '5 mei 2024 08:30'],
  ['2024-05-06 08:30:00', 'future', '6 mei 2024 08:30'],
] as const)('%s in mode %s reads %s on a Wednesday', (value, mode, expected) => {
  // At the instant below it is 01:00 on 1 May in Amsterdam and 19:00 on 30 April in New York, so a
  // day read from the device's own clock would make "today" read as "tomorrow".
  vi.stubEnv('TZ', 'America/New_York')
  vi.useFakeTimers({ now: new Date('2024-05-01T01:00:00+02:00') })
  const { result } = renderHook(useRelativeDateTime)
  expect(result.current(value, mode)).toBe(expected)
})

test('"today" is "yesterday" once it is', () => {
  vi.useFakeTimers({ now: new Date('2024-05-01T23:59:00+02:00') })
  const { result } = renderHook(useRelativeDateTime)
  expect(result.current('2024-05-01 08:30:00')).toBe('[today-at]')
  // One minute takes the clock from 23:59 to 00:00 on 2 May, just when the interval behind
  // useToday fires; act lets the new day reach the hook's result.
  act(() => vi.advanceTimersByTime(60_000))
  expect(result.current('2024-05-01 08:30:00')).toBe('[yesterday-at]')
})
