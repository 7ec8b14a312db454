import type { AppInfo } from '@capacitor/app'
import type { DeviceInfo } from '@capacitor/device'
import type { Insets } from '../layout/layoutState'

export type { AppInfo, DeviceInfo }

export interface NetworkStatus {
  connected: boolean
}

export type BiometryType =
  | 'none'
  | 'touchId'
  | 'faceId'
  | 'fingerprintAuthentication'
  | 'faceAuthentication'
  | 'irisAuthentication'
  | 'multiple'

export interface Biometry {
  isAvailable: boolean
  type: BiometryType
}

export type PushPermission = 'prompt' | 'prompt-with-rationale' | 'granted' | 'denied'

export interface PushNotification {
  title?: string
  body?: string
  data: Record<string, unknown>
}

export interface PushAction {
  /** "tap" when the user opened the notification. */
  actionId: string
  notification: PushNotification
}

/** An event of the phone's own calendars; its dates are "yyyy-MM-dd HH:mm:ss" in Amsterdam. */
export interface PhoneCalendarEvent {
  id: string
  title: string
  startDate: string
  endDate: string
  isAllDay: boolean
  location?: string | null
  calendarTitle?: string | null
  isDefaultCalendar: boolean
}

export interface PhoneCalendarRange {
  startDate: string
  endDate: string
}

type Subscribe<Event = void> = (listener: (event: Event) => void) => () => void

/** What the phone offers through the mobile shell; a browser has plain answers for all of it. */
export interface ShellServices {
  platform: DeviceInfo['platform']

  /** Fails in a browser. */
  getAppInfo(): Promise<AppInfo>
  getAppState(): Promise<{ isActive: boolean }>
  onAppStateChange: Subscribe<{ isActive: boolean }>

  getDeviceInfo(): Promise<DeviceInfo>
  getDeviceId(): Promise<string>

  getNetworkStatus(): Promise<NetworkStatus>
  onNetworkStatusChange: Subscribe<NetworkStatus>

  onKeyboardWillShow: Subscribe<{ keyboardHeight: number }>
  onKeyboardWillHide: Subscribe

  getSafeAreaInsets(): Promise<Insets>
  onSafeAreaChange: Subscribe<Insets>

  /** A browser has no secure storage: it keeps nothing. */
  getSecureValue(key: string): Promise<string | null>
  setSecureValue(key: string, value: string): Promise<void>
  removeSecureValue(key: string): Promise<void>

  checkBiometry(): Promise<Biometry>
  /** Fails when the person isn't confirmed, with "Authentication not available" when the phone can't ask. */
  verifyPerson(prompt: { reason: string; title: string }): Promise<void>

  getPushPermission(): Promise<PushPermission>
  requestPushPermission(): Promise<PushPermission>
  getPushToken(): Promise<string>
  /** Tells of tokens that `getPushToken` has not given. */
  onNewPushToken: Subscribe<string>
  onPushNotification: Subscribe<PushNotification>
  onPushAction: Subscribe<PushAction>
  removePushListeners(): Promise<void>

  /** The events that touch a range; fails in a browser, and when the person keeps their calendar closed. */
  getCalendarEvents(range: PhoneCalendarRange): Promise<PhoneCalendarEvent[]>

  /** The person chooses where it goes, or leaves it; fails in a browser, which has downloads. */
  shareFile(file: { name: string; content: Blob }): Promise<void>
  /** Takes away the copies that were made for sharing. */
  removeSharedFiles(): Promise<void>

  /** "Light" is dark text on a light bar. */
  setStatusBarStyle(style: 'Light' | 'Dark'): Promise<void>
  setStatusBarColor(color: string): Promise<void>
  setStatusBarOverlay(isOverlay: boolean): Promise<void>
  hideSplashScreen(): Promise<void>

  /** Without this notice the shell goes back to the version before a live update. */
  notifyAppReady(): Promise<void>
  reloadLiveUpdate(): Promise<void>
  /** Of the live update that runs; none for the version that the shell came with. */
  getLiveUpdateId(): Promise<string | null>
}
