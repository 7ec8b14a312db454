// @vitest-environment jsdom
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import type { PageDefinition } from '@/core/routes/definition'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { BreadcrumbProvider, useBreadcrumbs } from './BreadcrumbProvider'

const page = (path: string, rest: Partial<PageDefinition> = {}): PageDefinition => ({
  key: path,
  path,
  component: () => null,
  ...rest,
})

/**
 * The uren pages send on in two steps, from /uren by way of /uren/open to /uren/week, so a trail
 * has to follow the whole chain to know where its link ends.
 */
const routes = [
  page('/'),
  page('/diensten'),
  page('/diensten/openstaand'),
  page('/diensten/tabel'),
  page('/diensten/:id'),
  page('/diensten/tabel/verborgen', { hideFromBreadcrumb: true }),
  page('/klanten', { titleParams: () => ({}) }),
  page('/uren', { redirectTo: '/uren/open' }),
  page('/uren/open', { redirectTo: '/uren/week' }),
  page('/uren/week'),
]

const Trail = () => (
  <p>
    {useBreadcrumbs()
      ?.items.map(({ uri }) => uri)
      .join(' ')}
  </p>
)

// A page is no step on the way to itself. /klanten drops out, as its title needs params from a
// function, and so does the hidden page above /meer. /uren is left out at /uren/week, where it
// would only lead back to the same page, but stays at /uren/2026.
test.each<[address: string, trail: string]>([
  ['/diensten', ''],
  ['/diensten/tabel', '/diensten'],
  ['/diensten/17', '/diensten'],
  ['/diensten/tabel/verborgen/meer', '/diensten /diensten/tabel'],
  ['/klanten/7', ''],
  ['/diensten/tabel/', '/diensten'],
  ['/uren/week', ''],
  ['/uren/2026', '/uren'],
])('the way to %s is "%s"', (address, trail) => {
  const { container } = render(
    <AuthContext value={{ user: { id: 1, type: 'Staff' } } as Authentication}>
      <RoutesProvider routes={routes}>
        <Router history={createMemoryHistory(address)}>
          <BreadcrumbProvider>
            <BreadcrumbProvider append={[{ routeKey: 'x', uri: '/x' }]}>
              <Trail />
            </BreadcrumbProvider>
          </BreadcrumbProvider>
        </Router>
      </RoutesProvider>
    </AuthContext>,
  )
  // The inner provider adds /x after the outer one's items; trim removes the leading space when
  // the expected trail is empty, so '' gives '/x'.
  expect(container.textContent).toBe(`${trail} /x`.trim())
})
