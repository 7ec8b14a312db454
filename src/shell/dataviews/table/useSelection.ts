import { atom, useAtom } from 'jotai'
import { useSelectionContext } from '@/ui/selection/context'
import type { SelectionKey } from '@/ui/selection/selectionRules'

const noKeys: SelectionKey[] = []

/** Where there is no selection nothing is selected, nor can be. */
const emptySelection = atom(noKeys, (_get, _set, _selection: SelectionKey[]) => {})

/** All keys of the enclosing selection. A row asks `useSelectionItem`, which only hears of its own key. */
export function useSelection({ optional = false }: { optional?: boolean } = {}): {
  selection: SelectionKey[]
  setSelection: (selection: SelectionKey[]) => void
} {
  const context = useSelectionContext()
  if (!context && !optional) {
    throw new Error('Use `useSelectionItem` within a SelectionContext, or set the `optional` option to true.')
  }
  const [selection, setSelection] = useAtom(context?.selectionAtom ?? emptySelection)
  return { selection, setSelection }
}
