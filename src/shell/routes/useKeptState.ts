import { useEffect, useState } from 'react'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import { useHistory, useLocation } from '@/core/router/context'
import { getTrail } from './trail'

/** As `useState`, but who comes back to the page finds what was there when it was left. */
export function useKeptState<Value>(
  name: string,
  initial: Value,
  isValue: (kept: unknown) => kept is Value,
): [Value, (next: Value) => void] {
  const trail = getTrail(useHistory())
  // the next login in this window goes back to the same pages
  const key = `${useOwnerKey()} ${useLocation().pathname} ${name}`
  const [value, setValue] = useState(() => {
    const kept = trail.arrival === 'pop' ? trail.keptValues.get(key) : undefined
    return isValue(kept) ? kept : initial
  })
  useEffect(() => {
    trail.keptValues.set(key, value)
  }, [trail, key, value])
  return [value, setValue]
}
