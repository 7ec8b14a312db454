import { useEffect, useEffectEvent, useRef } from 'react'

/** Runs when a value becomes another one, not when it is first there. */
export function useChange<Value>(value: Value, handleChange: (value: Value) => void): void {
  const previous = useRef(value)
  const handle = useEffectEvent(handleChange)
  useEffect(() => {
    if (Object.is(previous.current, value)) return
    previous.current = value
    handle(value)
  }, [value])
}
