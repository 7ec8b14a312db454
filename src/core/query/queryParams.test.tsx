// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { toApiDate } from '../dates/parse'
import { registerEnum } from '../enums/registry'
import { type FilterQuery, filterFromObject } from '../filter/query'
import { Router } from '../router/context'
import { createMemoryHistory, type RouterHistory } from '../router/history'
import { toHref } from '../router/location'
import { StoreRest } from '../store/storeValue'
import { TenantContext } from '../tenant/context'
import type { Tenant } from '../tenant/tenant'
import type { QueryParamCast } from './casts'
import { compressFilter } from './compressedFilter'
import { usePageStateKey } from './usePageStateKey'
import { usePersistedQueryParam } from './usePersistedQueryParam'
import { useQueryParam } from './useQueryParam'

/**
 * The id comes back as the "T7:" at the start of the page state keys below.
 */
const tenant = { id: 7 } as Tenant
const Period = registerEnum('Period', ['Day', 'Week'])
/**
 * Accents, an "&" and a list of numbers make sure that the filter survives both the compression
 * and the encoding of an address.
 */
const filter: FilterQuery = filterFromObject({ name: 'één & twee', role_id: [1, 2, 3] })
const filterText = compressFilter(filter) ?? ''

/**
 * Gives the live result of the hook: its `current` changes with each new drawing, so read it again
 * after an `act`. `isResting` matters to the persisted parameter, which looks at it only when it
 * is first drawn.
 */
function render<Result>(history: RouterHistory, hook: () => Result, isResting = false) {
  return renderHook(hook, {
    wrapper: ({ children }: { children: ReactNode }) => (
      <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
        <StoreRest isResting={isResting}>
          <Router history={history}>{children}</Router>
        </StoreRest>
      </TenantContext>
    ),
  }).result
}

// Local storage outlives a test, and a "view" left in it would be the last value of the next one.
beforeEach(() => localStorage.clear())

/**
 * The default stands in only where reading gives undefined, so an empty text, NaN and an enum's
 * null stay as they are. "3%2Bx%2B5" decodes to "3+x+5", of which "x" is no number and drops out;
 * a bare "3+5" decodes to "3 5", which is why numbers split at a blank too.
 */
const cases: [search: string, castAs: QueryParamCast, value: unknown][] = [
  ['', 'string', 'default'],
  ['?p=', 'string', ''],
  ['?p', 'string', 'default'],
  ['?p=a+b%2Bc&p=d', 'string', 'a b+c'],
  ['?p=12ab', 'number', 12],
  ['?p=', 'number', Number.NaN],
  ['?p=ja', 'boolean', true],
  ['?p=nee', 'boolean', false],
  ['?p=geen-datum', 'Date', 'default'],
  ['?p=3%2Bx%2B5', 'array<number>', [3, 5]],
  ['?p=3+5', 'array<number>', [3, 5]],
  ['?p=3&p=5', 'array<number>', [3, 5]],
  ['?p=', 'array', ['']],
  ['?p=Week', Period, 'Week'],
  ['?p=', Period, null],
  ['?p=Year', Period, 'default'],
  [`?p=${encodeURIComponent(filterText)}`, 'Filter', filter],
  [`?p=${filterText}`, 'Filter', filter],
  ['?p=', 'Filter', 'default'],
  [`?p=${encodeURIComponent(compressFilter({ a: 1 }) ?? '')}`, 'Filter', 'default'],
]

test.each(cases)('reads "%s" as %s', (search, castAs, value) => {
  const param = render(createMemoryHistory(`/x${search}`), () =>
    useQueryParam<QueryParamCast, string>({ name: 'p', castAs, defaultValue: 'default' }),
  )
  // `toEqual` takes NaN as equal to NaN, which the empty number needs.
  expect(param.current[0]).toEqual(value)
})

test('reads a day by its name', () => {
  const param = render(createMemoryHistory('/x?datum=Today'), () =>
    useQueryParam({ name: 'datum', castAs: 'Date' }),
  )
  expect(toApiDate(param.current[0])).toBe(toApiDate(new Date()))
})

// What is written comes out in alphabetical order with its hash kept. 22:30 UTC on 1 May is
// expected as 2 May, the day it then is at UTC+2. "Year" is no key of the enum, so the parameter
// goes, while null leaves it empty.
test.each<[castAs: QueryParamCast, value: unknown, href: string]>([
  ['array<number>', [1, 2, 3], '/x?a=1&p=1%2B2%2B3&z=2#f'],
  ['boolean', false, '/x?a=1&p=nee&z=2#f'],
  ['Date', new Date('2024-05-01T22:30:00Z'), '/x?a=1&p=2024-05-02&z=2#f'],
  ['Filter', filter, `/x?a=1&p=${encodeURIComponent(filterText)}&z=2#f`],
  [Period, 'Day', '/x?a=1&p=Day&z=2#f'],
  [Period, 'Year', '/x?a=1&z=2#f'],
  ['number', null, '/x?a=1&p=&z=2#f'],
])('writes %s as a step of the history', (castAs, value, href) => {
  const history = createMemoryHistory('/x?z=2&p=old&a=1#f')
  const param = render(history, () => useQueryParam<QueryParamCast>({ name: 'p', castAs }))
  act(() => param.current[1](value as never))
  expect(toHref(history.location)).toBe(href)
  // One step back gives the old address in its old order, which holds only if the setter pushed
  // and didn't replace.
  act(() => history.go(-1))
  expect(toHref(history.location)).toBe('/x?z=2&p=old&a=1#f')
})

test('keeps its value and setter while the text stays, and pushes nothing for the same text', () => {
  const history = createMemoryHistory(`/x?filter=${encodeURIComponent(filterText)}`)
  const param = render(history, () => useQueryParam({ name: 'filter', castAs: 'Filter' }))
  const before = param.current
  const { location } = history
  // The clone is another object with the same text, and it is the text that the setter compares.
  act(() => param.current[1](structuredClone(filter)))
  expect(history.location).toBe(location)
  // The query differs now, but the memo hangs on the text of this one parameter, so the same
  // object must come back.
  act(() => history.push(`/x?a=1&filter=${encodeURIComponent(filterText)}`))
  expect(param.current[0]).toBe(before[0])
  expect(param.current[1]).toBe(before[1])
})

test('two changes at once both stay, and another pane keeps its own address', () => {
  const [history, otherPane] = [createMemoryHistory('/x'), createMemoryHistory('/y')]
  const params = render(history, () => [useQueryParam({ name: 'a' }), useQueryParam({ name: 'b' })] as const)
  // No drawing happens between the two calls. The second setter keeps "a=1" because it reads the
  // history itself, not the address of the last drawing.
  act(() => {
    params.current[0][1]('1')
    params.current[1][1]('2')
  })
  expect(toHref(history.location)).toBe('/x?a=1&b=2')
  expect(toHref(otherPane.location)).toBe('/y')
})

test('a persisted parameter remembers what was chosen or came with a link', () => {
  localStorage.setItem('view', '4')
  const history = createMemoryHistory('/x')
  const param = render(history, () => usePersistedQueryParam({ key: 'view', name: 'view', castAs: 'number' }))
  expect(param.current[0]).toBe(4)
  act(() => history.push('/x?view=5'))
  expect([param.current[0], localStorage.getItem('view')]).toEqual([5, '5'])
  // NaN is not kept as a choice, and without `isEmptyChosen` neither is the empty text: the stored
  // 5 stays and returns below.
  act(() => history.push('/x?view='))
  expect(param.current[0]).toBeNaN()
  act(() => history.push('/x'))
  expect(param.current[0]).toBe(5)
  // The setter first puts "view=5" in the current step, then clears the storage and pushes the
  // empty parameter.
  act(() => param.current[1](null))
  expect([toHref(history.location), localStorage.getItem('view')]).toEqual(['/x?view=', null])
  act(() => history.push('/x'))
  expect(param.current[0]).toBeUndefined()
})

test('a page that comes back out of sight leaves the last choice as it is', () => {
  localStorage.setItem('view', '4')
  const history = createMemoryHistory('/x?view=5')
  const param = render(
    history,
    () => usePersistedQueryParam({ key: 'view', name: 'view', castAs: 'number' }),
    true,
  )
  // The 5 was there when the resting page was first drawn, so it shows without being stored; only
  // a different text, such as the 6 below, counts as a choice.
  expect([param.current[0], localStorage.getItem('view')]).toEqual([5, '4'])
  act(() => history.push('/x?view=6'))
  expect(localStorage.getItem('view')).toBe('6')
})

// The filter and the inspected shifts don't split the state of a page, and an empty view counts as
// none. Other empty parameters stay, as "c" shows, and sorted names make the order in the address
// irrelevant.
test.each([
  ['/kandidaten?view=3', 'T7:/kandidaten?{"view":"3"}:data-view'],
  ['/kandidaten?view=3&inspecteer-shift=1&filter=abc', 'T7:/kandidaten?{"view":"3"}:data-view'],
  ['/kandidaten?view=', 'T7:/kandidaten?{}:data-view'],
  ['/x?b=1&b=2&a&c=', 'T7:/x?{"a":null,"b":["1","2"],"c":""}:data-view'],
])('the page state of %s', (href, key) => {
  expect(render(createMemoryHistory(href), () => usePageStateKey('data-view')).current).toBe(key)
})
