import { type Atom, atom, useSetAtom, useStore } from 'jotai'
import { type MouseEvent, useCallback, useEffect, useState, useSyncExternalStore } from 'react'
import { useSelectionContext } from './context'
import { type SelectionKey, withClicked } from './selectionRules'

interface SelectionItem {
  isSelected: boolean
  setSelected: (isSelected: boolean) => void
  toggleSelected: () => void
  /** For the element that selects when it is clicked; empty outside a selection. */
  pointerEventHandlers: { onClick?: (event: MouseEvent) => void }
}

/** Reads an atom without the second render that `useAtomValue` costs each row that scrolls into view. */
function useFlag(flagAtom: Atom<boolean>): boolean {
  const store = useStore()
  const subscribe = useCallback((listener: () => void) => store.sub(flagAtom, listener), [store, flagAtom])
  return useSyncExternalStore(subscribe, () => store.get(flagAtom))
}

/** One key's part in the enclosing selection; only its own changes render the component anew. */
export function useSelectionItem(
  key: SelectionKey,
  { optional = false }: { optional?: boolean } = {},
): SelectionItem {
  const context = useSelectionContext()
  if (!context && !optional) {
    throw new Error('Use `useSelectionItem` within a SelectionContext, or set the `optional` option to true.')
  }
  const [own] = useState(() => ({ item: atom(false), selection: atom<SelectionKey[]>([]) }))
  const family = context?.selectionItemFamily
  const itemAtom = family?.(key) ?? own.item
  const isSelected = useFlag(itemAtom)
  const setSelected = useSetAtom(itemAtom)
  const setSelection = useSetAtom(context?.selectionAtom ?? own.selection)
  useEffect(() => () => family?.remove(key), [family, key])

  function handleClick(event: MouseEvent) {
    event.preventDefault()
    event.stopPropagation()
    if (context) setSelection((selection) => withClicked(selection, key, context.mode, event.shiftKey))
  }

  return {
    isSelected,
    setSelected,
    toggleSelected: () => setSelected(!isSelected),
    pointerEventHandlers: context ? { onClick: handleClick } : {},
  }
}
