import { useEffect } from 'react'
import { useFormContext } from './context'
import type { FieldHold } from './form'

/**
 * Keeps the form from sending a field's value that isn't what the user sees: a submit waits while the field
 * is busy, and is turned down with an error. An input outside a form has no field to hold.
 */
export function useFieldHold(path: string | undefined, hold: FieldHold | undefined): void {
  const { holdField, releaseField } = useFormContext() ?? {}
  useEffect(() => {
    if (path) holdField?.(path, hold)
  }, [holdField, path, hold])
  useEffect(() => {
    if (path) return () => releaseField?.(path)
  }, [releaseField, path])
}
