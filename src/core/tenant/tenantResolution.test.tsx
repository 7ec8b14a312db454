// @vitest-environment jsdom
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { buildApiUrl } from '../api/url'
import { useTenantResolution } from './useTenantResolution'

/**
 * The `status` goes to the Response and the `id` into its body; without an `id` the JSON leaves
 * that field out.
 */
type Answer = { status: number; id?: number }

/**
 * Keyed by the path after "/v1". A promise as value holds the answer back until the test gives it;
 * a path without an entry counts as no connection.
 */
let answers: Record<string, Answer | Promise<Answer>>
let reads: string[]

beforeEach(() => {
  localStorage.clear()
  answers = {}
  reads = []
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.replace(/^.*\/v1/, '')
    reads.push(path)
    // Looked up when the request is made, so an entry that a test replaces later counts only for
    // later reads.
    const answer = await answers[path]
    // `fetch` rejects with a TypeError when nothing answers. The hook tells this apart from a 404,
    // which does carry a response.
    if (!answer) throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify({ id: answer.id, name: path }), answer)
  })
})
afterEach(cleanup)

/** What the device knows of a tenant from before. */
const storeTenant = (domain: string, id: number, theme: object = { public: {}, app: {} }) =>
  localStorage.setItem(`tenant-config:${domain}_`, JSON.stringify({ id, theme }))

/**
 * Gives the live `result`, whose `current` changes with each render, so the helpers below take the
 * whole object and read it anew.
 */
const start = (copy: { domain: string; appId?: string; isMultiTenantApp?: boolean }) =>
  renderHook(() => useTenantResolution({ isMultiTenantApp: false, ...copy })).result

type Resolution = ReturnType<typeof start>

function choose({ current }: Resolution, domain: string): void {
  if (current.status !== 'choose') throw new Error(`Nothing to choose while ${current.status}`)
  act(() => current.selectDomain(domain))
}

const selectedOf = ({ current }: Resolution) => (current.status === 'ready' ? current.selected : null)

/**
 * A Promise runs its callback at once, so `give` is already the real `resolve` when this returns.
 * The async `act` lets the hook deal with the answer before the test goes on.
 */
function lateAnswer() {
  let give: (answer: Answer) => void = () => {}
  const answer = new Promise<Answer>((resolve) => {
    give = resolve
  })
  return { answer, give: (value: Answer) => act(async () => give(value)) }
}

// In the second row the app's own identifier goes before the domain, so "localhost" is never asked
// for.
test.each([
  [{ domain: 'werk.example.nl' }, '/tenants/werk.example.nl'],
  [{ domain: 'localhost', appId: 'nl.werk.app' }, '/tenants/app/nl.werk.app'],
])('%j reads %s and points the requests at that tenant', async (copy, path) => {
  answers[path] = { status: 200, id: 7 }
  const resolution = start(copy)
  expect(resolution.current.status).toBe('loading')
  // Without a tenant there is no prefix yet, and a request must fail rather than go out without
  // one.
  expect(() => buildApiUrl('/shifts')).toThrow()

  await waitFor(() => expect(resolution.current.status).toBe('ready'))
  expect(reads).toEqual([path])
  expect(buildApiUrl('/shifts')).toMatch(/\/tenant\/7\/shifts$/)
  expect(selectedOf(resolution)?.unsetTenant).toBeUndefined()
})

test('a refused read shows only while there is no record from before', async () => {
  answers['/tenants/werk.example.nl'] = { status: 404 }
  const fresh = start({ domain: 'werk.example.nl' })
  await waitFor(() => expect(fresh.current.status).toBe('failed'))
  // Unmounts the first hook, so that only the second one reads and sets the prefix.
  cleanup()

  storeTenant('werk.example.nl', 7)
  const known = start({ domain: 'werk.example.nl' })
  expect(selectedOf(known)?.tenant.id).toBe(7)
  // Gives the 404 time to arrive; the stored record is shown from the first render and has to
  // outlast it.
  await act(async () => {})
  expect(known.current.status).toBe('ready')
})

test('a record that another version of the app left is read anew', async () => {
  answers['/tenants/werk.example.nl'] = { status: 200, id: 7 }
  // The empty theme lacks `public` and `app`, so `isTenant` rejects the record and tenant 6 is
  // never shown.
  storeTenant('werk.example.nl', 6, {})
  const resolution = start({ domain: 'werk.example.nl' })
  expect(resolution.current.status).toBe('loading')
  await waitFor(() => expect(selectedOf(resolution)?.tenant.id).toBe(7))
})

test('the app for all tenants lets the user choose, and choose again', async () => {
  answers['/tenants/one.nl'] = { status: 200, id: 1 }
  const resolution = start({ domain: 'localhost', isMultiTenantApp: true })
  choose(resolution, 'one.nl')
  await waitFor(() => expect(resolution.current.status).toBe('ready'))

  const refreshed = lateAnswer()
  answers['/tenants/one.nl'] = refreshed.answer
  act(() => void selectedOf(resolution)?.refetch())
  act(() => selectedOf(resolution)?.unsetTenant?.())
  // The answer comes after the tenant was dropped. If it still counted, it would write the record
  // back and the storage would not be empty.
  await refreshed.give({ status: 200, id: 1 })
  expect(resolution.current.status).toBe('choose')
  expect(localStorage.length).toBe(0)
  expect(() => buildApiUrl('/shifts')).toThrow()
})

test.each([
  ['has no answer', undefined, false],
  ['is refused', { status: 404 }, true],
])('a choice that %s can be made again', async (_, answer, isRefused) => {
  if (answer) answers['/tenants/one.nl'] = answer
  const resolution = start({ domain: 'localhost', isMultiTenantApp: true })
  choose(resolution, 'one.nl')
  expect(resolution.current.status).toBe('loading')
  await waitFor(() => expect(resolution.current).toMatchObject({ status: 'choose', isRefused }))

  answers['/tenants/one.nl'] = { status: 200, id: 1 }
  // The domain is still the chosen one, so `selectDomain` reads it again instead of storing the
  // same value, which would start nothing.
  choose(resolution, 'one.nl')
  await waitFor(() => expect(selectedOf(resolution)?.tenant.id).toBe(1))
})

test('an answer for a tenant that is no longer chosen is ignored, and the new one is read at once', async () => {
  const slow = lateAnswer()
  // The inner quotes belong to the value, which is stored as JSON.
  localStorage.setItem('selected-tenant-domain', '"one.nl"')
  storeTenant('one.nl', 1)
  answers['/tenants/one.nl'] = slow.answer
  answers['/tenants/two.nl'] = { status: 200, id: 2 }
  const resolution = start({ domain: 'localhost', isMultiTenantApp: true })

  act(() => void selectedOf(resolution)?.refetch())
  act(() => selectedOf(resolution)?.unsetTenant?.())
  choose(resolution, 'two.nl')
  await waitFor(() => expect(selectedOf(resolution)?.tenant.id).toBe(2))
  // Tenant 1 answers last, but the change of path has already raised `latestRead`, so neither the
  // screen nor the storage takes it.
  await slow.give({ status: 200, id: 1 })

  expect(selectedOf(resolution)).toMatchObject({ domain: 'two.nl', tenant: { id: 2 } })
  expect(localStorage.getItem('tenant-config:one.nl_')).toBeNull()
})

test('a record that changes while it is being read is read once more', async () => {
  const earlier = lateAnswer()
  storeTenant('werk.example.nl', 7)
  answers['/tenants/werk.example.nl'] = earlier.answer
  const resolution = start({ domain: 'werk.example.nl' })
  answers['/tenants/werk.example.nl'] = { status: 200, id: 8 }
  // Waits for the second read to end, so 8 is stored before the first read gets its 7. Being the
  // older read, that one is dropped.
  await act(async () => selectedOf(resolution)?.refetch())
  await earlier.give({ status: 200, id: 7 })
  expect(selectedOf(resolution)?.tenant.id).toBe(8)
})
