/*
 * Gathers the device's identity, network status and foreground state into one value for the tree
 * below. Until the device information is ready and a network status is known, the loading screen
 * takes the place of the children, so useDevice finds a value wherever they call it.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { useCoreScreens } from '../screens/context'
import { type Device, DeviceContext } from './context'
import { shell } from './shell'
import { useDeviceInfo } from './useDeviceInfo'
import { useNetworkStatus } from './useNetworkStatus'

function useIsAppActive(): boolean {
  // Counts as active until the shell tells otherwise, also when reading the state fails.
  const [isActive, setIsActive] = useState(true)

  useEffect(() => {
    const follow = (state: { isActive: boolean }) => setIsActive(state.isActive)
    const unsubscribe = shell.onAppStateChange(follow)
    shell
      .getAppState()
      .then(follow)
      .catch((error) => console.warn('Failed reading the app state', error))
    return unsubscribe
  }, [])

  return isActive
}

interface DeviceProviderProps {
  isMultiTenantApp: boolean
  children: ReactNode
}

/** Holds the app back until the device has told what it is. */
export function DeviceProvider({ isMultiTenantApp, children }: DeviceProviderProps) {
  const { LoadingScreen } = useCoreScreens()
  const { isReady, deviceId, deviceInfo } = useDeviceInfo()
  const networkStatus = useNetworkStatus()
  const isActive = useIsAppActive()

  // Keeps the same object while its parts stay the same: a new one at each render would redraw
  // every reader of the context.
  const device = useMemo<Device | null>(
    () =>
      isReady && networkStatus
        ? {
            isMobileApp: deviceInfo?.platform === 'ios' || deviceInfo?.platform === 'android',
            isActive,
            networkStatus,
            deviceInfo,
            deviceId,
            isMultiTenantApp,
          }
        : null,
    [isReady, networkStatus, isActive, deviceInfo, deviceId, isMultiTenantApp],
  )

  return device ? <DeviceContext value={device}>{children}</DeviceContext> : <LoadingScreen />
}
