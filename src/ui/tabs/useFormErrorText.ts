import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useFormContext } from '../forms/engine/context'

/** What is wrong with the form around the component, in one text. */
export function useFormErrorText(): string | undefined {
  const atoms = useFormContext()?.atoms
  const textAtom = useMemo(
    () =>
      atom((get) => {
        if (!atoms) return
        const submitError = get(atoms.submitErrorAtom)
        if (submitError) return getErrorMessage(submitError)
        const problems = { ...get(atoms.otherErrorsAtom), ...get(atoms.validationErrorsSelector) }
        const isIncomplete = Object.values(problems).some(({ length }) => length > 0)
        return isIncomplete ? 'Het formulier is niet compleet ingevuld.' : undefined
      }),
    [atoms],
  )
  return useAtomValue(textAtom)
}
