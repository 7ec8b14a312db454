import { omit, snakeCase } from 'es-toolkit'
import { type SaveResourceOptions, useSaveResource } from '@/core/actions/useSaveResource'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import type { FormOptions } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'

interface SettingsFormOptions<Model extends object>
  extends Omit<FormOptions<Model>, 'onSubmit'>,
    Pick<SaveResourceOptions<Model>, 'model' | 'toastMessage'> {
  /** What is sent; by default the form's data. */
  prepareData?: (data: Model) => Model & { sort_order?: number }
}

/** A form that makes or changes a record of the settings, and leads back to the list of its kind. */
export function useSettingsRecordForm<Model extends object>(
  resource: SettingsResourceName,
  { model, toastMessage, prepareData = (data) => data, ...options }: SettingsFormOptions<Model>,
) {
  const saveModel = useSaveResource<Model>({
    resource: snakeCase(resource),
    model,
    toastMessage,
    // the list saves the order: a form may hold an older one
    prepareData: (data) => omit(prepareData(data), ['sort_order']),
    redirectTo: staffRoutes.settings(resource).index,
  })
  return useForm<Model>({ ...options, onSubmit: saveModel })
}
