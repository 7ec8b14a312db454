// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { useToday } from './useToday'

afterEach(() => void vi.useRealTimers())

test('what is left open goes on to the next day, at midnight in Amsterdam', () => {
  // Summer time ended that morning, so this is 23:58:30 in Amsterdam, at UTC+1; two minutes later
  // it is 00:00:30 on the 26th.
  vi.useFakeTimers({ now: new Date('2026-10-25T22:58:30Z') })
  const { result } = renderHook(useToday)
  expect(result.current).toBe('2026-10-25')
  act(() => vi.advanceTimersByTime(120_000))
  expect(result.current).toBe('2026-10-26')
})
