import { useCallback, useMemo, useState } from 'react'
import { readStored, writeStored } from '../util/persistentValue'

/** A value that survives a reload under its key of local storage; none removes it. */
export function useLocalStorageValue<Value>(
  key: string,
): [value: Value | null, setValue: (value: Value | null) => void] {
  const [written, setWritten] = useState<ReadonlyMap<string, Value | null>>(new Map())
  const stored = useMemo(() => readStored<Value>(key) ?? null, [key])

  const setValue = useCallback(
    (value: Value | null) => {
      writeStored(key, value)
      setWritten((current) => new Map(current).set(key, value))
    },
    [key],
  )

  return [written.has(key) ? (written.get(key) ?? null) : stored, setValue]
}
