import { useFormControl } from './engine/useFormControl'

/** The value of a field of the form around the component, and the function that changes it. */
export function useFieldValue<Value = unknown>(name: string) {
  const { value, onChange } = useFormControl<Value>({ name })
  return [value, onChange] as const
}
