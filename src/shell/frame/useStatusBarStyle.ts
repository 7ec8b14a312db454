/*
 * Passes the theme's darkness and page background on to the native shell when the app opens and
 * again whenever one of them changes; in a browser it does nothing.
 */
import { useEffect } from 'react'
import { useDevice } from '@/core/device/context'
import { shell } from '@/core/device/shell'
import { useThemeContext } from '@/ui/theme/context'

/** Keeps the phone's status bar readable on the app's background. */
export function useStatusBarStyle(): void {
  const { isMobileApp } = useDevice()
  const { darkMode, theme } = useThemeContext()
  const background = theme.colors.pageBackground.base
  useEffect(() => {
    if (!isMobileApp) return
    // The calls run side by side and are awaited together, so one catch serves them all: a
    // rejected call ends as a warning and the app goes on.
    const changes = [shell.setStatusBarStyle(darkMode ? 'Dark' : 'Light')]
    if (shell.platform === 'android') {
      changes.push(shell.setStatusBarColor(background), shell.setStatusBarOverlay(false))
    }
    Promise.all(changes).catch((error) => console.warn('Failed styling the status bar', error))
  }, [isMobileApp, darkMode, background])
}
