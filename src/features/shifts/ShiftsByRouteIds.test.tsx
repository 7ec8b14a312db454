// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, cleanup } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { renderForUser } from '@/domain/display/testSurroundings'
import { ShiftsByRouteIds } from './ShiftsByRouteIds'

// The stubbed fetch and the URL prefix are global and would otherwise leak into later tests.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

test('a second visit never starts from the hours of the first', async () => {
  setTenantUrlPrefix(1)
  // Both visits share this client, so the answer of the first is still cached when the second
  // begins.
  const client = new QueryClient()
  const route = { key: 'shifts', path: '/', component: () => null }
  const match = { path: '/', url: '/', params: { ids: '7' } }
  async function visit(ends_at: string) {
    // Collects the end time at each call of render. The first entry is what a form would have
    // started from, even if fresh data replaced it a moment later.
    const shown: string[] = []
    const shift = { id: 7, type: 'shifts', attributes: { starts_at: '2026-03-06 09:00:00', ends_at } }
    vi.stubGlobal('fetch', async () => Response.json({ data: [shift], included: [] }))
    renderForUser(
      <QueryClientProvider client={client}>
        <Router history={createMemoryHistory('/')}>
          <PageRouteProvider route={route} match={match} resources={{}} refetch={async () => ({})}>
            <ShiftsByRouteIds render={(shifts) => void shown.push(...shifts.map((one) => one.ends_at))} />
          </PageRouteProvider>
        </Router>
      </QueryClientProvider>,
      { shifts: [] },
    )
    await act(async () => {})
    await vi.waitFor(() => expect(shown).not.toEqual([]))
    // Unmounts the page, so that the next visit mounts it anew with nothing but the cache left
    // over.
    cleanup()
    return shown[0]
  }
  expect(await visit('2026-03-06 17:00:00')).toBe('2026-03-06 17:00:00')
  // Were cached shifts rendered before the new answer, the first entry here would be 17:00 instead
  // of 16:00.
  expect(await visit('2026-03-06 16:00:00')).toBe('2026-03-06 16:00:00')
})
