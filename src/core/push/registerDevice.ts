import { postAction } from '../actions/postAction'
import type { PushToken } from '../auth/user'
import { shell } from '../device/shell'

export const registerPushToken = (device_uuid: string, token: string) =>
  postAction('register_fcm_token', { device_uuid, token })

async function mayNotify(): Promise<boolean> {
  const permission = await shell.getPushPermission()
  if (permission === 'granted' || permission === 'denied') return permission === 'granted'
  return (await shell.requestPushPermission()) === 'granted'
}

/**
 * Has the user's messages sent to this phone too, or no longer when the user has forbidden that since.
 * Tells whether the registration is new.
 */
export async function registerDevice(
  deviceId: string,
  registrations: readonly PushToken[] = [],
): Promise<boolean> {
  const known = registrations.find(({ device_uuid }) => device_uuid === deviceId)
  if (known && (await shell.getPushPermission()) === 'denied') {
    await postAction('unregister_fcm_token', { token: known.token })
    return false
  }
  if (!(await mayNotify())) return false
  // phones also change it while the app is closed
  const token = await shell.getPushToken()
  if (token === known?.token) return false
  await registerPushToken(deviceId, token)
  return true
}
