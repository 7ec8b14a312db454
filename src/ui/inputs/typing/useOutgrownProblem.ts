import { useLayoutEffect, useRef } from 'react'
import { findNumberProblem, type NumberBounds, type NumberProblem } from './numberText'

/**
 * What is wrong with a number that was right until other fields changed its bounds. One that was stored outside
 * of them can be saved as it is.
 */
export function useOutgrownProblem(
  value: number | null,
  { min, max }: NumberBounds,
): NumberProblem | undefined {
  const lastRight = useRef<number | null>(null)
  const problem = findNumberProblem(value, { min, max })
  useLayoutEffect(() => {
    if (!problem) lastRight.current = value
  })
  return lastRight.current === value ? problem : undefined
}
