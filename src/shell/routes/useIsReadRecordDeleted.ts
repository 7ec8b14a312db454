import { type Atom, atom } from 'jotai'
import { useMemo, useState } from 'react'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import type { PageResources } from '@/core/routes/definition'
import { useSyncContext } from '@/core/store/context'
import { modelClassResources } from '@/core/store/relationSchema'
import { useStoreValue } from '@/core/store/storeValue'
import { isObject } from '@/core/util/isObject'
import { toModelClass } from '@/domain/documents/modelClass'

/**
 * Whether someone has deleted one of the records that a page has read from the API since: the store had it, and has it
 * no more. `url` says whose records they are.
 */
export function useIsReadRecordDeleted(read: PageResources | undefined, url: string): boolean {
  const resources = useSyncContext()?.resources
  const areStoredAtom = useMemo(
    () =>
      atom((get) =>
        Object.values(read ?? {}).every((record: unknown) => {
          if (!isObject(record)) return true
          const name = modelClassResources[toModelClass(String(record.$model))]
          const stored: Atom<object | null> | undefined =
            name && resources?.[name]?.state.model(Number(record.id))
          return !stored || get(stored) !== null
        }),
      ),
    [read, resources],
  )
  const areStored = useStoreValue(areStoredAtom)
  const kept = useKeptRecord(areStored ? read : undefined, url)
  // what was just made may not be there yet
  const [lastStored, setLastStored] = useState<PageResources>()
  if (areStored && read !== lastStored) setLastStored(read)
  return read !== undefined && read === lastStored && kept === undefined
}
