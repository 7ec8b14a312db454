// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { WorkedShiftsPerWeek } from './WorkedShiftsPerWeek'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-05T12:00:00+01:00'), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

test('days that were declared as not worked add no hours, whatever was declared first', () => {
  const shifts = [2, 3, 4].map((id) => {
    const date = `2026-03-0${id}`
    return buildShift({ id, date, starts_at: `${date} 08:00:00`, ends_at: `${date} 16:00:00` })
  })
  const declare = (id: number, shift_id: number, is_cancelled: boolean) => ({
    ...{ id, shift_id },
    shift_attributes: { is_cancelled },
  })
  const declarations = [declare(1, 2, true), declare(2, 2, false), declare(3, 3, false), declare(4, 3, true)]
  const { container } = renderForUser(<WorkedShiftsPerWeek shifts={shifts} />, { shifts, declarations })
  const text = readText(container)
  expect(text).toMatch(/maandag.*woensdag.*15:00/)
  expect(text).not.toContain('dinsdag')
})
