import { useField } from './engine/useField'

/** The value of a field of the form around the component, and the function that changes it. */
export function useFieldValue<Value = unknown>(name: string) {
  const { value, setValue } = useField<Value>(name)
  return [value, setValue] as const
}
