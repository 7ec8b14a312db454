/*
 * Reads the device's details and its id side by side after the first render, and sets both in one
 * state change.
 */
import { useEffect, useState } from 'react'
import { shell } from './shell'
import type { DeviceInfo } from './shellServices'

interface DeviceIdentity {
  isReady: boolean
  deviceId: string | null
  deviceInfo: DeviceInfo | null
}

/**
 * Each answer catches its own failure, so that `Promise.all` doesn't reject: `isReady` becomes
 * true even when both fail, with null for what is missing.
 */
function orNone<Value>(answer: Promise<Value>): Promise<Value | null> {
  return answer.catch((error) => {
    console.warn('Failed reading the device', error)
    return null
  })
}

/** What this device is; ready when the device has answered both questions. */
export function useDeviceInfo(): DeviceIdentity {
  const [identity, setIdentity] = useState<DeviceIdentity>({
    isReady: false,
    deviceId: null,
    deviceInfo: null,
  })

  useEffect(() => {
    Promise.all([orNone(shell.getDeviceInfo()), orNone(shell.getDeviceId())]).then(([deviceInfo, deviceId]) =>
      setIdentity({ isReady: true, deviceId, deviceInfo }),
    )
  }, [])

  return identity
}
