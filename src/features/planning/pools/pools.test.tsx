// @vitest-environment jsdom
import { act, renderHook, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { toHref } from '@/core/router/location'
import type { PoolFields } from '@/domain/actions/pools'
import type { PoolType } from '@/domain/records/enumKeys'
import type { Pool } from '@/domain/records/planning'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { UiFlagsProvider } from '@/shell/uiFlags'
import { Hideable } from '@/ui/overlays/Hideable'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { PoolCard } from './PoolCard'
import { PoolForm } from './PoolForm'
import { getAddShiftsPath, getOwnerPath } from './PoolPage'
import { PoolViewSwitch } from './PoolViewSwitch'
import { toPoolRequest } from './poolRequest'
import { usePoolLocations } from './usePoolLocations'

const pool = (fields: Partial<Pool>): Pool => ({ id: 7, pool_type: 'Planning', ...fields })

test.each<[fields: Partial<Pool>, path: string | undefined]>([
  [
    { pool_type: 'Favorites', location_ids: [31], client_ids: [3] },
    '/klanten/locaties/31/favoriete-kandidaten',
  ],
  [{ pool_type: 'Blacklist', location_ids: [31] }, '/klanten/locaties/31/zwarte-lijst'],
  [{ pool_type: 'Blacklist', client_ids: [3] }, '/klanten/3/zwarte-lijst'],
  [{ pool_type: 'Favorites' }, undefined],
  [{ pool_type: 'Planning', location_ids: [31] }, undefined],
])('a pool with %o is kept at %s', (fields, path) => {
  expect(getOwnerPath(pool(fields))).toBe(path)
})

test('shifts are added with what all shifts of the pool have in common', () => {
  const path = getAddShiftsPath(pool({ location_ids: [31, 32], role_ids: [2], client_ids: null }))
  expect(path).toBe('/diensten/aanmaken?rol=2')
})

test('only a pool that can be limited is sent with limits, and an emptied list is none', () => {
  const fields: PoolFields = {
    ...{ title: 'Nacht', worker_ids: [5], client_ids: [3], location_ids: [], role_ids: null },
    pool_type: 'Workers',
  }
  expect(toPoolRequest(fields)).toEqual({ title: 'Nacht', worker_ids: [5], pool_type: 'Workers' })
  expect(toPoolRequest({ ...fields, pool_type: 'Planning' })).toEqual({
    ...{ title: 'Nacht', worker_ids: [5], pool_type: 'Planning' },
    ...{ client_ids: [3], location_ids: null, role_ids: null },
  })
})

const { wrapper: Store } = createTestStore(
  {
    tenantSettings: [],
    clientContacts: [],
    clients: [{ id: 3, name: 'Bakkerij Bos' }],
    locations: [
      { id: 31, name: null, client_id: 3 },
      { id: 32, name: 'Noord', client_id: 3 },
      { id: 41, name: 'Zuid', client_id: 4 },
    ],
    roles: [
      { id: 1, title: { nl: 'Kok' } },
      { id: 2, title: { nl: 'Ober' } },
    ],
    workers: [
      { id: 5, role_ids: [1], labor_relations: [] },
      { id: 6, role_ids: [2], labor_relations: [] },
    ],
  },
  { type: 'Staff' },
)

test.each<[fields: Partial<Pool>, locationIds: number[]]>([
  [{}, [31, 32, 41]],
  [{ client_ids: [3] }, [31, 32]],
  [{ location_ids: [41, 32] }, [41, 32]],
  [{ client_ids: [3], location_ids: [32] }, [32]],
  [{ pool_type: 'Workers' }, []],
])('a pool with %o is planned for the locations %o', (fields, locationIds) => {
  const { result } = renderHook(() => usePoolLocations(pool(fields)), { wrapper: Store })
  expect(result.current.map(({ id }) => id)).toEqual(locationIds)
})

test('a pool without a title goes by its location, and that by its client', () => {
  renderInTheme(
    <Store>
      <PoolCard pool={pool({ pool_type: 'Favorites', title: null, location_ids: [31] })} />
    </Store>,
  )
  expect(screen.getByRole('heading', { name: /\(Bakkerij Bos\)/ })).toBeTruthy()
  expect(screen.getByText('Bakkerij Bos')).toBeTruthy()
})

test('the form offers workers with the chosen roles, and keeps the limits while another type is tried', async () => {
  const user = userEvent.setup()
  const onData = vi.fn()
  const limits = { client_ids: [3], role_ids: [1] }
  renderInTheme(
    <Store>
      <TestForm data={{ pool_type: 'Planning', worker_ids: [], ...limits }} onData={onData}>
        <PoolForm />
      </TestForm>
    </Store>,
  )
  const countOffered = async () => {
    await user.click(screen.getByRole('combobox', { name: /worker_ids/ }))
    const { length } = screen.getAllByRole('option')
    await user.keyboard('{Escape}')
    return length
  }
  expect(await countOffered()).toBe(1)
  const [planning, workers] = screen.getAllByRole('radio')
  await user.click(workers!)
  expect(screen.queryByRole('combobox', { name: /client_ids/ })).toBeNull()
  expect(await countOffered()).toBe(2)
  await user.click(planning!)
  expect(screen.getByText('Bakkerij Bos')).toBeTruthy()
  expect(onData).toHaveBeenLastCalledWith(expect.objectContaining({ pool_type: 'Planning', ...limits }))
})

test('a pool keeps no location of a client that it isn’t about any more', async () => {
  const user = userEvent.setup()
  const onData = vi.fn()
  renderInTheme(
    <Store>
      <TestForm
        data={{ pool_type: 'Planning', worker_ids: [], client_ids: [], location_ids: [32, 41] }}
        onData={onData}
      >
        <PoolForm />
      </TestForm>
    </Store>,
  )
  await user.click(screen.getByRole('combobox', { name: /client_ids/ }))
  await user.click(screen.getByRole('option', { name: /Bakkerij Bos/ }))
  expect(onData).toHaveBeenLastCalledWith(expect.objectContaining({ client_ids: [3], location_ids: [32] }))
})

const fetch = vi.fn(async () => new Response('{}'))
beforeEach(() => {
  fetch.mockClear()
  vi.stubGlobal('fetch', fetch)
  setTenantUrlPrefix(1)
})

test('a view in a hidden tab is not the one that the planner used last', () => {
  const showSwitch = (isHidden: boolean) =>
    renderInTheme(
      <Store>
        <UiFlagsProvider>
          <Hideable isHidden={isHidden}>
            <PoolViewSwitch pool={pool({})} currentView="roster" />
          </Hideable>
        </UiFlagsProvider>
      </Store>,
    )
  showSwitch(true)
  expect(fetch).not.toHaveBeenCalled()
  showSwitch(false)
  expect(fetch).toHaveBeenCalledOnce()
})

test.each<[type: PoolType, paths: string[]]>([
  ['Planning', ['/pools/planning/7?datum=2026-03-14', '/pools/rooster/7?datum=2026-03-14', '/pools/7']],
  ['Workers', ['/pools/rooster/7?datum=2026-03-14', '/pools/7']],
  ['Favorites', ['/pools/7']],
])('a %s pool can be seen at %o, and the shown view is remembered', async (pool_type, paths) => {
  const { history } = renderInTheme(
    <Store>
      <UiFlagsProvider>
        <PoolViewSwitch pool={pool({ pool_type })} currentView="edit" />
      </UiFlagsProvider>
    </Store>,
  )
  const visited: string[] = []
  for (const button of screen.getAllByRole('button')) {
    act(() => history.replace('/?datum=2026-03-14'))
    await userEvent.click(button)
    visited.push(toHref(history.location))
  }
  expect(visited).toEqual(paths)
  expect(fetch).toHaveBeenCalledExactlyOnceWith(
    expect.stringMatching(/set_ui_flag$/),
    expect.objectContaining({ body: expect.stringContaining('edit') }),
  )
})
