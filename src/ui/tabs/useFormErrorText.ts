/*
 * Sums up the error atoms of the surrounding form: the message of a failed submit goes first, then
 * one general text if a field has problems. Without a form or errors the result is undefined.
 */
import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useFormContext } from '../forms/engine/context'

/** What is wrong with the form around the component, in one text. */
export function useFormErrorText(): string | undefined {
  const atoms = useFormContext()?.atoms
  const t = useBundleTranslator('components.form.feedback')
  // Kept between renders, as `useAtomValue` would take an atom made anew each time for a different
  // one and could rerender without end.
  const textAtom = useMemo(
    () =>
      atom((get) => {
        if (!atoms) return
        const submitError = get(atoms.submitErrorAtom)
        if (submitError) return getErrorMessage(submitError)
        const problems = { ...get(atoms.otherErrorsAtom), ...get(atoms.validationErrorsSelector) }
        // A field with an empty list has no problem: `{ name: [] }` gives no text.
        const isIncomplete = Object.values(problems).some(({ length }) => length > 0)
        return isIncomplete ? t('incomplete') : undefined
      }),
    [atoms, t],
  )
  return useAtomValue(textAtom)
}
