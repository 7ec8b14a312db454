import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useFieldProblem } from '../../forms/engine/useFieldHold'
import { type NumberLimits, type NumberProblem, writeNumber } from './numberText'

/** Says what is wrong with a typed number, and keeps the form from sending another in its place. */
export function useNumberProblem(
  path: string | undefined,
  problem: NumberProblem | undefined,
  { min, max, precision }: NumberLimits,
): string | undefined {
  const t = useBundleTranslator('components.number-input')
  const limit = writeNumber(problem === 'too-low' ? min : max)
  const message = problem && t(problem, { limit, example: writeNumber(1234.5, precision) })
  useFieldProblem(path, message)
  return message
}
