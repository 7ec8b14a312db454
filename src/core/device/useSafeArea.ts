import { useAtomValue } from 'jotai'
import { type Insets, safeAreaAtom } from '../layout/layoutState'
import { shell } from './shell'
import { useMobileKeyboard } from './useMobileKeyboard'

/** The parts of the screen that the device covers; on iOS the open keyboard may count as well. */
export function useSafeArea({ includeMobileKeyboard = false } = {}): Insets {
  const insets = useAtomValue(safeAreaAtom)
  const { isVisible, keyboardHeight } = useMobileKeyboard()
  if (!includeMobileKeyboard || !isVisible || shell.platform !== 'ios') return insets
  return { ...insets, bottom: Math.max(insets.bottom, keyboardHeight) }
}
