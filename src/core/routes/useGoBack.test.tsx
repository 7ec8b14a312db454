// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { AuthContext, type Authentication } from '../auth/context'
import { Router } from '../router/context'
import { createMemoryHistory } from '../router/history'
import { PageRouteProvider } from './pageRoute'
import { RoutesProvider } from './RoutesProvider'
import { useGoBack } from './useGoBack'

/**
 * The first path becomes the page above and the second the page that the hook runs on; both draw
 * nothing, since the test reads only the address.
 */
const [parent, edit] = ['/diensten', '/diensten/wijzigen'].map((path) => ({ path, component: () => null }))
/**
 * Keys in the tree are relative: `edit` below `shifts` gets the full key `shifts.edit`. The page
 * route provided below must carry that full key, or ".." would not lead to /diensten.
 */
const routes = [{ key: 'shifts', ...parent!, sub: [{ pages: [{ key: 'edit', ...edit! }] }] }]

test.each([
  ['where its visitor came from', ['/start', '/diensten/wijzigen'], '/start'],
  ['above it when the app was opened there', ['/diensten/wijzigen'], '/diensten'],
])('a page leads back to the one %s', (_, [first, ...next], expected) => {
  // With an empty `next`, as in the second case, there is no entry to go back to, so the action
  // has to push the parent path instead.
  const history = createMemoryHistory(first)
  for (const path of next) history.push(path)
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AuthContext value={{ user: { id: 1 } } as Authentication}>
      <RoutesProvider routes={routes}>
        <Router history={history}>
          <PageRouteProvider
            route={{ key: 'shifts.edit', ...edit! }}
            match={{ url: '/diensten/wijzigen', params: {} }}
            resources={{}}
            refetch={async () => ({})}
          >
            {children}
          </PageRouteProvider>
        </Router>
      </RoutesProvider>
    </AuthContext>
  )
  // The action runs while the history still stands at the path that the hook read; after a move it
  // would do nothing.
  renderHook(useGoBack, { wrapper }).result.current()
  expect(history.location.pathname).toBe(expected)
})
