import { useEffect } from 'react'
import { isInMobileShell, shell } from './shell'

const keyboardOpeningTime = 50

/** Keeps the field that the user types in above the phone's keyboard. */
export function useScrollFocusedIntoViewOnKeyboard(): void {
  useEffect(() => {
    if (!isInMobileShell()) return
    return shell.onKeyboardWillShow(() => {
      const focused = document.activeElement
      setTimeout(() => focused?.scrollIntoView({ behavior: 'smooth', block: 'center' }), keyboardOpeningTime)
    })
  }, [])
}
