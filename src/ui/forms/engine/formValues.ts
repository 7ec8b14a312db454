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
  const start = `${path}.`
  const fields = paths.filter((field) => field.startsWith(start) && !fieldArrayPaths.includes(field))
  const readFields = (empty: object) =>
    atom((get) =>
      writeFields(
        empty,
        fields.map((field) => [field.slice(start.length), get(getFieldAtom(field)).value]),
      ),
    )
  if (fieldArrayPaths.includes(path)) return readFields([])
  if (paths.includes(path)) return atom((get) => get(getFieldAtom(path)).value)
  // an item of a list is what its fields say too, so that a row of many only looks at its own
  const isItem = fieldArrayPaths.includes(path.replace(/\.\d+$/, ''))
  const hasLists = fieldArrayPaths.some((list) => list.startsWith(start))
  if (isItem && fields.length && !hasLists) return readFields({})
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
  const key = joinPaths(toArray(patterns).map(String))
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says what the patterns are
  const valuesAtom = useMemo(() => {
    // one text, so that fields that come elsewhere in the form leave the reader at rest
    const found = atom((get) => joinPaths(resolveFieldPatterns(get(atoms.pathsAtom), toArray(patterns))))
    return atom((get) => splitPaths(get(found)).map((path) => get(getFieldAtom(path)).value))
  }, [key, atoms, getFieldAtom])
  return useAtomValue(valuesAtom) as Value[]
}
