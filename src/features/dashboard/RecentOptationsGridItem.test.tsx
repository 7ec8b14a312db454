// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { RecentOptationsGridItem } from './RecentOptationsGridItem'

test('reactions lead to the planning of the first day that is still to come', () => {
  // The ids are 0, 1 and 2, out of order by date. The three must form one card, as getByRole fails
  // on more than one link.
  const dates = ['2099-03-09', '2020-03-02', '2099-03-04']
  const created_at = '2099-01-01 08:00:00'
  renderForUser(<RecentOptationsGridItem />, {
    shifts: dates.map((date, id) => buildShift({ id, date, status: 'Open', location_id: 3 })),
    optations: dates.map((_, id) => ({ id, shift_id: id, worker_id: 5, status: 'Active', created_at })),
    workers: [{ id: 5 }],
    locations: [{ id: 3, name: 'De Linde' }],
    clients: [],
    roles: [],
  })
  // 2020 is over and 9 March comes after 4 March, so the link opens the 4th, not the earliest
  // date.
  expect(screen.getByRole('link').getAttribute('href')).toMatch(/datum=2099-03-04$/)
})
