import { useEffect, useRef } from 'react'
import { useSelectionContext } from '@/ui/selection/context'
import { useSelection } from '../table/useSelection'
import type { SelectedModels } from './useSelectedModels'

/**
 * Takes out of the selection what is deleted, and what becomes done. What is done already can still be
 * selected by hand; a selection that the address brings may be older.
 */
export function useLeavingModels<Model extends object>(
  { models, goneKeys, getKey }: SelectedModels<Model>,
  isDone: (model: Model) => boolean = () => false,
): void {
  const { selection } = useSelection({ optional: true })
  const removeKeys = useSelectionContext()?.removeKeys
  const wasDone = useRef(new Map(selection.map((key) => [key, false])))
  useEffect(() => {
    const before = wasDone.current
    const now = new Map(before)
    for (const model of models) now.set(getKey(model), isDone(model))
    wasDone.current = new Map([...now].filter(([key]) => selection.includes(key)))
    const leaving = selection.filter((key) => now.get(key) && before.get(key) === false)
    if (leaving.length || goneKeys.length) removeKeys?.([...leaving, ...goneKeys])
  })
}
