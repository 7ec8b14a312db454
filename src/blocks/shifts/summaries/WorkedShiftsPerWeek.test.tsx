// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Declaration } from '@/domain/records/shifts'
import { WorkedShiftsPerWeek } from './WorkedShiftsPerWeek'

// The moment is a Thursday, so the shifts of 2, 3 and 4 March fall on Monday to Wednesday of the
// current week. Only Date is faked; timers keep running for whatever waits on them.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-05T12:00:00+01:00'), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

test.each([
  ['the store', true],
  ['the shifts themselves', false],
])('days that by %s were not worked add no hours, whatever was declared first', (_, isStored) => {
  const shifts = [2, 3, 4].map((id) => {
    const date = `2026-03-0${id}`
    return buildShift({ id, date, starts_at: `${date} 08:00:00`, ends_at: `${date} 16:00:00` })
  })
  const declare = (id: number, shift_id: number, is_cancelled: boolean) => ({
    ...{ id, shift_id },
    shift_attributes: { is_cancelled },
  })
  // Shift 2 is first declared as cancelled and then as worked, shift 3 the other way round. The
  // later declaration must win, so only shift 3 drops out.
  const declarations = [declare(1, 2, true), declare(2, 2, false), declare(3, 3, false), declare(4, 3, true)]
  const declared = shifts.map((shift) => ({
    ...shift,
    declarations: declarations.filter(({ shift_id }) => shift_id === shift.id) as Declaration[],
  }))
  // In the second case the store is empty, so the declarations on the shifts themselves must be
  // enough.
  const { container } = isStored
    ? renderForUser(<WorkedShiftsPerWeek shifts={shifts} />, { shifts, declarations })
    : renderForUser(<WorkedShiftsPerWeek shifts={declared} />, { shifts: [], declarations: [] })
  const text = readText(container)
  // 15:00 is the total of Monday and Wednesday, at 7:30 each; with Tuesday it would be 22:30.
  expect(text).toMatch(/maandag.*woensdag.*15:00/)
  expect(text).not.toContain('dinsdag')
})
