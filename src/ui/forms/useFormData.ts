import { isEqual } from 'es-toolkit'
import { type Atom, atom, useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { requireForm, useFormContext } from './engine/context'
import type { FormApi } from './engine/form'
import { createFormValueSelector } from './engine/formValues'

/** One for each path of a form: the rows of a long list that read the same value share the work. */
const valueAtoms = new WeakMap<FormApi['atoms'], Map<string, Atom<unknown>>>()

function createValueAtom({ atoms, getFieldAtom }: FormApi, path: string): Atom<unknown> {
  const { formDataSelector, pathsAtom, fieldArrayPathsAtom } = atoms
  const selectorAtom = atom((get) =>
    createFormValueSelector({
      formDataSelector,
      path,
      getFieldAtom,
      paths: get(pathsAtom),
      fieldArrayPaths: get(fieldArrayPathsAtom),
    }),
  )
  // it is read in another way with every field that comes: only a real difference counts
  return selectAtom(
    atom((get) => get(get(selectorAtom))),
    (value) => value,
    isEqual,
  )
}

function getValueAtom(form: FormApi, path: string): Atom<unknown> {
  const known = valueAtoms.get(form.atoms) ?? new Map<string, Atom<unknown>>()
  valueAtoms.set(form.atoms, known)
  const valueAtom = known.get(path) ?? createValueAtom(form, path)
  known.set(path, valueAtom)
  return valueAtom
}

/**
 * The current value at a path of a form, counted from the form's root; without a path all of its data.
 * The form is the one around the component, unless another is given.
 */
export function useFormData<Value = unknown>(path?: string, form?: FormApi): Value {
  const context = useFormContext()
  const source = form ?? requireForm(context, 'useFormData')
  return useAtomValue(path ? getValueAtom(source, path) : source.atoms.formDataSelector) as Value
}
