import { useStore } from 'jotai'
import { useEffect, useMemo } from 'react'
import { isObject } from '@/core/util/isObject'
import type { FormApi } from '@/ui/forms/engine/form'
import { getAtPath } from '@/ui/forms/engine/paths'
import { useFormData } from '@/ui/forms/useFormData'

interface AdapterDefaults {
  defaultPrivateSettings?: object | null
  defaultPublicSettings?: object | null
}

/** The defaults for which the data has no entry, by their paths; null is an entry. */
export function listMissingDefaults(data: object, defaults: object, path?: string): [string, unknown][] {
  return Object.entries(defaults).flatMap(([key, value]): [string, unknown][] => {
    const target = path ? `${path}.${key}` : key
    if (value === null || value === undefined) return []
    if (isObject(value) && !Array.isArray(value)) return listMissingDefaults(data, value, target)
    return getAtPath(data, target) === undefined ? [[target, value]] : []
  })
}

/** Fills what a form leaves empty, each time when the defaults are others. They may not be new at every render. */
export function useMissingDefaults<Data extends object>(
  { atoms, register }: FormApi<Data>,
  defaults: object,
) {
  const store = useStore()
  useEffect(() => {
    const missing = listMissingDefaults(store.get(atoms.formDataSelector), defaults)
    register(
      missing.map(([path]) => path),
      missing.map(([, value]) => value),
    )
  }, [defaults, store, atoms, register])
}

/** Fills what the form of a method leaves empty with the settings that are usual for its adapter. */
export function useAdapterDefaults<Data extends object>(
  form: FormApi<Data>,
  enumeration: { enum: { readonly [key in string]?: AdapterDefaults } },
) {
  const adapter = useFormData<string | null | undefined>('adapter', form)
  const { defaultPrivateSettings, defaultPublicSettings } = (adapter && enumeration.enum[adapter]) || {}
  const defaults = useMemo(
    () => ({
      private_adapter_settings: defaultPrivateSettings,
      public_adapter_settings: defaultPublicSettings,
    }),
    [defaultPrivateSettings, defaultPublicSettings],
  )
  useMissingDefaults(form, defaults)
}
