// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { Shift } from '@/domain/records/shifts'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { useOlderShiftsCheck } from './useOlderShiftsCheck'

/**
 * Filled while `Form` renders, so that the test can call what the hook returned outside of React.
 */
let check: () => Promise<void>
const readAgain = vi.fn()

function Form({ shifts }: { shifts: readonly Shift[] }) {
  check = useOlderShiftsCheck(shifts, readAgain)
  return null
}

/**
 * Versions are compared as text and not as moments, so `early` and `late` do as well as real
 * times.
 */
const read = { id: 7, updated_at: '2026-03-01 10:00:00', declarations: [{ id: 1, updated_at: 'early' }] }
const saved = { ...read, updated_at: '2026-03-20 11:59:58' }
const declared = { ...read, declarations: [{ id: 1, updated_at: 'late' }] }

test.each([
  ['2026-02-19', read, [true, true]],
  ['2026-02-19', saved, [false, true]],
  ['2026-02-19', declared, [false, true]],
  // the store hears of these
  ['2026-02-20', saved, [true, true]],
])('a form with a shift of %s, now %j, may be sent at once and again: %j', async (date, now, expected) => {
  // The cutoff follows from the current day; with the clock fixed, 2026-02-19 is before it and
  // 2026-02-20 is not.
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00:00Z') })
  setTenantUrlPrefix(3)
  const { id, ...attributes } = now
  const data = { data: [{ id, attributes }] }
  vi.spyOn(httpClient, 'send').mockResolvedValue({ status: 200, headers: new Headers(), data })
  renderInTheme(
    <AuthContext value={{ isStaff: true } as Authentication}>
      <Form shifts={[{ ...read, date } as unknown as Shift]} />
    </AuthContext>,
  )
  const send = () =>
    check().then(
      () => true,
      // whoever has gone to another tab hears of it too
      (error) => !(error instanceof UnsentWrite),
    )
  // The mock is shared by all cases, so its count must start at zero here.
  readAgain.mockReset()
  // The second attempt starts after the first has ended. With `saved`, the first finds another
  // version and is refused; the second finds the version it was already told of and passes, though
  // the form still holds the old shift.
  expect([await send(), await send()]).toEqual(expected)
  expect(readAgain).toHaveBeenCalledTimes(expected.filter((isSent) => !isSent).length)
})
