import { useEffect } from 'react'
import { appConfig } from '@/core/api/config'

const askInterval = 5000

/** Past the guard itself, and of no agency: any answer will do, but for one that says "not now". */
async function isPlatformBack(): Promise<boolean> {
  try {
    const { status } = await fetch(`${appConfig.apiUrl}/tenants/${window.location.hostname || 'localhost'}`)
    return status < 500
  } catch {
    return false
  }
}

/** Starts the app again as soon as the platform answers. */
export function useReloadOnReturn(): void {
  useEffect(() => {
    const ask = async () => {
      if (await isPlatformBack()) window.location.reload()
    }
    const timer = setInterval(ask, askInterval)
    window.addEventListener('online', ask)
    return () => {
      clearInterval(timer)
      window.removeEventListener('online', ask)
    }
  }, [])
}
