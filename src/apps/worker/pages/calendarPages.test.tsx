// @vitest-environment jsdom
import { atom } from 'jotai'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { SyncContext, useSyncContext } from '@/core/store/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { ShiftStatus } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import { WorkerCalendarShiftPage } from './CalendarPages'

/**
 * Passes the surrounding store on with its outdated state fixed, so a test can choose between a
 * store that is up to date and one that still waits for a sync. Everything else in the context
 * stays as it was.
 */
function StoreState({ isOutdated, children }: { isOutdated: boolean; children: ReactNode }) {
  const store = useSyncContext()
  return <SyncContext value={store && { ...store, isOutdatedAtom: atom(isOutdated) }}>{children}</SyncContext>
}

/**
 * Opens the page for shift 11, signed in as the user of worker 5. The tests count on buildShift
 * giving id 11 unless they pass another.
 */
function openShift(shifts: Shift[], isOutdated = false) {
  const route = { key: 'shift', path: '/', component: () => null }
  const match = { path: '/', url: '/', params: { shift: '11' } }
  const history = createMemoryHistory('/')
  const { container } = renderForUser(
    <Router history={history}>
      <StoreState isOutdated={isOutdated}>
        <PageRouteProvider route={route} match={match} resources={{}} refetch={async () => ({})}>
          <WorkerCalendarShiftPage />
        </PageRouteProvider>
      </StoreState>
    </Router>,
    { shifts, workers: [{ id: 5, user_id: 1 }] },
    { id: 1, type: 'Worker' },
  )
  return { container, history }
}

// The shift belongs to worker 6 in all three cases. A cancelled one is still reported as such,
// while an open one or a booking of somebody else isn't found, since the page never saw it planned
// for worker 5.
test.each<[ShiftStatus, string]>([
  ['Cancelled', '[cancelled]'],
  ['Open', 'not-found'],
  // by somebody else
  ['Booked', 'not-found'],
])('the page of a shift that is %s says so', (status, text) => {
  const { container } = openShift([buildShift({ status, worker_id: 6 })])
  expect(readText(container)).toContain(text)
})

// The same open shift as above, but with an outdated store: the booking may still arrive, so the
// page mustn't say yet that there is none.
test('a booking that has not come yet is waited for', () => {
  const { container } = openShift([buildShift({ status: 'Open' })], true)
  expect(readText(container)).not.toContain('not-found')
})

// The fields change the second booking, number 12. Unchanged it has the same place and time and is
// redirected to; at location 4 it is offered as a button; on another day it doesn't overlap and
// isn't mentioned.
test.each([
  ['leads to the new booking of the same work', {}, '/agenda/dienst/12', false],
  ['tells who works elsewhere at that time where', { location_id: 4 }, '/', true],
  [
    'says so to who works there on another day',
    { starts_at: '2026-03-07 18:00:00', ends_at: '2026-03-08 02:00:00' },
    '/',
    false,
  ],
])('a cancelled booking %s', (_, fields, path, tellsOther) => {
  const cancelled = buildShift({ status: 'Cancelled', worker_id: 5 })
  const { container, history } = openShift([
    cancelled,
    buildShift({ id: 12, status: 'Booked', worker_id: 5, ...fields }),
  ])
  // The history starts at '/', so that path means that no redirect took place.
  expect(history.location.pathname).toBe(path)
  expect(readText(container).includes('[works-elsewhere]')).toBe(tellsOther)
})
