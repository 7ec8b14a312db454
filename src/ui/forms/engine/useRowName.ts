import { useEffect } from 'react'
import { useFormContext } from './context'

/** Tells the form around a row of a list how the row is called, where its problems stand apart from it. */
export function useRowName(path: string | undefined, name: string): void {
  const nameRow = useFormContext()?.nameRow
  useEffect(() => {
    if (!path) return
    nameRow?.(path, name || undefined)
    return () => nameRow?.(path, undefined)
  }, [nameRow, path, name])
}
