// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { keyRecords } from '@/core/store/resource'
import { createTestStore } from '@/domain/store/testStore'
import { useReadPageAfterSync } from './useReadPageAfterSync'

test('a page reads its record again when a colleague has saved it, and not when it is gone', () => {
  // Both objects are kept for the whole test, because passing the same one again stands for a
  // record that hasn't changed.
  const [first, second] = [{ id: 1 }, { id: 2 }]
  const { atoms, wrapper: Store } = createTestStore({ messageConfigurations: [first, second] as never[] })
  const refetch = vi.fn(async () => ({}))
  const page = { route: { key: 'edit', path: '/' }, match: { url: '/' }, resources: {}, refetch }
  renderHook(() => useReadPageAfterSync('message_configurations', 1), {
    wrapper: ({ children }) => (
      <Store>
        <PageRouteProvider {...(page as never as Parameters<typeof PageRouteProvider>[0])}>
          {children}
        </PageRouteProvider>
      </Store>
    ),
  })
  // Puts these records in the store in place of the former ones and gives the number of reads
  // since the start, not since the last step: 0, 1, 1.
  const readsAfter = (records: { id: number }[]) => {
    act(() => getDefaultStore().set(atoms.messageConfigurations!, keyRecords(records)))
    return refetch.mock.calls.length
  }
  expect(readsAfter([first, { ...second }])).toBe(0)
  // A copy with equal contents counts as saved, since only its identity differs.
  expect(readsAfter([{ ...first }, second])).toBe(1)
  // Record 1 is gone now, so the count stays at 1.
  expect(readsAfter([second])).toBe(1)
})
