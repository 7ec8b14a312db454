import { useAtomValue } from 'jotai'
import { useCallback } from 'react'
import { useEnclosingForm } from '@/ui/forms/engine/context'

/**
 * Binds to a field of a row. It joins the form's fields once someone goes to it: with ten thousand rows, scrolling
 * past them would otherwise fill the form with fields that hold what the rows say already.
 */
export function useRowField<Value = unknown>(path: string, label?: string) {
  const { getFieldAtom, register, setValue } = useEnclosingForm('useRowField')
  const { value, errors } = useAtomValue(getFieldAtom(path))
  const join = useCallback(() => register(path, undefined, label), [register, path, label])
  const change = useCallback(
    (next: unknown) => {
      setValue(path, next)
      join()
    },
    [setValue, path, join],
  )
  return { value: value as Value, errors, join, change }
}

export const rowField = (rowIndex: number, name: string): string => `rows.${rowIndex}.${name}`
