import type { PrimitiveAtom, WritableAtom } from 'jotai'
import type { AtomFamily } from 'jotai-family'
import { createContext, useContext } from 'react'
import type { SelectionKey, SelectionMode } from './selectionRules'

export interface SelectionContextValue {
  /** The selected keys, in the order of selecting. */
  selectionAtom: PrimitiveAtom<SelectionKey[]>
  /** For each key whether it is selected; setting it follows the mode. */
  selectionItemFamily: AtomFamily<SelectionKey, WritableAtom<boolean, [boolean], void>>
  /** For what has another key now, without a step of the history. */
  correctKeys: (correct: (keys: SelectionKey[]) => SelectionKey[]) => void
  /** For what can't be selected any more; going back doesn't bring it in again. */
  removeKeys: (keys: readonly SelectionKey[]) => void
  mode: SelectionMode
  /** What a control that selects all may select. */
  allowedKeys?: readonly SelectionKey[]
  /** The bar with what can be done with the selection, where there is one. */
  actionBarAtom: PrimitiveAtom<HTMLElement | null>
}

export const SelectionContext = createContext<SelectionContextValue | null>(null)

export const useSelectionContext = (): SelectionContextValue | null => useContext(SelectionContext)
