/*
 * Gives components below an ActionQueue access to its operations and to live state from its atoms,
 * for a single key or as totals over the registered rows.
 */
import { useAtom, useAtomValue } from 'jotai'
import { createContext, useContext } from 'react'
import { type ActionQueueApi, isQueued } from './createActionQueue'

export const ActionQueueContext = createContext<ActionQueueApi | null>(null)

/** The queue around the component. */
export function useActionQueue(): ActionQueueApi {
  const queue = useContext(ActionQueueContext)
  if (!queue) throw new Error('useActionQueue needs an ActionQueue around it')
  return queue
}

/**
 * Returns the state with its setter, which replaces the whole state: spread the old one to keep
 * its other fields.
 */
export const useActionQueueItemState = (key: string) => useAtom(useActionQueue().atoms.itemState(key))

/**
 * A completed row counts as completed even if it is marked as skipped, so no row is counted twice.
 */
export function useActionQueueCounts() {
  const { atoms } = useActionQueue()
  const items = useAtomValue(atoms.allItemStates)
  return {
    isExecuting: useAtomValue(atoms.isExecuting),
    numberOfCompletedActions: items.filter(({ isCompleted }) => isCompleted).length,
    numberOfQueuedActions: items.filter(isQueued).length,
    numberOfSkippedActions: items.filter(({ skip, isCompleted }) => skip && !isCompleted).length,
  }
}
