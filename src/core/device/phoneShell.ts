/*
 * Carries out the shell's services on a phone by handing them to Capacitor plugins and turning
 * their answers into the shapes of `ShellServices`. Most methods await a loader, which imports the
 * plugin's module at first use, and reach for the plugin inside that module. Listeners go through
 * `subscribe`, which gives back a stop function at once although the plugin adds the listener
 * later. Two things outlast a call: the push token request, which `onNewPushToken` compares with,
 * and the cache folder that `shareFile` empties before it writes.
 */
import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'
import type { BiometryType, PhoneCalendarEvent, PhoneCalendarRange, ShellServices } from './shellServices'

// Loaded when first used, so that a browser never downloads them. A plugin itself must not be what a
// promise gives: it answers to every name, "then" included.
const app = () => import('@capacitor/app')
const device = () => import('@capacitor/device')
const network = () => import('@capacitor/network')
const keyboard = () => import('@capacitor/keyboard')
const safeArea = () => import('capacitor-plugin-safe-area')
const secureStorage = () => import('@aparajita/capacitor-secure-storage')
const biometricAuth = () => import('@aparajita/capacitor-biometric-auth')
const push = () => import('@capacitor/push-notifications')
const filesystem = () => import('@capacitor/filesystem')
const share = () => import('@capacitor/share')
const statusBar = () => import('@capacitor/status-bar')
const splashScreen = () => import('@capacitor/splash-screen')
const liveUpdate = () => import('@capawesome/capacitor-live-update')

interface CalendarPlugin {
  getEventsForDateRange(range: PhoneCalendarRange): Promise<{ events: PhoneCalendarEvent[] }>
}

/** The shell's own plugin. */
const calendar = registerPlugin<CalendarPlugin>('CalendarPlugin')

/**
 * Returns before the listener exists, so that an effect can use the result as its cleanup.
 * Stopping early still works, because the removal waits for the handle. When adding fails there is
 * a warning and no handle, hence the `handle?.`.
 */
function subscribe(addListener: () => Promise<PluginListenerHandle>): () => void {
  const listener = addListener().catch((error) => console.warn('Failed listening to the phone', error))
  return () => void listener.then((handle) => handle?.remove())
}

/** In the order of the plugin's own numbers. */
const biometryTypes: readonly BiometryType[] = [
  'none',
  'touchId',
  'faceId',
  'fingerprintAuthentication',
  'faceAuthentication',
  'irisAuthentication',
]

/**
 * Codes for a phone that can't ask at all, as against a person who failed or cancelled.
 */
const unavailableBiometry = ['biometryNotAvailable', 'biometryNotEnrolled', 'passcodeNotSet']

/**
 * The latest `getPushToken` request, with a failure turned into null. It is null itself before the
 * first request and after `removePushListeners`.
 */
let requestedPushToken: Promise<string | null> | null = null

/**
 * `register` doesn't return the token: that comes in a "registration" event, or an error in
 * "registrationError". The two listeners are joined into one promise, which settles with the first
 * event.
 */
async function requestPushToken(): Promise<string> {
  const { PushNotifications } = await push()
  const handles: PluginListenerHandle[] = []
  try {
    return await new Promise<string>((resolve, reject) => {
      const listeners = [
        PushNotifications.addListener('registration', ({ value }) => resolve(value)),
        PushNotifications.addListener('registrationError', ({ error }) => reject(new Error(error))),
      ]
      // Registering waits until both listeners are in place, as an event that came earlier could
      // be missed.
      Promise.all(listeners)
        .then((added) => handles.push(...added))
        .then(() => PushNotifications.register())
        .catch(reject)
    })
  } finally {
    // Once the token or a registration error is in, these listeners have done their work; left in
    // place they would pile up with each request.
    for (const handle of handles) void handle.remove()
  }
}

/** Where files wait for the app that the person chooses. */
const sharedFolder = 'shared'

/** The name may come from anyone: it must lead nowhere else. */
const toFileName = (name: string) => name.replace(/[\\/:]/g, '-').replace(/^\.+/, '') || 'bestand'

function toBase64(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    // A data URL has a prefix that the plugin can't use: "data:text/plain;base64,SGk=" becomes
    // "SGk=". Base64 itself has no comma, so nothing of the content is lost.
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  })
}

/**
 * A failed removal is swallowed, so that it can't stop a share that is about to begin.
 */
async function removeSharedFiles(): Promise<void> {
  const { Filesystem, Directory } = await filesystem()
  const folder = { path: sharedFolder, directory: Directory.Cache, recursive: true }
  // most often there are none
  await Filesystem.rmdir(folder).catch(() => {})
}

/**
 * The share plugin rejects when the person closes the sheet, and the message is what tells this
 * from a real failure. Both spellings match, "canceled" and "cancelled", in capitals or not.
 */
const isLeft = (error: unknown) => error instanceof Error && /cancell?ed/i.test(error.message)

export const phoneShell: Omit<ShellServices, 'platform'> = {
  getAppInfo: async () => (await app()).App.getInfo(),
  getAppState: async () => (await app()).App.getState(),
  onAppStateChange: (listener) =>
    subscribe(async () => (await app()).App.addListener('appStateChange', listener)),

  getDeviceInfo: async () => (await device()).Device.getInfo(),
  getDeviceId: async () => (await (await device()).Device.getId()).identifier,

  getNetworkStatus: async () => (await network()).Network.getStatus(),
  onNetworkStatusChange: (listener) =>
    subscribe(async () => (await network()).Network.addListener('networkStatusChange', listener)),

  onKeyboardWillShow: (listener) =>
    subscribe(async () => (await keyboard()).Keyboard.addListener('keyboardWillShow', listener)),
  onKeyboardWillHide: (listener) =>
    subscribe(async () => (await keyboard()).Keyboard.addListener('keyboardWillHide', () => listener())),

  getSafeAreaInsets: async () => (await (await safeArea()).SafeArea.getSafeAreaInsets()).insets,
  onSafeAreaChange: (listener) =>
    subscribe(async () =>
      (await safeArea()).SafeArea.addListener('safeAreaChanged', ({ insets }) => listener(insets)),
    ),

  getSecureValue: async (key) => (await secureStorage()).SecureStorage.getItem(key),
  setSecureValue: async (key, value) => (await secureStorage()).SecureStorage.setItem(key, value),
  removeSecureValue: async (key) => (await secureStorage()).SecureStorage.removeItem(key),

  async checkBiometry() {
    const found = await (await biometricAuth()).BiometricAuth.checkBiometry()
    // `biometryType` is a number that serves as an index: 2 gives "faceId". A phone with several
    // kinds is told as "multiple", and a number outside the list ends as "none".
    const type = found.biometryTypes.length > 1 ? 'multiple' : biometryTypes[found.biometryType]
    return { isAvailable: found.isAvailable, type: type ?? 'none' }
  },
  async verifyPerson({ reason, title }) {
    const { BiometricAuth, BiometryError } = await biometricAuth()
    try {
      await BiometricAuth.authenticate({ reason, androidTitle: title })
    } catch (error) {
      // Callers can know a phone that can't ask by the start of the message; other failures, a
      // cancel among them, pass on unchanged.
      const isUnavailable = error instanceof BiometryError && unavailableBiometry.includes(error.code)
      throw isUnavailable ? new Error(`Authentication not available: ${error.message}`) : error
    }
  },

  getPushPermission: async () => (await (await push()).PushNotifications.checkPermissions()).receive,
  requestPushPermission: async () => (await (await push()).PushNotifications.requestPermissions()).receive,
  getPushToken() {
    const request = requestPushToken()
    // The caller gets the request itself, failure included, while this copy gives null instead and
    // so can be awaited without a catch. It is set before the token can arrive, because the
    // request still has to load the plugin.
    requestedPushToken = request.catch(() => null)
    return request
  },
  onNewPushToken: (listener) =>
    subscribe(async () =>
      (await push()).PushNotifications.addListener('registration', async ({ value }) => {
        // The event that answers `getPushToken` arrives here too, so the comparison waits for that
        // request. If it gave "a", an event with "a" is dropped and a later "b" is passed on.
        // Without a request, or after a failed one, this compares with null and the token is told.
        if (value !== (await requestedPushToken)) listener(value)
      }),
    ),
  onPushNotification: (listener) =>
    subscribe(async () => (await push()).PushNotifications.addListener('pushNotificationReceived', listener)),
  onPushAction: (listener) =>
    subscribe(async () =>
      (await push()).PushNotifications.addListener('pushNotificationActionPerformed', listener),
    ),
  async removePushListeners() {
    // With the earlier token forgotten, a listener that is added afterwards hears of the next one
    // even when its value is the same.
    requestedPushToken = null
    await (await push()).PushNotifications.removeAllListeners()
  },

  getCalendarEvents: async (range) => (await calendar.getEventsForDateRange(range)).events,

  async shareFile({ name, content }) {
    const { Filesystem, Directory } = await filesystem()
    // the app that got the one before has long read it
    await removeSharedFiles()
    // The share sheet takes a file by its uri, so the content has to be written first. `recursive`
    // makes the folder again that was just removed.
    const { uri } = await Filesystem.writeFile({
      directory: Directory.Cache,
      recursive: true,
      path: `${sharedFolder}/${toFileName(name)}`,
      data: await toBase64(content),
    })
    const { Share } = await share()
    // Closing the sheet is a choice and ends normally; other failures go to the caller.
    await Share.share({ files: [uri] }).catch((error) => {
      if (!isLeft(error)) throw error
    })
  },

  removeSharedFiles,

  async setStatusBarStyle(style) {
    // `style` names a member of the plugin's `Style` enum, which holds the value that the plugin
    // takes. The enum is loaded with the plugin, so the lookup can't be done earlier.
    const { StatusBar, Style } = await statusBar()
    await StatusBar.setStyle({ style: Style[style] })
  },
  setStatusBarColor: async (color) => (await statusBar()).StatusBar.setBackgroundColor({ color }),
  setStatusBarOverlay: async (overlay) => (await statusBar()).StatusBar.setOverlaysWebView({ overlay }),
  hideSplashScreen: async () => (await splashScreen()).SplashScreen.hide(),

  async notifyAppReady() {
    await (await liveUpdate()).LiveUpdate.ready()
  },
  reloadLiveUpdate: async () => (await liveUpdate()).LiveUpdate.reload(),
  getLiveUpdateId: async () => (await (await liveUpdate()).LiveUpdate.getCurrentBundle()).bundleId,
}
