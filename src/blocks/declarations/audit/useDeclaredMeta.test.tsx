// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { renderForUser } from '@/domain/display/testSurroundings'
import { useDeclaredMeta } from './useDeclaredMeta'

const shift = { date: '2026-12-24', declarations: [] as object[] } as ApprovableShift

/**
 * Renders only the label of the times, so the other items can't blur the text that is compared.
 */
function Times({ start }: { start: string }) {
  const declared = { starts_at: start, ends_at: '2026-12-24 07:00:00', expenses: [] as object[] }
  return useDeclaredMeta(shift, declared as CorrectionValues).find(({ key }) => key === 'times')?.label
}

// The shift is dated 24 December. A start at 00:30 that day needs no mark, but 23:45 on the 23rd
// is a day earlier and gets "(-1d)".
test.each([
  ['2026-12-24 00:30:00', '00:30 - 07:00'],
  // else it reads as the night of Christmas
  ['2026-12-23 23:45:00', '23:45 (-1d) - 07:00'],
])('who approves hours from %s on sees which night was worked', (start, times) => {
  const { container } = renderForUser(<Times start={start} />, { shiftTypes: [] })
  expect(container.textContent).toBe(times)
})
