import { useEffect, useId, useMemo } from 'react'
import { useFormContext } from './context'
import type { FieldHold } from './form'

/**
 * Keeps the form from sending a field's value that isn't what the user sees: a submit waits while the field
 * is busy, calls a function that puts the rest into the field, and is turned down with an error. Without a
 * path it is about the whole form.
 */
export function useFieldHold(path = '', hold?: FieldHold): void {
  const { holdField, releaseField } = useFormContext() ?? {}
  const input = useId()
  useEffect(() => {
    holdField?.(input, path, hold)
  }, [holdField, input, path, hold])
  useEffect(() => () => releaseField?.(input), [releaseField, input])
}

/** Turns a submit down with this message, while there is one: the value isn't what the user has typed. */
export function useFieldProblem(path: string | undefined, message: string | undefined): void {
  useFieldHold(
    path,
    useMemo(() => (message ? { message } : undefined), [message]),
  )
}
