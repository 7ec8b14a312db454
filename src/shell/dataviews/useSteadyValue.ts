import { isEqual } from 'es-toolkit'
import { useState } from 'react'

/** The same object for as long as its content is, for settings that a page writes out in its markup. */
export function useSteadyValue<Value extends object | null | undefined>(value: Value): Value {
  const [kept, keep] = useState(value)
  if (kept === value || isEqual(kept, value)) return kept
  keep(value)
  return value
}
