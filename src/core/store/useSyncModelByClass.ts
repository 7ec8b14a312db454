import { useSyncModel } from './readers'
import type { PlatformRecord } from './record'
import { modelClassResources } from './relationSchema'
import type { OptionalRecordId } from './resource'

/** One record of a model class as the server names it, such as "App\Models\Shift". */
export function useSyncModelByClass(
  modelClass: string | null | undefined,
  id: OptionalRecordId,
): PlatformRecord | null {
  return useSyncModel(modelClassResources[modelClass ?? ''], id)
}
