import { useEffect, useEffectEvent } from 'react'
import type { HttpRequest } from '@/core/api/client'
import { appConfig } from '@/core/api/config'

const askInterval = 5000

type Read = Pick<HttpRequest, 'url' | 'headers'>

const findAgency = (): Read => ({
  url: `${appConfig.apiUrl}/tenants/${window.location.hostname || 'localhost'}`,
  headers: new Headers(),
})

/** Past the guard itself: any answer will do, but for one that says "not now". */
async function isPlatformBack({ url, headers }: Read): Promise<boolean> {
  try {
    const { status } = await fetch(url, { headers, cache: 'no-store' })
    return status < 500
  } catch {
    return false
  }
}

/**
 * Calls the handler as soon as the platform answers again; waits while `isAway` is true. Only a part of it may be away:
 * `missed` is a read that has to be answered.
 */
export function usePlatformReturn(isAway: boolean, handleReturn: () => void, missed?: Read): void {
  const tellReturn = useEffectEvent(handleReturn)
  const isBack = useEffectEvent(() => isPlatformBack(missed ?? findAgency()))
  useEffect(() => {
    if (!isAway) return
    let isWaiting = true
    const ask = async () => {
      if ((await isBack()) && isWaiting) tellReturn()
    }
    const timer = setInterval(ask, askInterval)
    window.addEventListener('online', ask)
    return () => {
      isWaiting = false
      clearInterval(timer)
      window.removeEventListener('online', ask)
    }
  }, [isAway])
}
