import { type PrimitiveAtom, useAtom } from 'jotai'
import { useEffect, useRef } from 'react'
import { useHistory } from '@/core/router/context'
import type { RouterHistory } from '@/core/router/history'
import { readAddressSelection, writeAddressSelection } from './addressSelection'
import { hasSameKeys, type SelectionKey } from './selectionRules'

/** Puts a selection in the address, as a step of the history or in the place of the present one. */
export function saveSelection(
  history: RouterHistory,
  queryParam: string,
  selection: readonly SelectionKey[],
  action: 'push' | 'replace',
): void {
  const { pathname, search, hash } = history.location
  const saved = readAddressSelection(hash, queryParam)
  // what was just read from the address is no change of it
  if (saved && hasSameKeys(saved, selection)) return
  history[action]({ pathname, search, hash: writeAddressSelection(hash, queryParam, selection) })
}

/**
 * Mirrors a selection in the address's fragment: each change is a step of the history, and going back or
 * forward brings the selection of that step. The selection starts as the address has it.
 */
export function useSelectionHashSync(
  selectionAtom: PrimitiveAtom<SelectionKey[]>,
  queryParam?: string,
): void {
  const history = useHistory()
  const [selection, setSelection] = useAtom(selectionAtom)
  const lastSelection = useRef(selection)

  useEffect(() => {
    if (!queryParam) return
    return history.listen(({ hash }, action) => {
      const saved = action === 'pop' && readAddressSelection(hash, queryParam)
      if (saved) setSelection((current) => (hasSameKeys(saved, current) ? current : saved))
    })
  }, [history, queryParam, setSelection])

  useEffect(() => {
    if (!queryParam || selection === lastSelection.current) return
    lastSelection.current = selection
    saveSelection(history, queryParam, selection, 'push')
  }, [history, queryParam, selection])
}
