/*
 * Checks which moments follow from a cron expression, and which comes first among several. The
 * clock is held at 08:30:30 in Amsterdam, so that the expected moments are fixed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { checkCronExpression, findNextRun, firstCronExpression } from './cronExpressions'

// a Thursday
beforeEach(() => vi.useFakeTimers({ now: new Date('2027-04-01T08:30:30+02:00'), toFake: ['Date'] }))
// The mocked Date would otherwise stay in place after the test.
afterEach(() => vi.useRealTimers())

/** In Amsterdam, whose clock the platform goes by. */
const at = (day: number, hour: number, minute = 0) => new Date(Date.UTC(2027, 3, day, hour - 2, minute))

// A blank minute counts as any, so 08:31 is first. The Sundays after Thursday 1 April are the 4th,
// 11th and 18th.
test.each([
  [{}, [at(1, 9), at(1, 10), at(1, 11)]],
  [{ minute: '' }, [at(1, 8, 31), at(1, 8, 32), at(1, 8, 33)]],
  [{ hour: 5, dayOfWeek: 0 }, [at(4, 5), at(11, 5), at(18, 5)]],
  [{ dayOfMonth: 30, month: 2 }, []],
])('%j runs at %j', (fields, moments) => {
  expect(checkCronExpression({ ...firstCronExpression, ...fields })).toMatchObject({
    isValid: moments.length > 0,
    futureMatches: moments,
  })
})

test('the next run is the earliest of all; an expression that makes no sense has none', () => {
  const daily = (hour: number) => ({ ...firstCronExpression, hour })
  expect(findNextRun([daily(6), { ...daily(5), minute: 75 }, daily(5)])).toEqual(at(2, 5))
  expect(findNextRun([{ ...daily(5), minute: 75 }])).toBeUndefined()
})
