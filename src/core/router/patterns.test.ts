/*
 * Checks the two directions between route patterns and paths: matching a path yields decoded
 * parameters, and building one encodes them. Tables cover slashes, optional and custom parameters
 * and queries, and the values that are built are matched again to show that nothing is lost on the
 * way.
 */
import { expect, test } from 'vitest'
import { buildPath, matchPath } from './patterns'

// `null` stands for no match, and `{}` for a match without parameters. A query in the pattern is
// left out of the matching, and text that can't be decoded, such as `50%`, comes back as it is.
test.each([
  ['/diensten', '/diensten', {}],
  ['/diensten', '/diensten/', {}],
  ['/klanten/5/', '/klanten/5', {}],
  ['/diensten', '/diensten/tabel', null],
  ['/pools/:id(\\d+)', '/pools/12', { id: '12' }],
  ['/pools/:id(\\d+)', '/pools/nieuw', null],
  ['/diensten/wijzigen/:ids([\\d\\+-]+)', '/diensten/wijzigen/12-14+20', { ids: '12-14+20' }],
  ['/diensten/boeken/:selection(.+)', '/diensten/boeken/a+b/c//d/', { selection: 'a+b/c//d/' }],
  ['/instellingen/rollen/:id(\\d+)/:tab?', '/instellingen/rollen/3', { id: '3' }],
  ['/instellingen/rollen/:id(\\d+)/:tab?', '/instellingen/rollen/3/wijzigen', { id: '3', tab: 'wijzigen' }],
  ['/klanten?view=12', '/klanten', {}],
  ['/x/:name', '/x/50%25%20%2F%C3%A9', { name: '50% /é' }],
  ['/x/:name', '/x/50%', { name: '50%' }],
])('%s on %s', (pattern, pathname, params) => {
  expect(matchPath(pattern, pathname)?.params ?? null).toEqual(params)
})

test('takes everything with "*", and longer paths when not exact', () => {
  expect(matchPath('*', '/welke/dan/ook')).not.toBeNull()
  // the same page, also where its address ends in a slash
  for (const path of ['/pools/12/wijzigen', '/pools/12/', '/pools/12']) {
    expect(matchPath('/pools/:id(\\d+)', path, false)).toMatchObject({ url: '/pools/12' })
  }
  expect(matchPath('/', '/', false)).toMatchObject({ url: '/' })
  // A longer path must go on after a slash; sharing its first letters isn't enough.
  expect(matchPath('/pools', '/poolshoogte', false)).toBeNull()
})

test.each([
  ['/x/:name', { name: 'a/b+c=?#% é' }],
  ['/x/:selection(.+)', { selection: 'a/b+c=?#% é' }],
  ['/x/:ids([\\d\\+-]+)/:tab?', { ids: '1-3+7' }],
])('a path built from %s reads back', (pattern, params) => {
  const path = buildPath(pattern, params) ?? ''
  // The URL parser would change or cut off characters left unencoded, such as a space or `?`, so
  // an equal path shows that encoding was complete.
  expect(new URL(path, 'http://app').pathname).toBe(path)
  expect(matchPath(pattern, path)?.params).toMatchObject(params)
})

test('builds nothing when a parameter is missing or does not fit', () => {
  expect(buildPath('/pools/:id(\\d+)')).toBeUndefined()
  expect(buildPath('/pools/:id(\\d+)', { id: 'x' })).toBeUndefined()
  // The query of a menu's path is set aside while filling in and put back at the end.
  expect(buildPath('/klanten?view=12')).toBe('/klanten?view=12')
  expect(buildPath('/')).toBe('/')
})
