import { useAtomValue, useStore } from 'jotai'
import { useEffect, useMemo } from 'react'
import { keepPlace } from '../../overlays/focusable'
import type { Arrangement, NewItem } from './arrangement'
import { requireForm, useFormContext } from './context'
import type { FormApi } from './form'

export interface FieldArrayApi {
  /** One for each item: the key of its row. */
  itemIds: readonly string[]
  /** Moves the item at the position, and those after it, one further; for `depth` see `append`. */
  insert: (value: unknown, index: number, depth?: number) => void
  /** Only `depth` levels of the value become fields of their own. */
  append: (value?: unknown, depth?: number) => void
  remove: (...positions: number[]) => void
  /** For after a question: someone else may have moved the item meanwhile, or taken it away. */
  removeItem: (id: string) => void
  removeAll: () => void
}

const listPositions = (count: number): (number | NewItem)[] =>
  Array.from({ length: count }, (_, position) => position)

function insertItem(item: NewItem, index: number, count: number): Arrangement {
  if (!(index >= 0 && index <= count)) throw new Error(`${index} is out of range and cannot be inserted`)
  return listPositions(count).toSpliced(index, 0, item)
}

interface FieldArrayOptions {
  name: string
  /** The list stays in the data while it is off the screen, as single fields do. */
  staysWhenHidden?: boolean
}

/** The items of a list in a form, whose fields stand under "<name>.<position>". */
export function useFieldArray(
  { name, staysWhenHidden = false }: FieldArrayOptions,
  form?: FormApi,
): FieldArrayApi {
  const context = useFormContext()
  const { atoms, registerFieldArray, unregisterFieldArray, arrangeItems } =
    form ?? requireForm(context, 'useFieldArray')
  const store = useStore()
  const { itemIds } = useAtomValue(atoms.fieldArrayFamily(name))

  useEffect(() => {
    registerFieldArray(name)
    if (!staysWhenHidden) return () => unregisterFieldArray(name)
  }, [name, staysWhenHidden, registerFieldArray, unregisterFieldArray])

  const operations = useMemo(() => {
    const remove = (...positions: number[]) =>
      keepPlace(() =>
        arrangeItems(name, (count) =>
          listPositions(count).filter((position) => !positions.some((removed) => removed === position)),
        ),
      )
    return {
      insert: (value: unknown, index: number, depth?: number) =>
        arrangeItems(name, (count) => insertItem({ value, depth }, index, count)),
      append: (value?: unknown, depth?: number) =>
        arrangeItems(name, (count) => [...listPositions(count), { value, depth }]),
      remove,
      removeItem: (id: string) => remove(store.get(atoms.fieldArrayFamily(name)).itemIds.indexOf(id)),
      removeAll: () => keepPlace(() => arrangeItems(name, () => [])),
    }
  }, [name, arrangeItems, atoms, store])
  return useMemo(() => ({ itemIds, ...operations }), [itemIds, operations])
}
