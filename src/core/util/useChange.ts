import { useEffect, useEffectEvent, useRef } from 'react'

/** Runs when a value becomes another one; when it is first there only if it was another one `before`. */
export function useChange<Value>(value: Value, handleChange: (value: Value) => void, before = value): void {
  const previous = useRef(before)
  const handle = useEffectEvent(handleChange)
  useEffect(() => {
    if (Object.is(previous.current, value)) return
    previous.current = value
    handle(value)
  }, [value])
}
