// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { decompressFilter } from '@/core/query/compressedFilter'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { renderForUser } from '@/domain/display/testSurroundings'
import { CutoffNotice } from './CutoffNotice'

// The two dates differ on purpose: the filter must begin at `firstDate`, the 8th, as the days from
// there on are in view, and not at the cutoff, the 15th.
test('the shifts that are missing are where the notice leads, though that table usually begins today', () => {
  renderForUser(
    <Router history={createMemoryHistory('/')}>
      <CutoffNotice
        date={new Date('2027-02-15T12:00:00Z')}
        firstDate={new Date('2027-02-08T12:00:00Z')}
        shiftsTableUri="/kandidaten/5/shifts"
      />
    </Router>,
  )
  // The `href` property, unlike the attribute, is an absolute address, which `new URL` can parse
  // without a base.
  const { pathname, searchParams } = new URL(screen.getByRole<HTMLAnchorElement>('link').href)
  expect(pathname).toBe('/kandidaten/5/shifts')
  expect(decompressFilter(searchParams.get('filter') ?? '')).toMatchObject({
    q: [{ key: 'date', operator: '>=', value: '2027-02-08' }],
  })
})
