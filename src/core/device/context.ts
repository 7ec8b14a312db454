import { createContext, useContext } from 'react'
import type { DeviceInfo, NetworkStatus } from './shellServices'

export interface Device {
  /** The app runs on a phone, inside the mobile shell. */
  isMobileApp: boolean
  /** The app is in the foreground. */
  isActive: boolean
  networkStatus: NetworkStatus
  /** None when the device could not tell. */
  deviceInfo: DeviceInfo | null
  deviceId: string | null
  /** This copy serves every tenant, so that the user has to choose one. */
  isMultiTenantApp: boolean
}

export const DeviceContext = createContext<Device | null>(null)

export function useDevice(): Device {
  const device = useContext(DeviceContext)
  if (!device) throw new Error('useDevice needs a DeviceProvider')
  return device
}
