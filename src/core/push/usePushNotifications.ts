import { useSetAtom } from 'jotai'
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useAuth } from '../auth/context'
import { useDevice } from '../device/context'
import { isInMobileShell, shell } from '../device/shell'
import type { PushAction, PushNotification } from '../device/shellServices'
import { drawerIsOpenAtom } from '../layout/layoutState'
import { useHistory } from '../router/context'
import { useSyncContext } from '../store/context'
import { logDebug } from '../util/diagnostics'
import { useChange } from '../util/useChange'
import { addMessageTracking, buildMessageTrackingParam } from './messageTracking'
import { registerDevice, registerPushToken } from './registerDevice'

/** The path of the app that a notification opens, with its message's code; none when it opens nothing. */
export function getNotificationTarget({ data }: PushNotification): string | undefined {
  const { uri, message_id } = data
  if (typeof uri !== 'string' || !uri) return undefined
  const id = String(message_id ?? '')
  return id ? addMessageTracking(uri, buildMessageTrackingParam({ id }, 'PushNotification')) : uri
}

/** Gives the function that opens such a path; it would stay out of sight behind an open menu. */
export function useOpenTarget(): (target: string) => void {
  const history = useHistory()
  const setIsDrawerOpen = useSetAtom(drawerIsOpenAtom)
  return (target) => {
    setIsDrawerOpen(false)
    history.push(target)
  }
}

const isOfMessage = ({ data }: PushNotification) => /^\d+$/.test(String(data.message_id))

/** Gives the phone time to bring the app to the front. */
const openingDelay = 10

interface PushNotifications {
  /** The oldest that the user has still to see in the app. */
  notification: PushNotification | undefined
  dismiss: () => void
}

/** Registers the phone for push messages and follows those that come in; a browser gets none. */
export function usePushNotifications(): PushNotifications {
  const { user, state } = useAuth()
  const { deviceId } = useDevice()
  const store = useSyncContext()
  const history = useHistory()
  const openTarget = useOpenTarget()
  const [queue, setQueue] = useState<readonly PushNotification[]>([])
  /** The one that was tapped last, until its page opens or the user goes elsewhere. */
  const awaited = useRef<PushNotification>(undefined)

  const handleNotification = useEffectEvent((notification: PushNotification) => {
    const { title, data } = notification
    logDebug('Firebase', `Received notification '${title}' (#${data.message_id})`)
    // an iPhone shows it by itself while the app is open
    if (shell.platform === 'android') setQueue((waiting) => [...waiting, notification])
  })

  const handleAction = useEffectEvent(({ actionId, notification }: PushAction) => {
    const { title, data } = notification
    logDebug('Firebase', `Action '${actionId}' performed for message '${title}' (#${data.message_id})`)
    const target = getNotificationTarget(notification)
    if (actionId !== 'tap' || !target || !isOfMessage(notification)) return
    awaited.current = notification
    setTimeout(async () => {
      // a slow connection gives time to begin on something else
      const { pathname } = history.location
      const stopListening = history.listen((location, action) => {
        if (action !== 'replace' && location.pathname !== pathname) awaited.current = undefined
      })
      // the page that opens has to know the record that the message is about
      await store?.syncNow()
      stopListening()
      if (awaited.current === notification) openTarget(target)
    }, openingDelay)
  })

  const handleNewToken = useEffectEvent(async (token: string) => {
    if (deviceId) await registerPushToken(deviceId, token)
  })

  const isRegistering = useRef(false)
  const register = useEffectEvent(async () => {
    // the phone may still wait for an answer to its question
    if (!deviceId || isRegistering.current) return
    isRegistering.current = true
    try {
      if (await registerDevice(deviceId, user?.fcm_tokens ?? [])) await store?.sync()
    } finally {
      isRegistering.current = false
    }
  })

  useEffect(() => {
    if (!isInMobileShell()) return
    let isMounted = true
    let subscriptions: (() => void)[] = []
    async function start() {
      await shell.removePushListeners()
      if (!isMounted) return
      subscriptions = [
        shell.onPushNotification((notification) => handleNotification(notification)),
        shell.onPushAction((action) => handleAction(action)),
        shell.onNewPushToken((token) => void handleNewToken(token).catch(logFailure)),
      ]
      await register()
    }
    start().catch(logFailure)
    return () => {
      isMounted = false
      awaited.current = undefined
      for (const unsubscribe of subscriptions) unsubscribe()
    }
  }, [])

  // who comes back may have been in the phone's settings, or lost the registration with the sign-in
  useChange(state, () => {
    if (isInMobileShell() && state === 'Active') register().catch(logFailure)
  })

  const [notification] = queue
  const dismiss = useCallback(
    // by identity: a second call must not remove the next notification
    () => setQueue((waiting) => waiting.filter((each) => each !== notification)),
    [notification],
  )
  return { notification, dismiss }
}

/** It is tried again at the next start. */
const logFailure = (error: unknown) => logDebug('Firebase', `Registration failed: ${error}`)
