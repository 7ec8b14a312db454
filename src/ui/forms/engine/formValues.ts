import { isEqual } from 'es-toolkit'
import { type Atom, atom, useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useMemo } from 'react'
import { toArray } from '@/core/util/lists'
import { requireForm, useFormContext } from './context'
import type { FormApi } from './form'
import { writeFields } from './formData'
import { type FieldPathPattern, getAtPath, resolveFieldPatterns } from './paths'

interface ValueSource {
  formDataSelector: Atom<object>
  path: string
  getFieldAtom: FormApi['getFieldAtom']
  paths: readonly string[]
  fieldArrayPaths: readonly string[]
}

/** The value at a path of a form, read from as little of the form as possible. */
export function createFormValueSelector(source: ValueSource): Atom<unknown> {
  const { formDataSelector, path, getFieldAtom, paths, fieldArrayPaths } = source
  if (fieldArrayPaths.includes(path)) {
    const start = `${path}.`
    const fields = paths.filter((field) => field.startsWith(start) && !fieldArrayPaths.includes(field))
    return atom((get) =>
      writeFields(
        [],
        fields.map((field) => [field.slice(start.length), get(getFieldAtom(field)).value]),
      ),
    )
  }
  if (paths.includes(path)) return atom((get) => get(getFieldAtom(path)).value)
  // the data is built anew with every change: only a real difference at this path counts
  return selectAtom(formDataSelector, (data) => getAtPath(data, path), isEqual)
}

const joinPaths = (paths: readonly string[]) => paths.join('\n')
const splitPaths = (text: string) => (text ? text.split('\n') : [])

/** The current values of some paths of the form, in the same order. */
export function useFormValues<Values extends unknown[] = unknown[]>(wanted: readonly string[]): Values {
  const { atoms, getFieldAtom } = requireForm(useFormContext(), 'useFormValues')
  const paths = useAtomValue(atoms.pathsAtom)
  const fieldArrayPaths = useAtomValue(atoms.fieldArrayPathsAtom)
  const key = joinPaths(wanted)
  const valuesAtom = useMemo(() => {
    const { formDataSelector } = atoms
    const selectors = splitPaths(key).map((path) =>
      createFormValueSelector({ formDataSelector, path, getFieldAtom, paths, fieldArrayPaths }),
    )
    return atom((get) => selectors.map((selector) => get(selector)))
  }, [key, atoms, getFieldAtom, paths, fieldArrayPaths])
  return useAtomValue(valuesAtom) as Values
}

/**
 * Follows the values of fields by path or pattern, fields that come later too: "shifts.*.start_time" is
 * the start of every shift.
 */
export function useWatchFields<Value = unknown>(
  patterns: FieldPathPattern | readonly FieldPathPattern[],
  form?: FormApi,
): Value[] {
  const context = useFormContext()
  const { atoms, getFieldAtom } = form ?? requireForm(context, 'useWatchFields')
  const paths = useAtomValue(atoms.pathsAtom)
  const key = joinPaths(resolveFieldPatterns(paths, toArray(patterns)))
  const valuesAtom = useMemo(
    () => atom((get) => splitPaths(key).map((path) => get(getFieldAtom(path)).value)),
    [key, getFieldAtom],
  )
  return useAtomValue(valuesAtom) as Value[]
}
