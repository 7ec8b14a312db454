import { useCallback, useMemo, useState } from 'react'
import { readStored, writeStored } from '../util/persistentValue'

/**
 * A value that survives a reload under its key of local storage; none removes it. The test tells whether what
 * is stored can be used, and is the same one at every render.
 */
export function useLocalStorageValue<Value>(
  key: string,
  isUsable: (value: unknown) => value is Value,
): [value: Value | null, setValue: (value: Value | null) => void] {
  const [written, setWritten] = useState<ReadonlyMap<string, Value | null>>(new Map())
  const stored = useMemo(() => readStored(key, isUsable) ?? null, [key, isUsable])

  const setValue = useCallback(
    (value: Value | null) => {
      writeStored(key, value)
      setWritten((current) => new Map(current).set(key, value))
    },
    [key],
  )

  return [written.has(key) ? (written.get(key) ?? null) : stored, setValue]
}
