// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { ShiftStatus } from '@/domain/records/enumKeys'
import { WorkerCalendarShiftPage } from './CalendarPages'

test.each<[ShiftStatus, string]>([
  ['Cancelled', '[cancelled]'],
  ['Open', 'not-found'],
  // by somebody else
  ['Booked', 'not-found'],
])('the page of a shift that is %s says so', (status, text) => {
  const route = { key: 'shift', path: '/', component: () => null }
  const match = { path: '/', url: '/', params: { shift: '11' } }
  const { container } = renderForUser(
    <Router history={createMemoryHistory('/')}>
      <PageRouteProvider route={route} match={match} resources={{}} refetch={async () => ({})}>
        <WorkerCalendarShiftPage />
      </PageRouteProvider>
    </Router>,
    { shifts: [buildShift({ status, worker_id: 6 })], workers: [{ id: 5, user_id: 1 }] },
    { id: 1, type: 'Worker' },
  )
  expect(readText(container)).toContain(text)
})
