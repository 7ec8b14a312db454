/*
 * Holds the list of selected keys in one jotai atom and hands it down through context. Items read
 * and set their own key through a family of derived atoms, while the parent's list and the address
 * are synchronised with the same atom by effects. Because every path ends in that atom, a change
 * is compared by its keys before it is passed on, which keeps parent, address and items from
 * answering each other endlessly.
 */
import { atom, type PrimitiveAtom, useAtom, useStore } from 'jotai'
import { atomFamily } from 'jotai-family'
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { useHistory } from '@/core/router/context'
import { uniqueId } from '@/core/util/uniqueId'
import { readAddressSelection } from './addressSelection'
import { SelectionContext } from './context'
import { hasSameKeys, type SelectionKey, type SelectionMode, withSelected } from './selectionRules'
import { saveSelection, useSelectionHashSync } from './useSelectionHashSync'

interface SelectionProviderProps {
  mode?: SelectionMode
  initialSelection?: SelectionKey[]
  /** With `onChangeSelection` the selection follows this list. */
  selection?: SelectionKey[]
  onChangeSelection?: (selection: SelectionKey[]) => void
  /** What a control that selects all may select. */
  allowedKeys?: readonly SelectionKey[]
  /** Keeps the selection in the address's fragment, under this name. */
  queryParam?: string
  children?: ReactNode
}

/** Holds the selected keys for everything below it. */
export function SelectionProvider({
  mode = 'Toggle',
  initialSelection,
  selection,
  onChangeSelection,
  allowedKeys,
  queryParam,
  children,
}: SelectionProviderProps) {
  const history = useHistory()
  // Read once, on mount. A readable address wins, even without the parameter: that gives an empty
  // list, which is truthy, so `initialSelection` only counts without `queryParam` or when the
  // parameter can't be read.
  const [selectionAtom] = useState(() => {
    const saved = queryParam && readAddressSelection(history.location.hash, queryParam)
    return createSelectionAtom(saved || (initialSelection ?? selection ?? []))
  })
  const [actionBarAtom] = useState(() => atom<HTMLElement | null>(null))
  // Another mode makes new item atoms, but the keys stay, since they live in `selectionAtom`.
  const selectionItemFamily = useMemo(() => createItemFamily(selectionAtom, mode), [selectionAtom, mode])
  useReportedSelection(selectionAtom, selection, onChangeSelection)
  useSelectionHashSync(selectionAtom, queryParam)

  const store = useStore()
  const correctKeys = useCallback(
    (correct: (keys: SelectionKey[]) => SelectionKey[]) => {
      const held = store.get(selectionAtom)
      const corrected = correct(held)
      if (hasSameKeys(corrected, held)) return
      // The address goes first: when the atom changes, the hash sync finds the same keys there
      // already and pushes no step.
      if (queryParam) saveSelection(history, queryParam, corrected, 'replace')
      store.set(selectionAtom, corrected)
    },
    [store, selectionAtom, history, queryParam],
  )
  const removeKeys = useCallback(
    (keys: readonly SelectionKey[]) => correctKeys((held) => held.filter((key) => !keys.includes(key))),
    [correctKeys],
  )
  const context = useMemo(
    () => ({ selectionAtom, selectionItemFamily, correctKeys, removeKeys, mode, allowedKeys, actionBarAtom }),
    [selectionAtom, selectionItemFamily, correctKeys, removeKeys, mode, allowedKeys, actionBarAtom],
  )
  return <SelectionContext value={context}>{children}</SelectionContext>
}

function createSelectionAtom(selection: SelectionKey[]) {
  const selectionAtom = atom(selection)
  selectionAtom.debugLabel = `selection-${uniqueId()}`
  return selectionAtom
}

function createItemFamily(selectionAtom: PrimitiveAtom<SelectionKey[]>, mode: SelectionMode) {
  // One set for all items, built anew when the list changes, so that no item has to scan the list.
  // An item's atom yields a boolean, so only items whose boolean flips are rendered again.
  const selectedKeysAtom = atom((get) => new Set(get(selectionAtom)))
  return atomFamily((key: SelectionKey) => {
    const itemAtom = atom(
      (get) => get(selectedKeysAtom).has(key),
      (_get, set, isSelected: boolean) =>
        set(selectionAtom, (selection) => withSelected(selection, key, isSelected, mode)),
    )
    itemAtom.debugLabel = `${selectionAtom.debugLabel}::items`
    return itemAtom
  })
}

/** Takes the parent's list when that changes, and tells the parent of every change. */
function useReportedSelection(
  selectionAtom: PrimitiveAtom<SelectionKey[]>,
  given: SelectionKey[] | undefined,
  onChangeSelection: ((selection: SelectionKey[]) => void) | undefined,
) {
  const [selection, setSelection] = useAtom(selectionAtom)
  const isReported = onChangeSelection !== undefined
  // a parent may build the same list anew each time it renders
  const givenText = given && JSON.stringify(given)
  useEffect(() => {
    // Without a callback the parent's list is only a starting value.
    if (!isReported || givenText === undefined) return
    const next: SelectionKey[] = JSON.parse(givenText)
    // Returning the present array leaves the atom unchanged, so a list that the parent merely
    // hands back isn't reported again.
    setSelection((current) => (hasSameKeys(next, current) ? current : next))
  }, [isReported, givenText, setSelection])

  // The newest callback is kept in a ref, so that a parent passing a new function on each render
  // causes no report. This effect has to stand before the reporting one, as effects run in order.
  // The first report comes on mount, with the starting selection.
  const report = useRef(onChangeSelection)
  useEffect(() => {
    report.current = onChangeSelection
  })
  useEffect(() => {
    report.current?.(selection)
  }, [selection])
}
