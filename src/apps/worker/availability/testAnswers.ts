import { afterEach, beforeEach, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'

/** Gives what each test sends, all of which is accepted; it is 20 March 2027. */
export function watchAnswers() {
  const sent = vi.fn()
  beforeEach(() => {
    vi.useFakeTimers({ now: new Date('2027-03-20T12:00:00+01:00'), toFake: ['Date'] })
    sent.mockClear()
    setTenantUrlPrefix(1)
    vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
      sent(JSON.parse(String(body)))
      return new Response('{}')
    })
  })
  afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    setTenantUrlPrefix(null)
  })
  return sent
}
