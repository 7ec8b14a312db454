import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { requireForm, useFormContext } from './engine/context'
import type { FormApi } from './engine/form'
import { createFormValueSelector } from './engine/formValues'

/**
 * The current value at a path of a form, counted from the form's root; without a path all of its data.
 * The form is the one around the component, unless another is given.
 */
export function useFormData<Value = unknown>(path?: string, form?: FormApi): Value {
  const context = useFormContext()
  const { atoms, getFieldAtom } = form ?? requireForm(context, 'useFormData')
  const valueAtom = useMemo(() => {
    const { formDataSelector, pathsAtom, fieldArrayPathsAtom } = atoms
    if (!path) return formDataSelector
    const selectorAtom = atom((get) =>
      createFormValueSelector({
        formDataSelector,
        path,
        getFieldAtom,
        paths: get(pathsAtom),
        fieldArrayPaths: get(fieldArrayPathsAtom),
      }),
    )
    return atom((get) => get(get(selectorAtom)))
  }, [path, atoms, getFieldAtom])
  return useAtomValue(valueAtom) as Value
}
