import { isEqual } from 'es-toolkit'
import { useEffect, useState } from 'react'

/** The value once it has rested for `wait` milliseconds; the first one at once. */
export function useDebouncedValue<Value>(value: Value, { wait = 250 } = {}): Value {
  const [latest, setLatest] = useState(value)
  const [rested, setRested] = useState(value)
  // a new object that says the same is no change
  if (!isEqual(latest, value)) setLatest(value)
  useEffect(() => {
    const timer = setTimeout(() => setRested(latest), wait)
    return () => clearTimeout(timer)
  }, [latest, wait])
  return rested
}
