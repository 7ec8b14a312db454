import { useContext, useLayoutEffect } from 'react'
import { FieldMarksContext } from '../../forms/engine/fieldMarks'

/**
 * Marks an input whose text is wrong, and says why in the field around it. Gives what the input's frame and
 * element show of it. A text that can't be right before its end is only spoken of once it is left.
 */
export function useMistake(message: string | undefined, isTyping = false) {
  const showMistake = useContext(FieldMarksContext)?.showMistake
  const shown = isTyping ? undefined : message
  useLayoutEffect(() => (shown ? showMistake?.(shown) : undefined), [shown, showMistake])
  return message
    ? {
        frame: { isValid: false, errorTooltip: message },
        element: { 'aria-invalid': true, 'aria-description': message },
      }
    : { frame: {}, element: {} }
}
