import { useState } from 'react'

/** Whether an input has the focus, with the handlers that tell. */
export function useIsTyping() {
  const [isTyping, setIsTyping] = useState(false)
  return { isTyping, handlers: { onFocus: () => setIsTyping(true), onBlur: () => setIsTyping(false) } }
}
