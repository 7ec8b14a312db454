/*
 * Links a component to one key of the enclosing selection: it reads that key's atom from the
 * context's family and sets it directly, while clicks go through `withClicked` on the whole list,
 * since the mode may also deselect other keys.
 */
import { atom, useSetAtom } from 'jotai'
import { type MouseEvent, useEffect, useState } from 'react'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import { isClosingPress } from '../overlays/useOutsidePress'
import { useSelectionContext } from './context'
import { type SelectionKey, withClicked } from './selectionRules'

interface SelectionItem {
  isSelected: boolean
  setSelected: (isSelected: boolean) => void
  toggleSelected: () => void
  /** For the element that selects when it is clicked; empty outside a selection. */
  pointerEventHandlers: { onClick?: (event: MouseEvent) => void }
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
  // Hooks can't be skipped, so outside a selection they work on these private atoms, which show
  // the item as not selected.
  const [own] = useState(() => ({ item: atom(false), selection: atom<SelectionKey[]>([]) }))
  const family = context?.selectionItemFamily
  const itemAtom = family?.(key) ?? own.item
  const isSelected = usePlainAtomValue(itemAtom)
  const setSelected = useSetAtom(itemAtom)
  const setSelection = useSetAtom(context?.selectionAtom ?? own.selection)
  // The family keeps an atom for each key it was asked for until it is removed; without this the
  // entries would pile up.
  useEffect(() => () => family?.remove(key), [family, key])

  function handleClick(event: MouseEvent) {
    event.preventDefault()
    event.stopPropagation()
    const isOnCheckbox = event.target instanceof Element && event.target.closest('[role="checkbox"]')
    // The click has been stopped by now, so an ignored one doesn't reach the elements around it
    // either.
    if (isClosingPress() && !isOnCheckbox) return
    if (context) setSelection((selection) => withClicked(selection, key, context.mode, event.shiftKey))
  }

  return {
    isSelected,
    setSelected,
    toggleSelected: () => setSelected(!isSelected),
    pointerEventHandlers: context ? { onClick: handleClick } : {},
  }
}
