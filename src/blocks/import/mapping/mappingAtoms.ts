import { omit } from 'es-toolkit'
import { atom, type PrimitiveAtom, type SetStateAction, type WritableAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import type { ImportColumnMapping, ImportMapping } from '../importTypes'

interface FixedValue {
  name: string
  isEnabled: boolean
  value: unknown
}

export interface ColumnMappingAtoms {
  /** By position of the source column. */
  column: (index: number) => WritableAtom<ImportColumnMapping, [SetStateAction<ImportColumnMapping>], void>
  /** One value for every row, by name of the template's column. */
  defaultValues: PrimitiveAtom<Record<string, unknown>>
  /** The columns of those that were added for this sheet, also where an earlier one had the same value. */
  addedValues: PrimitiveAtom<readonly string[]>
  /** The fixed value of one column; writing undefined takes it away. */
  defaultValueSelector: (name: string) => WritableAtom<FixedValue, [value: unknown], void>
}

/** The state of a mapping that is being made. */
export function createMappingAtoms(fixedValues: ImportMapping['defaultValues'] = {}): ColumnMappingAtoms {
  const mappings = atom<ReadonlyMap<number, ImportColumnMapping>>(new Map())
  const defaultValues = atom(fixedValues)
  return {
    column: atomFamily((index: number) => {
      const unmapped: ImportColumnMapping = { index, label: '' }
      return atom(
        (get) => get(mappings).get(index) ?? unmapped,
        (get, set, change: SetStateAction<ImportColumnMapping>) => {
          const current = get(mappings)
          const next = typeof change === 'function' ? change(current.get(index) ?? unmapped) : change
          set(mappings, new Map(current).set(index, next))
        },
      )
    }),
    defaultValues,
    addedValues: atom<readonly string[]>([]),
    defaultValueSelector: atomFamily((name: string) =>
      atom(
        (get) => {
          const values = get(defaultValues)
          const isEnabled = Object.hasOwn(values, name)
          return { name, isEnabled, value: isEnabled ? values[name] : undefined }
        },
        (get, set, value: unknown) => {
          const values = get(defaultValues)
          set(defaultValues, value === undefined ? omit(values, [name]) : { ...values, [name]: value })
        },
      ),
    ),
  }
}
