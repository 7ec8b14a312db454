/*
 * Writes the workspace's description under the key at once and after each change it reports; a new
 * key gets the current tabs without waiting.
 */
import { useEffect } from 'react'
import { writeStored } from '@/core/util/persistentValue'
import type { Workspace } from './workspace'

/** Keeps the open tabs in local storage. */
export function TabsStatePersister({
  localStorageKey,
  workspace,
}: {
  localStorageKey: string
  workspace: Workspace
}) {
  useEffect(() => {
    const save = () => writeStored(localStorageKey, workspace.describe())
    save()
    return workspace.listen(save)
  }, [localStorageKey, workspace])
  return null
}
