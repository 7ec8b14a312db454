import { useCallback, useEffect, useRef } from 'react'
import { appConfig } from '@/core/api/config'

const size = { width: 840, height: 640 }

function describePopup(): string {
  const left = window.screenX + (window.outerWidth - size.width) / 2
  const top = window.screenY + (window.outerHeight - size.height) / 2.5
  return Object.entries({ ...size, left: Math.round(left), top: Math.round(top) })
    .map(([name, value]) => `${name}=${value}`)
    .join()
}

/** Gives the function that opens a page of the platform and hands on the one message that it sends back. */
export function useSignOnPopup() {
  const stopListening = useRef<() => void>(undefined)
  useEffect(() => () => stopListening.current?.(), [])

  /** False when the browser allows no popup. */
  return useCallback((address: string, name: string, onMessage: (text: string) => void): boolean => {
    stopListening.current?.()
    const popup = window.open(address, name, describePopup())
    if (!popup) return false

    const origin = new URL(appConfig.apiUrl, window.location.href).origin
    function handleMessage(event: MessageEvent<unknown>) {
      // any window may send messages here: only the platform's own page can say who signed in
      if (event.origin !== origin || event.source !== popup || typeof event.data !== 'string') return
      stopListening.current?.()
      onMessage(event.data)
    }
    window.addEventListener('message', handleMessage)
    stopListening.current = () => window.removeEventListener('message', handleMessage)
    return true
  }, [])
}
