// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { hideUntilSeen, renderForUser } from '@/domain/display/testSurroundings'
import type { Worker } from '@/domain/records/people'
import { WorkerCardsGrid } from './WorkerCardsGrid'

afterEach(() => vi.unstubAllGlobals())

test('of many workers the first are drawn at once, and each other one when it comes near', () => {
  const appear = hideUntilSeen()
  const workers = Array.from(
    { length: 120 },
    (_, index) => ({ id: index + 1, user: { first_name: `Nr${index + 1}` } }) as Worker,
  )
  const { rerender } = renderForUser(<WorkerCardsGrid workers={workers} />, {
    ...{ workers, relationships: [], messageConfigurations: [], tenantSettings: [], roles: [] },
    ...{ locations: [], clients: [], clientContacts: [], pools: [] },
  })
  const readNames = () => screen.getAllByRole('heading').map(({ textContent }) => textContent?.trim())
  const first = readNames()
  expect(first.length).toBeLessThan(100)
  act(() => appear.at(-1)?.())
  expect(readNames()).toEqual([...first, 'Nr120'])

  // those that others push down stay
  rerender(<WorkerCardsGrid workers={workers.toReversed()} />)
  expect(readNames()).toEqual(expect.arrayContaining(first))
})
