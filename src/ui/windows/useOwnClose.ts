import { useLayoutEffect, useRef, useState } from 'react'

/**
 * Closes what is open, and nothing that is opened later: a window that was closed during its save still closes
 * once that has ended.
 */
export function useOwnClose<Values extends unknown[]>(
  opened: unknown,
  close: (...values: Values) => void,
): (...values: Values) => void {
  const [opening, setOpening] = useState({ opened })
  if (!Object.is(opening.opened, opened)) setOpening({ opened })
  const latest = useRef<typeof opening | null>(opening)
  useLayoutEffect(() => {
    latest.current = opening
  })
  // what the address holds open belongs to another page by then
  useLayoutEffect(
    () => () => {
      latest.current = null
    },
    [],
  )
  return (...values) => {
    if (latest.current === opening) close(...values)
  }
}
