/*
 * Resets a correction field by field through the enclosing form, under the given name.
 */
import { useCallback } from 'react'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { useEnclosingForm } from '@/ui/forms/engine/context'

/** Gives the function that puts back what was declared, in every field of a correction. */
export function useResetCorrection(name: string) {
  const { setValue } = useEnclosingForm('useResetCorrection')
  return useCallback(
    (current: CorrectionValues, initial: CorrectionValues) => {
      const { expenses, ...fields } = initial
      const { expenses: _, ...cleared } = current
      // Keys of both versions are walked, so a field that only the current one has is set to
      // undefined.
      for (const key of Object.keys({ ...cleared, ...fields })) {
        setValue(`${name}.${key}`, fields[key as keyof typeof fields])
      }
      // Expenses are matched by place, so both lists must have the same order.
      expenses.forEach(({ value }, index) => {
        setValue(`${name}.expenses.${index}.value`, value)
      })
    },
    [name, setValue],
  )
}
