import { useEffect } from 'react'
import { useFieldValue } from './useFieldValue'

/** Keeps a field that has no input of its own at a value. */
export function FieldValueSetter({ name, value }: { name: string; value: unknown }) {
  const [, setValue] = useFieldValue(name)
  useEffect(() => {
    if (value !== undefined) setValue(value)
  }, [value, setValue])
  return null
}
