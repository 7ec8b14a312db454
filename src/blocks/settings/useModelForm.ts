import { type SaveResourceOptions, useSaveResource } from '@/core/actions/useSaveResource'
import type { PlatformRecord } from '@/core/store/record'
import type { FormOptions } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import type { ModelDefinition } from './modelRegistry'

interface ModelFormOptions<Model extends PlatformRecord>
  extends Omit<FormOptions<Model>, 'initialData' | 'onSubmit'> {
  model: ModelDefinition
  /** The one that is edited; none for a new one. */
  record: Model | null | undefined
  /** What a new one starts from. Keep it the same between renders. */
  defaultValues?: Partial<Model>
  /** By default the store is synced, and the parent page follows without a toast. */
  resourceOptions?: Omit<SaveResourceOptions<Model>, 'resource' | 'model'>
}

/** A form that makes or changes a record of a model, as it is. */
export function useModelForm<Model extends PlatformRecord>({
  model,
  record,
  defaultValues,
  resourceOptions,
  ...options
}: ModelFormOptions<Model>) {
  const saveRecord = useSaveResource<Model>({
    resource: model.resource,
    model: record,
    toastMessage: false,
    ...resourceOptions,
  })
  return useForm<Model>({ ...options, initialData: record ?? defaultValues, onSubmit: saveRecord })
}
