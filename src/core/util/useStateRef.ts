import { type RefObject, useCallback, useRef, useState } from 'react'

/** A state with a reference that holds its latest value at once, before the next render. */
export function useStateRef<Value>(
  initial: Value,
): [Value, (next: Value | ((previous: Value) => Value)) => void, RefObject<Value>] {
  const [value, setValue] = useState(initial)
  const ref = useRef(value)
  const set = useCallback((next: Value | ((previous: Value) => Value)) => {
    ref.current = next instanceof Function ? next(ref.current) : next
    setValue(() => ref.current)
  }, [])
  return [value, set, ref]
}
