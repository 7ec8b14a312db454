import { camelCase } from 'es-toolkit'
import { type Atom, atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import type { RecordsById } from '@/core/store/relations'
import { compact } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import { useRouteRefetch } from './useRouteRefetch'

/**
 * Runs the page's reads again once a sync has changed a record of the resource, or any of them when no record is
 * named: a form then follows what a colleague saves, and doesn't save the old values over it.
 */
export function useReadPageAfterSync(resource: string, id?: number): void {
  const refetch = useRouteRefetch()
  const resources = useSyncContext()?.resources
  const storedAtom = useMemo(() => {
    const name = camelCase(resource)
    const records: Atom<RecordsById> | undefined = compact(Object.values(resources ?? {})).find(
      (each) => each.name === name,
    )?.state.allById
    return atom((get): unknown => records && (id === undefined ? get(records) : get(records).get(id)))
  }, [resources, resource, id])
  useChange(useAtomValue(storedAtom), (stored) => {
    // a page about a record that is gone keeps what was typed in it
    if (stored) void refetch()
  })
}
