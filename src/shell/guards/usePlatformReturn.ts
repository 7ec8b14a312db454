import { useEffect, useEffectEvent } from 'react'
import { appConfig } from '@/core/api/config'

const askInterval = 5000

/** Past the guard itself, and of no agency: any answer will do, but for one that says "not now". */
async function isPlatformBack(): Promise<boolean> {
  try {
    const address = `${appConfig.apiUrl}/tenants/${window.location.hostname || 'localhost'}`
    const { status } = await fetch(address, { cache: 'no-store' })
    return status < 500
  } catch {
    return false
  }
}

/** Calls the handler as soon as the platform answers again; waits while `isAway` is true. */
export function usePlatformReturn(isAway: boolean, handleReturn: () => void): void {
  const tellReturn = useEffectEvent(handleReturn)
  useEffect(() => {
    if (!isAway) return
    let isWaiting = true
    const ask = async () => {
      if ((await isPlatformBack()) && isWaiting) tellReturn()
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
