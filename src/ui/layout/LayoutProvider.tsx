/*
 * Feeds the window's size and the safe area into atoms that other code reads, and starts three
 * page-wide watchers for presses and focus. It renders its children unchanged; all the work
 * happens in effects, which begin at mount.
 */
import { useSetAtom } from 'jotai'
import { type ReactNode, useEffect } from 'react'
import { shell } from '@/core/device/shell'
import { type Insets, readWindowSize, safeAreaAtom, windowSizeAtom } from '@/core/layout/layoutState'
import { showFocusByKey } from '../overlays/focusByKey'
import { dropStrayPresses } from '../overlays/strayPresses'
import { keepMovedPresses } from './movedPress'
import { watchPageInsets } from './watchPageInsets'

/** Keeps the window's size and the phone's safe area for everything that lays out a screen. */
export function LayoutProvider({ children }: { children: ReactNode }) {
  useWatchedWindowSize()
  useWatchedSafeArea()
  useEffect(keepMovedPresses, [])
  useEffect(dropStrayPresses, [])
  useEffect(showFocusByKey, [])
  return children
}

function useWatchedWindowSize() {
  const setSize = useSetAtom(windowSizeAtom)
  useEffect(() => {
    const handleResize = () => setSize(readWindowSize())
    // it may have changed before this provider was there
    handleResize()
    window.addEventListener('resize', handleResize)
    return () => window.removeEventListener('resize', handleResize)
  }, [setSize])
}

const sides = ['top', 'left', 'right', 'bottom'] as const

/**
 * A top inset of 47 becomes "--safe-area-top: 47px" on the root element.
 */
function writeInsetVariables(insets: Insets) {
  for (const side of sides) {
    document.documentElement.style.setProperty(`--safe-area-${side}`, `${insets[side]}px`)
  }
}

function useWatchedSafeArea() {
  const setInsets = useSetAtom(safeAreaAtom)
  // Android and iOS each return their unsubscribe function as the cleanup; on other platforms the
  // atom keeps its initial value.
  useEffect(() => {
    // newer ones draw the page under their bars
    if (shell.platform === 'android') return watchPageInsets(setInsets)
    if (shell.platform !== 'ios') return
    // The first answer is asynchronous, and a change may overtake it. The flag keeps the older
    // insets from replacing newer ones in the atom.
    let hasChanged = false
    shell.getSafeAreaInsets().then(
      (insets) => {
        writeInsetVariables(insets)
        if (!hasChanged) setInsets(insets)
      },
      (error) => console.warn('The safe area is unknown', error),
    )
    return shell.onSafeAreaChange((insets) => {
      hasChanged = true
      setInsets(insets)
    })
  }, [setInsets])
}
