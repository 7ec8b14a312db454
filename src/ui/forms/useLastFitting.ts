import { useStore } from 'jotai'
import { useLayoutEffect, useRef, useState } from 'react'
import { useFormContext } from './engine/context'
import type { FormApi } from './engine/form'

/** By the path of the field. */
const fittingValues = new WeakMap<FormApi['atoms'], Map<string, unknown>>()

/**
 * The last value of a field that fitted: one that doesn't now was made impossible by others. They may do so while the
 * field is off the screen.
 */
export function useLastFitting(path: string | undefined, value: unknown, fits: boolean): unknown {
  const form = useFormContext()
  const atoms = form?.atoms
  const store = useStore()
  const [earlier] = useState(() => {
    // inputs for the parts of a field share its path
    const isWhole = form && path && Object.is(store.get(form.getFieldAtom(path)).value, value)
    return isWhole ? fittingValues.get(form.atoms)?.get(path) : undefined
  })
  const last = useRef(earlier)
  useLayoutEffect(() => {
    if (!fits) return
    last.current = value
    if (atoms && path) fittingValues.set(atoms, (fittingValues.get(atoms) ?? new Map()).set(path, value))
  })
  return last.current
}
