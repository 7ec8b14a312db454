/*
 * Joins one reading of the network status with the changes that follow; it listens before it
 * reads, so that a change in between isn't missed.
 */
import { useEffect, useState } from 'react'
import { shell } from './shell'
import type { NetworkStatus } from './shellServices'

/** The present network status; none until the first answer. */
export function useNetworkStatus(): NetworkStatus | null {
  const [status, setStatus] = useState<NetworkStatus | null>(null)

  useEffect(() => {
    const unsubscribe = shell.onNetworkStatusChange(setStatus)
    shell
      .getNetworkStatus()
      .then(setStatus)
      .catch((error) => {
        console.warn('Failed reading the network status', error)
        // A status heard meanwhile stays; when none is known, a failed reading counts as
        // connected.
        setStatus((known) => known ?? { connected: true })
      })
    return unsubscribe
  }, [])

  return status
}
