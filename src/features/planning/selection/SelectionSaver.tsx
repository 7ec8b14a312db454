import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { SaveSelectionContext } from './saveSelection'
import { useSaveSelectionAsConcept } from './useSaveSelectionAsConcept'

/** Saves for all pieces of a board: a menu that closes meanwhile would no longer follow what colleagues choose. */
export function SelectionSaver({ children }: { children: ReactNode }) {
  const save = useSaveSelectionAsConcept()
  const latest = useRef(save)
  useLayoutEffect(() => {
    latest.current = save
  })
  const [saveLatest] = useState(() => () => latest.current())
  return <SaveSelectionContext value={saveLatest}>{children}</SaveSelectionContext>
}
