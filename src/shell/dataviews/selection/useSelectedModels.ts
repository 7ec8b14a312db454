import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'
import { getRecordKey } from '@/ui/lists/getRecordKey'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useDataContext } from '../dataContext'
import { useSelection } from '../table/useSelection'
import { useReadAfterChanges } from '../useReadAfterChanges'

export interface SelectedModelsOptions<Model extends object> {
  getKey?: (model: Model) => SelectionKey
}

export interface SelectedModels<Model extends object> {
  /** What shows comes first, in the order of the screen. */
  models: readonly Model[]
  /** Of records that were selected and are there no longer. */
  goneKeys: readonly SelectionKey[]
  /** The models, of which those on other pages are read again first. */
  readModels: () => Promise<readonly Model[]>
  getKey: (model: Model) => SelectionKey
}

const noRead = { queryKey: ['records'], queryFn: async () => [] }

/** The selected records of the list around the component, whatever page, order and filter show. */
export function useSelectedModels<Model extends object>({
  getKey = (model) => getRecordKey(model),
}: SelectedModelsOptions<Model> = {}): SelectedModels<Model> {
  const cache = useQueryClient()
  const data = useDataContext<Model>()
  const { selection } = useSelection({ optional: true })

  function pick(keys: readonly SelectionKey[], ...lists: (readonly Model[])[]): Map<SelectionKey, Model> {
    if (!keys.length) return new Map()
    const wanted = new Set(keys)
    const entries = lists.flat().map((model) => [getKey(model), model] as const)
    return new Map(entries.filter(([key]) => wanted.has(key)))
  }

  const held = pick(selection, data?.sortedRecords ?? [], data?.allRecords ?? [])
  const otherKeys = selection.filter((key) => !held.has(key))
  const source = otherKeys.length ? data?.source : undefined
  const read = source?.describeRead(otherKeys) ?? noRead
  const others = useQuery<readonly Model[]>({ ...read, enabled: Boolean(source), retry: false })
  useReadAfterChanges({ read, resources: source?.resources ?? [], isPaused: !source || others.isFetching })

  const withHeld = (records: readonly Model[]) => [...held.values(), ...pick(otherKeys, records).values()]
  // what has just left the screen is as it was there, until it is read again
  const latest = useRef<readonly Model[]>([])
  const models = withHeld(source ? (others.data ?? latest.current) : [])
  const latestSelection = useRef(selection)
  useEffect(() => {
    latest.current = models
    latestSelection.current = selection
  })

  async function readModels() {
    if (!source) return models
    const found = withHeld(await cache.fetchQuery(read))
    // a slow connection gives time to leave some out after all
    const wanted = new Set(latestSelection.current)
    return found.filter((model) => wanted.has(getKey(model)))
  }

  const isKnown = source
    ? others.isSuccess && !others.isFetching
    : data && !data.isLoading && !data.isFetching && !data.error
  const known = new Set(models.map(getKey))
  return {
    models,
    goneKeys: isKnown ? otherKeys.filter((key) => !known.has(key)) : [],
    readModels,
    getKey,
  }
}
