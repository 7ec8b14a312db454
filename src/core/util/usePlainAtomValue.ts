import { type Atom, useStore } from 'jotai'
import { useCallback, useSyncExternalStore } from 'react'

/**
 * Reads an atom that holds no promise. `useAtomValue` draws each component once more after its first time, which
 * long lists and whole pages feel.
 */
export function usePlainAtomValue<Value>(
  source: Atom<Value>,
  options?: Parameters<typeof useStore>[0],
): Value {
  const store = useStore(options)
  const subscribe = useCallback((listener: () => void) => store.sub(source, listener), [store, source])
  return useSyncExternalStore(subscribe, () => store.get(source))
}
