// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { UiFlagsProvider, uiFlagDefault, useUiFlag } from './uiFlags'

afterEach(cleanup)

// Starts from a user without stored flags, so the first value read is the default, planning.
test('a flag has its default until it is set, and is told to the platform as JSON text', async () => {
  const fetch = vi.fn(async () => new Response('{}'))
  vi.stubGlobal('fetch', fetch)
  setTenantUrlPrefix(1)
  // Made once, outside the wrapper: the provider makes new atoms for each new user object, which
  // would drop the value set below.
  const authentication = { user: { id: 3, ui_flags: null } } as Authentication
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AuthContext value={authentication}>
      <UiFlagsProvider>{children}</UiFlagsProvider>
    </AuthContext>
  )
  const { result } = renderHook(() => useUiFlag('last_used_pool_view'), { wrapper })
  expect(result.current[0]).toBe('planning')

  await act(async () => result.current[1]('roster'))
  expect(result.current[0]).toBe('roster')
  // The value is encoded twice: roster becomes JSON text with its own quotes, and those are
  // escaped when the whole body is encoded.
  expect(fetch).toHaveBeenCalledWith(
    expect.stringMatching(/\/actions\/set_ui_flag$/),
    expect.objectContaining({ body: '{"key":"last_used_pool_view","json_value":"\\"roster\\""}' }),
  )
})

// The cast gets a name past the type check that has no default, which is what the function throws
// on.
test('an unknown flag is an error', () => {
  expect(() => uiFlagDefault('colour' as 'last_used_pool_view')).toThrow('Unknown UiFlag: colour')
})
