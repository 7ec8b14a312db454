import { useMemo } from 'react'
import type { FormApi } from '@/ui/forms/engine/form'
import { useWatchFields } from '@/ui/forms/engine/formValues'

/** The current values of some fields of a form, by the last part of their paths. */
export function useFormValuesByName<Values extends object = Record<string, unknown>>(
  paths: readonly string[],
  form?: FormApi,
): Values {
  const values = useWatchFields(paths, form)
  const key = paths.join('\n')
  return useMemo(
    () =>
      Object.fromEntries(
        key.split('\n').map((path, index) => [path.slice(path.lastIndexOf('.') + 1), values[index]]),
      ) as Values,
    [key, values],
  )
}
