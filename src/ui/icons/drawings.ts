import { retry } from 'es-toolkit'
import { useSyncExternalStore } from 'react'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { firstDrawings } from './firstDrawings'
import { chooseIcon } from './iconChoice'
import type { IconDrawing, IconDrawings } from './iconDrawing'

let allDrawings: IconDrawings | undefined
let loading: Promise<void> | undefined
const listeners = new Set<() => void>()

/** Fetches the drawings of all icons; the app calls it once it has started. */
export function loadIcons(): Promise<void> {
  // buttons without a label can't be told apart until they are there
  loading ??= retry(() => import('./allDrawings'), { delay: 5000 }).then((loaded) => {
    allDrawings = loaded.allDrawings
    for (const listener of listeners) listener()
    writeStored(storageKey, { release, drawings: [...found] })
  })
  return loading
}

const storageKey = 'icons'
const release = import.meta.env.VITE_COMMIT_HASH

const isOfThisRelease = (value: unknown): value is { drawings: [string, IconDrawing][] } =>
  isObject(value) && value.release === release && Array.isArray(value.drawings)

/** Begins with what the first screens of this device have shown: no icon there has to wait, nor be drawn again. */
const found = new Map(readStored(storageKey, isOfThisRelease)?.drawings)

/** The drawing of an icon, or none as long as it is on its way. */
export function findDrawing(icon: string, regular = false): IconDrawing | undefined {
  const key = regular ? `${icon} regular` : icon
  const known = found.get(key)
  if (known) return known
  const { set, name } = chooseIcon(icon, regular)
  const drawing =
    firstDrawings[set].get(name) ??
    allDrawings?.[set].get(name) ??
    // not every icon has an outline variant, and stored names may be unknown
    (allDrawings && (allDrawings.solid.get(name) ?? firstDrawings.solid.get('question-circle')))
  if (drawing) found.set(key, drawing)
  return drawing
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

export const useIconDrawing = (icon: string, regular?: boolean): IconDrawing | undefined =>
  useSyncExternalStore(subscribe, () => findDrawing(icon, regular))
