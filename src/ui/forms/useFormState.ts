import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { requireForm, useFormContext } from './engine/context'
import type { FieldErrors } from './engine/form'

interface FormState<Data extends object = object> {
  data: Data
  /** By registered path; each error carries its field's label. */
  validationErrors: FieldErrors
  isSubmitting: boolean
  submitError: unknown
  hasErrors: boolean
}

/** The state of the form around the component; null outside a form. It changes with every key press. */
function useOptionalFormState<Data extends object = object>(): FormState<Data> | null {
  const atoms = useFormContext()?.atoms
  const stateAtom = useMemo(
    () =>
      atom((get): FormState | null => {
        if (!atoms) return null
        const validationErrors = get(atoms.validationErrorsSelector)
        return {
          data: get(atoms.formDataSelector),
          validationErrors,
          isSubmitting: get(atoms.isSubmittingAtom),
          submitError: get(atoms.submitErrorAtom),
          hasErrors: Object.values(validationErrors).some((errors) => errors.length > 0),
        }
      }),
    [atoms],
  )
  return useAtomValue(stateAtom) as FormState<Data> | null
}

/** The state of the form around the component. To follow some values only, take `useFormValues`. @public */
export function useFormState<Data extends object = object>(): FormState<Data> {
  requireForm(useFormContext(), 'useFormState')
  return useOptionalFormState<Data>()!
}
