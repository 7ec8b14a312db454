// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { atom, createStore, type Getter, Provider } from 'jotai'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { SyncContext, type SyncContextValue } from './context'
import {
  useOptionalSyncResource,
  useSyncModel,
  useSyncModels,
  useSyncResource,
  useSyncResources,
} from './readers'
import { createSyncResourceAtom, createSyncResources } from './resource'
import { StoreRest, useStoreValue } from './storeValue'
import { useSyncModelByClass } from './useSyncModelByClass'

const roles = [{ id: 1 }, { id: 2 }]
/**
 * Only these two are loaded; `views` stands for a resource that the store lacks in the tests
 * below.
 */
const resources = createSyncResources({
  roles: createSyncResourceAtom(roles, 'roles'),
  pools: createSyncResourceAtom([], 'pools'),
})
/**
 * The hooks in `readers.ts` take nothing but `resources` from the context, so the rest of it is
 * left out.
 */
const context = { resources } as SyncContextValue

/**
 * Renders a hook once inside the context and gives what it returned; an error thrown while
 * rendering comes out of this call.
 */
const read = (useReader: () => unknown) =>
  renderHook(useReader, {
    wrapper: ({ children }: { children: ReactNode }) => <SyncContext value={context}>{children}</SyncContext>,
  }).result.current

// Ids may be text, as '2' finds the record with id 2. Of the ids 2, 9 and 1 the unknown 9 is left
// out without a gap, and the others keep the order asked for, not that of the resource.
test.each<[what: string, useReader: () => unknown, expected: unknown]>([
  ['a resource', () => useSyncResource('roles'), roles],
  ['an optional resource that is not loaded', () => useOptionalSyncResource('views'), []],
  ['a record', () => useSyncModel('roles', '2'), roles[1]],
  ['a record of a resource that is not loaded', () => useSyncModel('views', 1), null],
  ['a record of no resource', () => useSyncModel(null, 1), null],
  ['a record by class', () => useSyncModelByClass('App\\Models\\Role', 1), roles[0]],
  ['a record of an unknown class', () => useSyncModelByClass('App\\Models\\Unknown', 1), null],
  ['records in the order of their ids', () => useSyncModels('roles', [2, 9, 1]), [roles[1], roles[0]]],
  ['the records of one id', () => useSyncModels('roles', 2), [roles[1]]],
  ['records of a resource that is not loaded', () => useSyncModels('views', [1]), []],
  ['several resources', () => useSyncResources('roles', 'pools'), { roles, pools: [] }],
])('reads %s', (_what, useReader, expected) => {
  expect(read(useReader)).toEqual(expected)
})

// The first hook throws by itself, the second from within the atom that it reads; both reach
// whoever renders.
test.each<[useReader: () => unknown, message: string]>([
  [() => useSyncResource('views'), 'The views resource is not loaded!'],
  [() => useSyncResources('roles', 'views'), 'Sync resource views is not available'],
])('%s fails without the resource', (useReader, message) => {
  // React reports errors from rendering to the console, which would only clutter the output here.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(() => read(useReader)).toThrow(message)
})

test('what rests doesn’t read the store, and has caught up when it is seen again', () => {
  const store = createStore()
  const pools = createSyncResourceAtom([{ id: 1 }], 'pools')
  // Wrapped in a mock so that the test can count how often the store is really read.
  const read = vi.fn((get: Getter) => [...get(pools).keys()])
  const source = atom(read)
  // The wrapper looks at this variable when it renders, so a change takes effect only with the
  // next `rerender`.
  let isResting = true
  const { result, rerender } = renderHook(() => useStoreValue(source), {
    wrapper: ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <StoreRest isResting={isResting}>{children}</StoreRest>
      </Provider>
    ),
  })
  // Puts a whole new map in place of the old one, since records are never changed in place; `act`
  // lets React finish its updates before the test goes on.
  const save = (...ids: number[]) => act(() => store.set(pools, new Map(ids.map((id) => [id, { id }]))))
  save(1, 2)
  // Even what rests from the start reads once, to have something to show. The save of 1 and 2 then
  // causes no second read.
  expect([result.current, read.mock.calls.length]).toEqual([[1], 1])

  isResting = false
  rerender()
  expect(result.current).toEqual([1, 2])
  save(1, 2, 3)
  expect(result.current).toEqual([1, 2, 3])

  isResting = true
  rerender()
  // Waking up and the save after it have read the store too, so the count starts again to cover
  // only the rest that follows.
  read.mockClear()
  save(4)
  expect([result.current, read.mock.calls.length]).toEqual([[1, 2, 3], 0])
})
