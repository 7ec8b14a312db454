import { useBundleTranslator } from '@/core/i18n/useI18n'
import { formatCostValue } from '@/domain/costs/costValue'
import type { DeclaredShiftProblem } from '@/domain/declarations/declaredShiftProblems'

/** Gives the function that says why a shift can't be declared like this. */
export function useDescribeProblem() {
  const t = useBundleTranslator('components.declarations')
  return (problem: DeclaredShiftProblem): string =>
    'limit' in problem
      ? t(`add-expense.${problem.key}`, { value: formatCostValue(problem.costComponent, problem.limit) })
      : t(problem.key)
}
