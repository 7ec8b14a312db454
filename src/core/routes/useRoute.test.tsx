// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { AuthContext, type Authentication } from '../auth/context'
import { matchPath } from '../router/patterns'
import type { PageDefinition } from './definition'
import { PageRouteProvider } from './pageRoute'
import { RoutesProvider, useRoutesContext } from './RoutesProvider'
import { useRoute } from './useRoute'

const page = (key: string, path: string, more?: Partial<PageDefinition>): PageDefinition => ({
  key,
  path,
  component: () => null,
  ...more,
})

/**
 * `locations.show` is one key with a dot in it, directly below `clients`, so its full key does not
 * need a page called `clients.locations`. The `\d+` patterns keep /klanten/nieuw from being taken
 * for a record's page.
 */
const routes = [
  page('clients', '/klanten', {
    sub: [
      {
        category: 'overview',
        pages: [
          page('new-signups', '/klanten/nieuw'),
          page('locations.show', '/klanten/locaties/:id(\\d+)', {
            rendersSubPages: true,
            sub: [{ pages: [page('edit', '/klanten/locaties/:id(\\d+)/wijzigen')] }],
          }),
        ],
      },
      {
        pages: [
          page('show', '/klanten/:id(\\d+)', { sub: [{ pages: [page('edit', '/klanten/:id(\\d+)/w')] }] }),
        ],
      },
    ],
  }),
]

const signedIn = { user: { id: 1 } } as Authentication

interface Place {
  on?: string
  as?: Authentication | null
}

/**
 * Provides the first registered page whose pattern matches `on`, with the parameters from that
 * address. Without a match the children render outside any page, which is how the cases without
 * `on` test absolute references and the error for relative ones.
 */
function PageAt({ on, children }: { on?: string; children: ReactNode }) {
  const route = useRoutesContext().flatRoutes.find(({ path }) => on && matchPath(path, on))
  const match = route && on ? matchPath(route.path, on) : null
  if (!route || !match) return children
  return (
    <PageRouteProvider route={route} match={match} resources={{}} refetch={async () => ({})}>
      {children}
    </PageRouteProvider>
  )
}

/**
 * Mounts the hook anew on each call and returns its first result; an error thrown by the hook
 * comes out of this call, so `toThrow` can catch it. The default for `as` replaces only undefined:
 * passing null really means signed out.
 */
const render = <Result,>(hook: () => Result, { on, as = signedIn }: Place = {}): Result =>
  renderHook(hook, {
    wrapper: ({ children }: { children: ReactNode }) => (
      <AuthContext value={as}>
        <RoutesProvider routes={routes}>
          <PageAt on={on}>{children}</PageAt>
        </RoutesProvider>
      </AuthContext>
    ),
  }).result.current

// `rendersSubPages` keeps `clients.locations.show.edit` out of the flat list, while the tree still
// holds it under its full key. Without a user both are empty.
test('registers the tree with full keys, without the sub-pages that a page shows itself', () => {
  const { routes: tree, flatRoutes } = render(useRoutesContext)
  expect(flatRoutes.map(({ key }) => key)).toEqual([
    'clients',
    'clients.new-signups',
    'clients.locations.show',
    'clients.show',
    'clients.show.edit',
  ])
  expect(tree[0]?.sub?.[0]?.pages[1]?.sub?.[0]?.pages[0]?.key).toBe('clients.locations.show.edit')
  expect(render(useRoutesContext, { as: null })).toEqual({ routes: [], flatRoutes: [] })
})

// One dot stands for the page itself and each further dot drops a part of the key: from
// `clients.show.edit`, "..." leaves `clients`. A name after the dots is added to what remains, so
// "..new-signups" on `clients.show` gives `clients.new-signups`. The id 5 in the resulting paths
// comes from the current address.
test.each([
  ['/klanten/5/w', '.', 'clients.show.edit', '/klanten/5/w'],
  ['/klanten/5/w', '..', 'clients.show', '/klanten/5'],
  ['/klanten/5/w', '...', 'clients', '/klanten'],
  ['/klanten/5', '.edit', 'clients.show.edit', '/klanten/5/w'],
  ['/klanten/5', '..new-signups', 'clients.new-signups', '/klanten/nieuw'],
  ['/klanten/5', 'clients.locations.show', 'clients.locations.show', '/klanten/locaties/5'],
  [undefined, '/klanten/locaties/9', 'clients.locations.show', '/klanten/locaties/9'],
])('on %s, "%s" is the page %s', (on, reference, key, path) => {
  expect(render(() => useRoute(reference), { on })).toMatchObject({ route: { key }, path })
})

// The address supplies id 5 and the call id 8; the call's parameters are spread last, so 8 ends up
// in the path.
test('given parameters go before those of the current address', () => {
  expect(render(() => useRoute('.edit', { id: 8 }), { on: '/klanten/5' }).path).toBe('/klanten/8/w')
})

// `optional` is what the lenient call returns. One half is enough there: `clients.show` has a page
// but no id to fill its path, and /elders is a path without a page. Where both halves are missing
// the result is undefined, as for `clients` when nobody is signed in. The strict call wants both
// and throws in all these cases.
test.each<[reference: string, place: Place, optional: unknown]>([
  ['..', { on: '/klanten' }, undefined],
  ['clients.locations.show.edit', {}, undefined],
  ['clients', { as: null }, undefined],
  ['clients.show', {}, { route: { key: 'clients.show' }, path: undefined }],
  ['/elders', {}, { route: undefined, path: '/elders' }],
])('"%s" fails unless it is optional', (reference, place, optional) => {
  expect(() => render(() => useRoute(reference), place)).toThrow(`Could not find route for "${reference}"`)
  const found = render(() => useRoute(reference, {}, true), place)
  if (optional) expect(found).toMatchObject(optional)
  else expect(found).toBeUndefined()
})

// Being optional excuses a page that isn't found, not a relative reference with no page to start
// from.
test('a relative reference needs a page', () => {
  expect(() => render(() => useRoute('..', {}, true))).toThrow(
    'You can only use relative routes within a Page',
  )
})
