// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { PageRouteContext } from '@/core/routes/pageRoute'
import { FindWorkContext, type FindWorkContextValue } from '@/domain/find-work/context'
import { worker } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FindWorkForShiftPage } from './FindWorkForShiftPage'
import { encodeFindWorkSelection } from './findWorkSelection'

/** Shifts 1 and 2 are in the list; 3 and 4 are too far away, and only 4 has an answer. */
const shifts = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4, optation: { id: 9 } }]
/**
 * The groups hold only the first two shifts, while the full list has all four. Shifts 3 and 4 can
 * thus be found only outside the groups.
 */
const findWork = { worker, shifts, groups: [{ shifts: shifts.slice(0, 2) }] }

/** Shift 6 is for two people: the worker got a copy, and a place is left. */
const work = { starts_at: '2026-03-02 07:00:00', ends_at: '2026-03-02 15:00:00', location_id: 1, role_id: 1 }
/**
 * Shift 7 has the same times, location and role as 6, which is what makes it the worker's copy.
 * Shift 5 is booked directly and needs no such match.
 */
const { wrapper: Store } = createTestStore({
  shifts: [
    { id: 5, worker_id: worker.id, status: 'Booked' },
    { id: 6, status: 'Open', ...work },
    { id: 7, worker_id: worker.id, status: 'Booked', ...work },
  ],
})

const details = (ids: number[]) => `/zoek-werk/details/${encodeFindWorkSelection(ids)}`

// Asking for 2 must give 1 and 2 together, in the order of their group.
test.each([
  ['all shifts like it', 2, details([1, 2])],
  ['nothing when the list leaves it out', 3, '/start'],
  ['an answer that the list leaves out', 4, details([4])],
  ['the booking', 5, '/agenda/dienst/5'],
  ['the booking of one of its places', 6, '/agenda/dienst/7'],
])('the address of a shift leads to %s', (_, id, target) => {
  // The id is text here, as in a real address, and the page turns it into a number before
  // comparing.
  const page = { route: {}, match: { params: { id: String(id) } } } as never
  const { history } = renderInTheme(
    <Store>
      <PageRouteContext value={page}>
        <FindWorkContext value={findWork as unknown as FindWorkContextValue}>
          <FindWorkForShiftPage />
        </FindWorkContext>
      </PageRouteContext>
    </Store>,
  )
  // The redirect takes place during rendering, so the path can be read straight away.
  expect(history.location.pathname).toBe(target)
})
