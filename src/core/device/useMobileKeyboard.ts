import { useEffect, useState } from 'react'
import { isInMobileShell, shell } from './shell'

/** The phone's on-screen keyboard; the height stays the last known one while it is hidden. */
export function useMobileKeyboard(): { isVisible: boolean; keyboardHeight: number } {
  const [keyboard, setKeyboard] = useState({ isVisible: false, keyboardHeight: 0 })

  useEffect(() => {
    if (!isInMobileShell()) return
    const stopShow = shell.onKeyboardWillShow(({ keyboardHeight }) =>
      setKeyboard({ isVisible: true, keyboardHeight }),
    )
    const stopHide = shell.onKeyboardWillHide(() =>
      setKeyboard(({ keyboardHeight }) => ({ isVisible: false, keyboardHeight })),
    )
    return () => {
      stopShow()
      stopHide()
    }
  }, [])

  return keyboard
}
