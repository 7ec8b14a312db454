import { useLayoutEffect, useRef } from 'react'
import { useFormContext } from './engine/context'
import type { FormApi } from './engine/form'

/** By the path of the field. */
const fittingValues = new WeakMap<FormApi['atoms'], Map<string, unknown>>()

/**
 * The last value of a field that fitted: one that doesn't now was made impossible by others. They may do so while the
 * field is off the screen.
 */
export function useLastFitting(path: string | undefined, value: unknown, fits: boolean): unknown {
  const atoms = useFormContext()?.atoms
  const last = useRef(atoms && path ? fittingValues.get(atoms)?.get(path) : undefined)
  useLayoutEffect(() => {
    if (!fits) return
    last.current = value
    if (atoms && path) fittingValues.set(atoms, (fittingValues.get(atoms) ?? new Map()).set(path, value))
  })
  return last.current
}
