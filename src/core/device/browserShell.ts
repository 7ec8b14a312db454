/*
 * Fills the shell's interface for an app in a plain browser. What the browser can tell comes from
 * navigator, window and stored values. The rest gets a neutral answer, a subscription that stays
 * silent, or a rejection that names the service.
 */
import { isString } from 'es-toolkit'
import { readStored, writeStored } from '../util/persistentValue'
import type { NetworkStatus, ShellServices } from './shellServices'

const deviceIdKey = 'device-id'

function createDeviceId(): string {
  // randomUUID is missing on pages served without TLS
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  // Sixteen bytes give 32 digits. Without the padding a byte of 10 would be "a" instead of "0a",
  // and the length would vary.
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
}

function readDeviceId(): string {
  const known = readStored(deviceIdKey, isString)
  // An empty stored text counts as none, so it is replaced by a new identifier.
  if (known) return known
  const deviceId = createDeviceId()
  writeStored(deviceIdKey, deviceId)
  return deviceId
}

const readNetworkStatus = (): NetworkStatus => ({ connected: navigator.onLine })

const doNothing = async () => {}
/**
 * Still returns a function, as callers expect one to unsubscribe with.
 */
const neverTells = () => () => {}
/**
 * Async, so the error reaches the caller as a rejected promise and not as a throw during the call.
 */
const unavailable = (service: string) => async (): Promise<never> => {
  throw new Error(`${service} is not available in a browser`)
}

export const browserShell: ShellServices = {
  platform: 'web',

  getAppInfo: unavailable('App information'),
  getAppState: async () => ({ isActive: true }),
  onAppStateChange: neverTells,

  getDeviceInfo: async () => ({
    platform: 'web',
    model: navigator.userAgent,
    operatingSystem: 'unknown',
    osVersion: '',
    manufacturer: navigator.vendor,
    isVirtual: false,
    webViewVersion: '',
  }),
  getDeviceId: async () => readDeviceId(),

  getNetworkStatus: async () => readNetworkStatus(),
  onNetworkStatusChange(listener) {
    // Both events share this one function, which reads the status anew; removing the listeners
    // needs the same reference.
    const tell = () => listener(readNetworkStatus())
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
    }
  },

  onKeyboardWillShow: neverTells,
  onKeyboardWillHide: neverTells,

  getSafeAreaInsets: async () => ({ top: 0, right: 0, bottom: 0, left: 0 }),
  onSafeAreaChange: neverTells,

  // Null for every key, in line with setSecureValue, which drops what it gets.
  getSecureValue: async () => null,
  setSecureValue: doNothing,
  removeSecureValue: doNothing,

  checkBiometry: async () => ({ isAvailable: false, type: 'none' }),
  verifyPerson: unavailable('Authentication'),

  getPushPermission: async () => 'denied',
  requestPushPermission: async () => 'denied',
  getPushToken: unavailable('Push registration'),
  onNewPushToken: neverTells,
  onPushNotification: neverTells,
  onPushAction: neverTells,
  removePushListeners: doNothing,

  getCalendarEvents: unavailable("The phone's calendar"),

  shareFile: unavailable('Sharing files'),
  removeSharedFiles: doNothing,

  setStatusBarStyle: doNothing,
  setStatusBarColor: doNothing,
  setStatusBarOverlay: doNothing,
  hideSplashScreen: doNothing,

  notifyAppReady: doNothing,
  reloadLiveUpdate: async () => window.location.reload(),
  getLiveUpdateId: async () => null,
}
