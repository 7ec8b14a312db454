import { useCallback } from 'react'
import { useEnclosingForm } from './engine/context'

/** Gives a function that writes the named values of an object into the fields of those names. */
export function useFormFieldSetters<Name extends string>(
  names: readonly Name[],
  prefix?: string,
): (values: { readonly [name in Name]?: unknown }) => void {
  const { setValue } = useEnclosingForm('useFormFieldSetters')
  const key = names.join('\n')
  return useCallback(
    (values) => {
      for (const name of key.split('\n') as Name[])
        setValue(prefix ? `${prefix}.${name}` : name, values[name])
    },
    [key, prefix, setValue],
  )
}
