import { useState } from 'react'

/**
 * Whether a device's own control for a date or a time was left when it was filled in only in part: its value is
 * empty then, though something shows. Have it checked when it is left, and before Enter sends the form.
 */
export function useHalfFilled(value: string | null | undefined) {
  const [isHalfFilled, setIsHalfFilled] = useState(false)
  return {
    isHalfFilled: isHalfFilled && !value,
    checkFilled: ({ validity }: HTMLInputElement) => setIsHalfFilled(validity.badInput),
  }
}
