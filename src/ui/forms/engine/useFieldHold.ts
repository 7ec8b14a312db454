import { useEffect } from 'react'
import { useFormContext } from './context'
import type { FieldHold } from './fieldHolds'

/**
 * Keeps the form from sending a field's value that isn't what the user sees: a submit waits while the field
 * is busy, and is turned down with an error. An input outside a form has no field to hold.
 */
export function useFieldHold(path: string | undefined, hold: FieldHold | undefined): void {
  const fieldHolds = useFormContext()?.fieldHolds
  useEffect(() => {
    if (path) fieldHolds?.hold(path, hold)
  }, [fieldHolds, path, hold])
  useEffect(() => {
    if (path) return () => fieldHolds?.release(path)
  }, [fieldHolds, path])
}
