import { useDataContext } from '@/shell/dataviews/dataContext'
import { useSelection } from '@/shell/dataviews/table/useSelection'
import { getRecordKey } from '@/ui/lists/getRecordKey'
import type { SelectionKey } from '@/ui/selection/selectionRules'

export interface SelectedModelsOptions<Model extends object> {
  getKey?: (model: Model) => SelectionKey
}

/** The selected records of the table around the component, in the table's order. */
export function useSelectedModels<Model extends object>({
  getKey = (model) => getRecordKey(model),
}: SelectedModelsOptions<Model> = {}): Model[] {
  const records = useDataContext<Model>()?.sortedRecords ?? []
  const { selection } = useSelection({ optional: true })
  if (!selection.length) return []
  const keys = new Set(selection)
  return records.filter((model) => keys.has(getKey(model)))
}
