import { useLastFitting } from '../../forms/useLastFitting'
import { findNumberProblem, type NumberBounds, type NumberProblem } from './numberText'

interface EnteredNumber {
  /** Of the field in the form. */
  path: string | undefined
  value: number | null
  /** Someone is typing it. */
  isTyped: boolean
}

/**
 * What is wrong with a number that was right until other fields changed its bounds, or that was typed wrong before the
 * input was off the screen. One that was stored outside of them can be saved as it is.
 */
export function useOutgrownProblem(
  { path, value, isTyped }: EnteredNumber,
  { min, max }: NumberBounds,
): NumberProblem | undefined {
  const problem = findNumberProblem(value, { min, max })
  const lastOwn = useLastFitting(path, value, isTyped || !problem)
  return lastOwn === value ? problem : undefined
}
