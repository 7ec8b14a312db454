import { type RefObject, useEffect, useRef } from 'react'

/** For the password's field: after a failure that is most often what has to be typed again. */
export function useFocusAfterFailure(error: unknown): RefObject<HTMLInputElement | null> {
  const input = useRef<HTMLInputElement>(null)
  useEffect(() => {
    if (!error) return
    input.current?.focus()
    input.current?.select()
  }, [error])
  return input
}
