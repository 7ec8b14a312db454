// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { hideUntilSeen, renderForUser } from '@/domain/display/testSurroundings'
import type { Worker } from '@/domain/records/people'
import { PrintingContext } from '@/ui/layout/printing'
import { WorkerCardsGrid } from './WorkerCardsGrid'

afterEach(() => vi.unstubAllGlobals())

test('of many workers the first are drawn at once, each other one when it comes near, and all on paper', () => {
  const appear = hideUntilSeen()
  // Ten more than the 50 cards that the grid draws at once, so that some have to wait.
  const workers = Array.from(
    { length: 60 },
    (_, index) => ({ id: index + 1, user: { first_name: `Nr${index + 1}` } }) as Worker,
  )
  const draw = (shown: Worker[], isPrinting = false) => (
    <PrintingContext value={isPrinting}>
      <WorkerCardsGrid workers={shown} />
    </PrintingContext>
  )
  const { rerender } = renderForUser(draw(workers), {
    ...{ workers, relationships: [], messageConfigurations: [], tenantSettings: [], roles: [] },
    ...{ locations: [], clients: [], clientContacts: [], pools: [] },
  })
  const readNames = () => screen.getAllByRole('heading').map(({ textContent }) => textContent?.trim())
  const first = readNames()
  expect(first.length).toBeLessThan(60)
  // The last callback belongs to the last card that waits, so only Nr60 joins; Nr51 to Nr59 stay
  // undrawn.
  act(() => appear.at(-1)?.())
  expect(readNames()).toEqual([...first, 'Nr60'])

  // those that others push down stay
  rerender(draw(workers.toReversed()))
  // Reversed, Nr1 moves from index 0 to 59, beyond the cards drawn at once. It must stay all the
  // same, or what a user is looking at would vanish when a new worker pushes it down.
  expect(readNames()).toEqual(expect.arrayContaining(first))

  rerender(draw(workers, true))
  // On paper nobody scrolls, so the cards that still wait have to be drawn without their callback.
  expect(readNames()).toHaveLength(workers.length)
  // nobody would see those come near any more
  rerender(draw(workers))
  expect(readNames()).toHaveLength(workers.length)
})
