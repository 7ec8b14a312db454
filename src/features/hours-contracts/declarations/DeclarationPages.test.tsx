// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { PageRouteContext } from '@/core/routes/pageRoute'
import { renderForUser } from '@/domain/display/testSurroundings'
import { ViewDeclarationsPage } from './DeclarationPages'

// The page shell is cut down to its children and the month list to an output element that prints
// the shift ids, so the test reads exactly which shifts the page settled on.
vi.mock('@/shell/page/Page', () => ({ Page: ({ children }: { children: ReactNode }) => children }))
vi.mock('@/blocks/declarations/declared/DeclaredShiftsByMonth', () => ({
  DeclaredShiftsByMonth: ({ shiftIds }: { shiftIds: number[] }) => <output>{shiftIds.join()}</output>,
}))

// Both changes outlive a test: the stubbed fetch and the tenant prefix are global to the module,
// so they are undone before the next case.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

// With 1+2 the store knows declaration 1 (shift 11) and one request brings declaration 2 (shift
// 12). With 1 alone nothing is missing, so fetch must not be called.
test.each([
  ['work of long ago, which the store lacks', '1+2', '11,12', 1],
  ['recent work', '1', '11', 0],
])('imported declarations show: %s', async (_, ids, shiftIds, reads) => {
  const read = vi.fn(async () =>
    Response.json({ data: [{ type: 'declarations', id: '2', attributes: { shift_id: 12 } }] }),
  )
  vi.stubGlobal('fetch', read)
  setTenantUrlPrefix(1)
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <PageRouteContext value={{ match: { params: { ids } } } as never}>
        <ViewDeclarationsPage />
      </PageRouteContext>
    </QueryClientProvider>,
    { declarations: [{ id: 1, shift_id: 11 }] },
  )
  await waitFor(() => expect(screen.getByRole('status').textContent).toBe(shiftIds))
  expect(read).toHaveBeenCalledTimes(reads)
})
