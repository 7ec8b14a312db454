import { isNumber } from 'es-toolkit'
import { apiGet } from '../api/request'
import { readStored, writeStored } from '../util/persistentValue'
import { getStorageKey, type Session } from './session'

/** What tells that someone is there. Requests don't: the app makes them by itself too. */
const signsOfLife = ['keydown', 'pointerdown', 'wheel'] as const

/** Milliseconds between two notes of the same presence. */
const noteInterval = 1000

/** Locks an active token in the app; the server is not told. */
export function lockInApp(session: Session): void {
  if (session.read().state === 'Active') session.update({ state: 'Locked' })
}

/** The server would lock the token of someone who types without sending anything: any request will do. */
const keepTokenActive = () =>
  apiGet('/auth/unlock_methods', { deserialize: false, isToldBySender: true }).catch(() => {})

/** Locks the app once nobody has been at any of its windows for as long as the server allows. */
export function createAutoLock(session: Session, tenantId: number) {
  const presenceKey = getStorageKey(tenantId, 'presentAt')
  /** Milliseconds; null for no lock. */
  let allowedAbsence: number | null = null
  let notedAt = 0
  let answeredAt = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function notePresence(): void {
    notedAt = Date.now()
    writeStored(presenceKey, notedAt)
  }

  /** Milliseconds until the app has to lock. */
  function readTimeLeft(): number {
    if (allowedAbsence === null) return Number.POSITIVE_INFINITY
    // a device without space left keeps an old time
    const presentAt = Math.max(readStored(presenceKey, isNumber) ?? 0, notedAt)
    // a noted time in the future dates from before the clock was set back
    if (presentAt > Date.now()) notePresence()
    return Math.min(presentAt - Date.now(), 0) + allowedAbsence
  }

  function watch(): void {
    clearTimeout(timer)
    if (allowedAbsence === null || session.read().state !== 'Active') return
    const timeLeft = readTimeLeft()
    if (timeLeft <= 0) {
      lockInApp(session)
      return
    }
    if (Date.now() - answeredAt >= allowedAbsence) {
      answeredAt = Date.now()
      void keepTokenActive()
    }
    timer = setTimeout(watch, Math.min(timeLeft, answeredAt + allowedAbsence - Date.now()))
  }

  function handleSignOfLife(): void {
    if (session.read().state !== 'Active' || Date.now() - notedAt < noteInterval) return
    // a computer that slept has stopped the timer too
    if (readTimeLeft() <= 0) lockInApp(session)
    else notePresence()
  }

  let isActive = false
  const stopListening = session.listen(({ state }) => {
    if ((state === 'Active') === isActive) return
    isActive = !isActive
    if (isActive) notePresence()
    watch()
  })
  for (const sign of signsOfLife)
    window.addEventListener(sign, handleSignOfLife, { capture: true, passive: true })

  return {
    /** Takes over what an answer of the server allows. */
    allowAbsence(next: number | null): void {
      allowedAbsence = next
      answeredAt = Date.now()
      watch()
    },
    stop(): void {
      clearTimeout(timer)
      stopListening()
      for (const sign of signsOfLife) window.removeEventListener(sign, handleSignOfLife, { capture: true })
    },
  }
}
