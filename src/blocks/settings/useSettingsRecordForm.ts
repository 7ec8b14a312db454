import { snakeCase } from 'es-toolkit'
import { type SaveResourceOptions, useSaveResource } from '@/core/actions/useSaveResource'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import type { FormOptions } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'

interface SettingsFormOptions<Model extends object>
  extends Omit<FormOptions<Model>, 'onSubmit'>,
    Pick<SaveResourceOptions<Model>, 'model' | 'toastMessage'> {}

/** A form that makes or changes a record of the settings, and leads back to the list of its kind. */
export function useSettingsRecordForm<Model extends object>(
  resource: SettingsResourceName,
  { model, toastMessage, ...options }: SettingsFormOptions<Model>,
) {
  const saveModel = useSaveResource<Model>({
    resource: snakeCase(resource),
    model,
    toastMessage,
    redirectTo: staffRoutes.settings(resource).index,
  })
  return useForm<Model>({ ...options, onSubmit: saveModel })
}
