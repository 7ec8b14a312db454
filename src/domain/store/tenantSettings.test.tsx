// @vitest-environment jsdom
import { cleanup, render, renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { setTenantUrlPrefix } from '@/core/api/url'
import { leaveOutSecrets } from '@/core/store/tenantSecrets'
import { useTenantSettingRecord, useTenantSettings } from './tenantSettings'
import { createTestStore } from './testStore'

afterEach(() => {
  cleanup()
  vi.unstubAllGlobals()
})

test('the store keeps settings without their secrets', () => {
  const settings = { open_ai_api_key: 'secret', open_ai_organization: 'org' }
  const records = [
    { id: 1, type: 'Ai', settings },
    { id: 2, type: 'Email', settings: { smtp: { password: 'secret' } } },
    { id: 3, type: 'Storage', settings: { disk: { key: 'secret' } } },
  ]
  const stored = leaveOutSecrets({ tenantSettings: records })
  // Each key and password above has the value `secret`, so a single search of the text covers all
  // three records.
  expect(JSON.stringify(stored)).not.toContain('secret')
  const { wrapper } = createTestStore(stored)
  const { result } = renderHook(() => useTenantSettings('Ai'), { wrapper })
  expect(result.current).toEqual({ open_ai_organization: 'org', enable_chatbot: false })
})

/**
 * Gathers what the form saw in each render, as a value shown only briefly would be missed by a
 * look at the end result.
 */
const keys: (string | null | undefined)[] = []

function KeyForm() {
  keys.push(useTenantSettingRecord('Ai').setting?.settings?.open_ai_api_key)
  return null
}

test('who needs a secret gets it from the platform, each time anew and nothing before', async () => {
  setTenantUrlPrefix(3)
  let key = 'first'
  // Reads `key` when a request is made, so the second request gets the changed value.
  vi.stubGlobal('fetch', async () => {
    const attributes = { type: 'Ai', settings: { open_ai_api_key: key } }
    return Response.json({ data: [{ type: 'tenant_settings', id: 9, attributes }] })
  })
  const open = (children: ReactNode) => <ReadCacheProvider>{children}</ReadCacheProvider>
  const { rerender } = render(open(<KeyForm key="one" />))
  await waitFor(() => expect(keys.at(-1)).toBe('first'))
  key = 'second'
  keys.length = 0
  // Another React key mounts a new form while the `ReadCacheProvider` stays the same, so an answer
  // still in the cache would show up here.
  rerender(open(<KeyForm key="another" />))
  await waitFor(() => expect(keys.at(-1)).toBe('second'))
  // The form sees `undefined` while the request runs, then the new key; a cached `first` would
  // make a third member.
  expect(new Set(keys)).toEqual(new Set([undefined, 'second']))
})
