import { useCallback, useEffect, useState } from 'react'
import { isInMobileShell, shell } from './shell'

/** The texts read or written since the start, by key. */
type KnownValues = Readonly<Record<string, string | null>>

/** A text in the phone's secure storage; a browser keeps it in memory only. */
export function useSecureStorageValue(
  key: string,
  defaultValue: string | null = null,
): [value: string | null, setValue: (value: string | null) => void, isLoaded: boolean] {
  const [values, setValues] = useState<KnownValues>({})
  const known = values[key]

  useEffect(() => {
    // what was written while the phone was reading is newer than its answer
    const keepAnswer = (value: string | null) =>
      setValues((current) => (key in current ? current : { ...current, [key]: value }))
    shell
      .getSecureValue(key)
      .then((stored) => keepAnswer(stored ?? defaultValue))
      .catch((error) => {
        console.warn('Failed getting value', error)
        keepAnswer(defaultValue)
      })
  }, [key, defaultValue])

  const setValue = useCallback(
    (value: string | null) => {
      setValues((current) => ({ ...current, [key]: value }))
      const written = value === null ? shell.removeSecureValue(key) : shell.setSecureValue(key, value)
      written.catch((error) => console.warn('Failed setting value', error))
    },
    [key],
  )

  // a browser has nothing to wait for
  const isLoaded = known !== undefined || !isInMobileShell()
  return [known === undefined ? defaultValue : known, setValue, isLoaded]
}
